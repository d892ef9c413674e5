using Engine;

namespace Kembrel;

/// <summary>Finds files by number, in folders that no number makes too full: "cr/3/7/30700042".</summary>
public sealed class CResLoader
{
    const string root = "cr";

    int[] Folders { get; } = [10000000, 100000];

    public string GetPath(uint crId)
    {
        using var path = SGen.Start(root);
        long rest = crId;
        foreach (int divisor in Folders)
        {
            path.Append('/').Append(rest / divisor);
            rest %= divisor;
        }
        return path.Append('/').Append(crId).ToString();
    }

    public Node? Load(uint crId) => Tell(crId, Bind(crId));

    public Promise<Node?> LoadAsync(uint crId) =>
        ResMgr.LazyInst.LoadAsync<Node>(GetPath(crId)).Then(_ => Bind(crId)).Then(template => Tell(crId, template));

    /// <summary>Who loads it again gets the same.</summary>
    Node? Bind(uint crId) => ResPool.LazyInst.TidExist(crId)
        ? ResMgr.LazyInst.Load<Node>(GetPath(crId)) : ResPool.LazyInst.Bind(crId, GetPath(crId));

    Node? Tell(uint crId, Node? template)
    {
        string path = GetPath(crId);
        if (template is { Exists: true }) App.Log.Info($"load cr<{crId}> at {path} succeed! {path}");
        else App.Log.Error($"load cr<{crId}> at {path} failed!");
        return template;
    }
}
