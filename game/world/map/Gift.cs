namespace Game.World;

/// <summary>A building that comes with a plot.</summary>
readonly record struct Gift(BuildingsInfo Record, int X, int Y, int Rotate, bool HasEffect)
{
    /// <summary>Reads "building,x,y,rotation,effect;...". What makes no sense is left out.</summary>
    public static List<Gift> Read(string text)
    {
        var gifts = new List<Gift>();
        foreach (string entry in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            int[] n = [.. entry.Split(',').Select(word => int.TryParse(word, out int number) ? number : -1)];
            if (n is [_, >= 0, >= 0, >= 1 and <= 4, _] && DB.BuildingsInfoTable.FindByID(n[0]) is { } record)
                gifts.Add(new(record, n[1], n[2], n[3], n[4] == 1));
            else DebugMgr.Instance.LogError($"Nobody can build '{entry}' on new land.");
        }
        return gifts;
    }

    /// <summary>It stands at once, and its honour is the school's.</summary>
    public void Build()
    {
        var data = UserInfo.ParseBuildingInfoToData(Record);
        data.Rotate = Rotate;
        data.Pos.X = X;
        data.Pos.Y = Y;
        var building = Ground.Open.CreateBuild(data, BuildingState.built);
        building.AfterGenerate();
        SaveExtention.CreateBuild(data);
        User.Honor += building.Standing;
        if (HasEffect) EffectMgr.Instance.ShowEffectById(Record.BuildEffect, building.Node, default);
    }
}
