using Game.World;

namespace Game.Characters;

/// <summary>
/// A way that is walked by the clock. Where somebody is follows from the time, so nobody has to be moved. It may begin in one house and
/// end in another, and goes by their doors then.
/// </summary>
sealed class Walk
{
    readonly List<Vector3> corners = [];
    readonly List<float> along = [];                  // how far it is to each corner
    BuildingItem? from, into;
    float outside, inside;                            // how far it is until the first house is left, and until the second is entered
    float speed;                                      // cells a second
    double since;

    public float Length => along[^1];

    /// <summary>How far it has been gone by now.</summary>
    public float Gone => (float)Math.Clamp((App.Time.Now - since) * speed, 0, Length);

    /// <summary>In which house one is now.</summary>
    public BuildingItem? House => Gone is var gone && gone < outside ? from : gone >= inside ? into : null;

    /// <summary>Seconds until one is in the open air.</summary>
    public float UntilOutside => MathF.Max(0, (float)(since - App.Time.Now) + outside / speed);

    /// <summary>Sets out after some seconds. False if there is no way.</summary>
    public bool Begin(Vector3 start, BuildingItem? house, Vector3 goal, BuildingItem? goalHouse, float speed, float lag)
    {
        from = house;
        into = goalHouse;
        this.speed = speed;
        since = App.Time.Now + lag;
        outside = 0;
        inside = float.PositiveInfinity;
        corners.Clear();
        corners.Add(start);
        bool isFree = true;
        if (house == null || house != goalHouse)
        {
            var first = house?.PointHandler.GetChangeAiPos(start) ?? start;
            var last = goalHouse?.PointHandler.GetChangeAiPos(goal) ?? goal;
            isFree = App.Space.Paths?.Find(first, last, corners) ?? true;
        }
        int entrance = corners.Count;
        if (goalHouse != null || corners.Count == 1 || corners[^1] != goal) corners.Add(goal);

        along.Clear();
        along.Add(0);
        for (int i = 1; i < corners.Count; i++) along.Add(along[^1] + Vector3.Distance(corners[i - 1], corners[i]));
        if (house != null) outside = house == goalHouse ? 0 : along[1];
        if (goalHouse != null) inside = house == goalHouse ? 0 : along[entrance - 1];
        return isFree;
    }

    /// <summary>Where one is after so many cells, and which way one looks.</summary>
    public Vector3 At(float gone, out Vector3 forward)
    {
        int next = 1;
        while (next < corners.Count - 1 && along[next] < gone) next++;
        var (a, b) = (corners[next - 1], corners[next]);
        float length = along[next] - along[next - 1];
        forward = length > 0 ? (b - a) / length : default;
        return length > 0 ? Vector3.Lerp(a, b, (gone - along[next - 1]) / length) : b;
    }
}
