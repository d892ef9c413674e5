namespace Game.Core;

/// <summary>
/// The luck of a school. Whatever decides how it goes is drawn here, and only that: what is there for the eye has its own luck, so that
/// the same seed and the same acts give the same school, seen or unseen.
/// </summary>
public sealed class RandomMgr : SchoolMgr<RandomMgr>
{
    readonly Random random = new(App.Single<Seeds>().Next());

    /// <summary>From 0 up to, but not including, a number.</summary>
    public int Next(int end) => random.Next(end);
    public int Next(int first, int end) => random.Next(first, end);

    /// <summary>From 0 to 1.</summary>
    public float NextSingle() => random.NextSingle();

    /// <summary>True with a chance in ten-thousandths, and one more: 0 still comes true once in ten thousand times, -1 never.</summary>
    public bool RandomInt(int value) => random.Next(Share) <= value;

    /// <summary>One of the keys, by their weights; 0 if none has any.</summary>
    public int Draw(Dictionary<int, int> weights)
    {
        int all = 0;
        foreach (var (_, weight) in weights) all += weight;
        if (all <= 0) return 0;
        int draw = random.Next(all);
        foreach (var (key, weight) in weights)
            if ((draw -= weight) < 0) return key;
        return 0;
    }

    /// <summary>So many different keys; fewer if there are no more.</summary>
    public List<int> Draw(int number, Dictionary<int, int> weights)
    {
        var left = new Dictionary<int, int>(weights);
        var drawn = new List<int>();
        while (drawn.Count < number && Draw(left) is not 0 and var key)
        {
            drawn.Add(key);
            left.Remove(key);
        }
        return drawn;
    }

    /// <summary>Each school's luck follows from the one before, whatever the eye has drawn in the meantime.</summary>
    sealed class Seeds
    {
        int next = App.Surroundings.Random.Next();

        public int Next()
        {
            int seed = next;
            next = new Random(seed).Next();
            return seed;
        }
    }
}
