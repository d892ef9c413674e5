using Engine.Render;

namespace Game.World;

/// <summary>Shows effects of content/effects, by name or by their row in the table. What is over is kept for the next time.</summary>
public sealed class EffectMgr : Mgr<EffectMgr>
{
    const int Talents = 4;
    const float Head = 2, Apart = 0.5f;               // cells; seconds from one talent to the next

    /// <summary>Counts how often an effect was shown and put back: a clock from an earlier time means nothing.</summary>
    sealed class Use : Component { public int Number; }

    readonly Dictionary<string, Stack<Node>> pools = [];

    static Node Shelf => App.Scenes.FindNode("[PoolRoot]")!;

    /// <summary>At a place seen from its root. It stays as long as its row says, if nobody knows better.</summary>
    /// <param name="lifetime">In milliseconds, as in the table.</param>
    public Node? ShowEffectById(int id, Node root, Vector3 pos, float? lifetime = null, Action? atEnd = null)
    {
        if (DB.EffectInfoTable.FindByID(id) is not { } row)
        {
            DebugMgr.Instance.LogError($"There is no effect {id}.");
            return null;
        }
        return ShowEffect(row.Resource, root, pos, (lifetime ?? row.Lifetime) / 1000, atEnd);
    }

    /// <param name="lifeTime">In seconds. With 0 or less it stays until somebody recycles it.</param>
    public Node ShowEffect(string name, Node root, Vector3 pos, float lifeTime, Action? atEnd = null)
    {
        var effect = Take(name);
        effect.Parent = root;
        effect.Position = pos;
        effect.Active = true;
        var use = effect.Get<Use>()!;
        int number = ++use.Number;
        if (lifeTime > 0)
            ClockMgr.Instance.After(lifeTime, () =>
            {
                if (!effect.Exists || use.Number != number) return;
                atEnd?.Invoke();
                Recycle(effect);
            });
        return effect;
    }

    /// <summary>What somebody can do rises above them, one talent after the other.</summary>
    /// <param name="type">The first to be shown, from 1 to 4.</param>
    public void ShowRoleWX(Node role, IReadOnlyList<(int Attribute, BigInteger Value)> numbers, int type)
    {
        if (type > Math.Min(Talents, numbers.Count) || !role.Exists) return;
        var (attribute, value) = numbers[type - 1];
        if (value > 0) UIShowProfit.Show(role, Head * Vector3.UnitY, (DB.AttributeInfoTable.FindByID(attribute)!.SecondIcon, $"{value}"));
        ClockMgr.Instance.After(Apart, () => ShowRoleWX(role, numbers, type + 1));
    }

    /// <summary>Puts an effect back. Whoever keeps effects forgets them here: the next one to show it may be somebody else.</summary>
    public void Recycle(Node effect)
    {
        if (!effect.Exists || effect.Parent == Shelf) return;
        effect.Get<Use>()!.Number++;
        effect.Active = false;
        effect.Parent = Shelf;
        pools[effect.Get<Particles>()!.Effect].Push(effect);
    }

    /// <summary>Shows an effect that stays, or puts it out. One that is already as it should be goes on.</summary>
    public static void Show(ref Node? effect, bool shown, int id, Node at)
    {
        if (shown == (effect != null)) return;
        if (effect != null) Instance.Recycle(effect);
        effect = shown ? Instance.ShowEffectById(id, at, default) : null;
    }

    Node Take(string name)
    {
        if (!pools.TryGetValue(name, out var pool)) pools[name] = pool = [];
        if (pool.TryPop(out var kept)) return kept;
        var made = new Node(name, Shelf) { Active = false, Layer = "Effect" };
        made.Add(new Particles(name));
        made.Add<Use>();
        return made;
    }
}
