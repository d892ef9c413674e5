using Engine.Render;
using Game.Characters;
using Game.Framework;
using Game.World;

namespace Game.Systems;

/// <summary>The guests, by their rows of CommercialActivityInfo.</summary>
public enum SpecialRoleType { VIP = 1, Businessman, Announce }

/// <summary>
/// Guests who come by now and then, one of each kind at a time. Whoever sits through a play of the travelling players with one gets a present. In
/// any case a guest leaves somebody at the school who wants to learn. Nobody has invited them yet: they come from <see cref="RegisterClock"/> on.
/// </summary>
public sealed class SpecialRoleMgr : SchoolMgr<SpecialRoleMgr>
{
    const int TakesHisPlace = 5;                      // the state in which a student begins there
    const float Apart = 0.5f;                         // seconds between those who follow a guest

    readonly Dictionary<int, SpecialRole> guests = [];

    static RandomMgr Luck => RandomMgr.Instance;

    /// <summary>From now on guests come to this school.</summary>
    public void RegisterClock()
    {
        foreach (var guest in DB.CommercialActivityInfoTable.All)
            ClockMgr.Instance.Every(guest.Time * 60, () => LoadRole(guest));
    }

    /// <summary>One comes at once.</summary>
    public void CreateSpecialRole(SpecialRoleType kind)
    {
        if (DB.CommercialActivityInfoTable.FindByID((int)kind) is { } guest) LoadRole(guest);
    }

    void LoadRole(CommercialActivityInfo guest)
    {
        var places = MapMgr.Instance.GetAreaWait();
        if (guests.ContainsKey(guest.ID) || places.Count == 0) return;
        var place = places[Luck.Next(places.Count)];
        var body = guests[guest.ID] = new SpecialRole(guest);
        new Node($"{(SpecialRoleType)guest.ID}", Ground.Open.Node) { Position = new(place.X, 0, place.Y) }.Add(body);
    }

    public bool IsHere(CommercialActivityInfo guest) => guests.ContainsKey(guest.ID);

    /// <summary>Watches a play with a guest. At its end comes what the guest has brought.</summary>
    public Refusal? Entertain(CommercialActivityInfo guest) =>
        AdMgr.Instance.PlayRewardVideo(RewardAdType.Role_VIP + guest.ID - (int)SpecialRoleType.VIP, then: () =>
        {
            if (!IsHere(guest)) return;
            ShowIn(guest);
            int gift = Luck.Next(guest.Params[0], Math.Max(guest.Params[1], guest.Params[0] + 1));
            if (guest.ID == (int)SpecialRoleType.Announce)
                ClockMgr.Instance.RegisterClock(Apart, RoleManager.Instance.CreatStudent, gift - 1, ClockType.updata);
            else Gifts.Give(new(Currency.Coin, User.GetMoneySpeed * gift / Share), () => { });
        });

    /// <summary>The guest goes, and whoever came along begins to learn.</summary>
    public void ShowIn(CommercialActivityInfo guest)
    {
        if (!guests.Remove(guest.ID, out var body)) return;
        if (RoleManager.Instance.CreateRole(guest.Prefab) is { } student)
        {
            student.PutAt(body.Node.WorldPosition, body.Node.Forward);
            student.ChangeAI(TakesHisPlace);
        }
        body.Node.Remove();
    }
}

/// <summary>A guest who stands in the yard and can be tapped.</summary>
public sealed class SpecialRole(CommercialActivityInfo guest) : Component, ITouch
{
    const float Patience = 6, Word = 5;               // seconds from one sign to the next, and that it can be seen

    protected override void OnWake()
    {
        Node.Layer = "Role";
        Node.Tag = "SpecialRole";
        Node.Scale = new(1.2f);
        Node.Position = Node.Position with { Y = MapMgr.Instance.Map.HeightAt(Node.Position.X, Node.Position.Z) };
        Node.Yaw = 180;                               // towards the player
        var person = new Person(guest.Resource);
        Node.Add(person);
        Node.Add(new Collider { Centre = new(0, 0.8f, 0), Size = new(1.4f, 1.8f, 1.4f), IsRound = true });
        var acts = DB.ActGroupInfoTable.FindByGroupID(guest.ActGroup).ToDictionary(act => act.ActID, act => act.Rate);
        if (DB.ActInfoTable.FindByID(RandomMgr.Instance.Draw(acts)) is { } act) person.Play(act.Resource);
        Run(Call());
    }

    IEnumerator<Wait> Call()
    {
        while (true)
        {
            Mood.Show(Node, "talking", Word);
            yield return Wait.Seconds(Patience);
        }
    }

    public void GetTouchOrder(ReactionInfo info) => UIMgr.Instance.OpenUIPage(UIDefined.SpecialRoleAdView, guest);
}
