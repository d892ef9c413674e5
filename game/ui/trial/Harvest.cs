using System.Numerics;
using Engine;
using Game.Core;
using Game.Economy;
using Game.World;

namespace Game.UI;

/// <summary>
/// For trying out: the school earns without end, from every kind of coin to medals, and now and then a house grows.
/// </summary>
public sealed class Harvest : Component, IFrame
{
    const double Least = 0.7, Most = 1.9;             // seconds between two incomes

    /// <summary>Of 100 incomes of an hour, so many are honour and so many are medals.</summary>
    const int Honour = 16, Medals = 8, Lucky = 12;

    double next;

    static Random Random => App.Surroundings.Random;

    public void Frame()
    {
        if (App.Time.Now < next || BuildingMgr.Instance.All.Count == 0) return;
        next = App.Time.Now + double.Lerp(Least, Most, Random.NextDouble());
        var pupils = App.Scenes.FindNode("Pupils")?.Children;
        if (pupils is { Count: > 0 } && Random.Next(2) == 0) Earn(pupils[Random.Next(pupils.Count)].WorldPosition + Vector3.UnitY, 1 + Random.Next(2));
        else Lesson(BuildingMgr.Instance.All[Random.Next(BuildingMgr.Instance.All.Count)]);
    }

    /// <summary>A lesson is over, and everybody pays at the door.</summary>
    public static void Lesson(BuildingItem building) => Earn(building.PointHandler.GetChangeAiPos(building.Node.WorldPosition) + Vector3.UnitY, 4 + Random.Next(4));

    public static void Earn(Vector3 place, int count)
    {
        for (int i = 0; i < count; i++)
        {
            int chance = Random.Next(100);
            int type = chance < Medals ? 3 : chance < Medals + Honour ? 2 : 1;
            MoneyMgr.Instance.ComputerEffect(type == 1 ? Coins(Random.Next(UserInfo.Instance.SceneData.CoinLv)) : 1 + Random.Next(4), type, place, 2.5f,
                Random.Next(100) < Lucky);
        }
    }

    /// <summary>Some coins of a unit, from 0.</summary>
    public static BigInteger Coins(int unit) => BigInteger.Pow(100, unit) * (2 + Random.Next(60));
}
