using System.Collections;
using Engine;

namespace Kembrel;

/// <summary>
/// Reads files of nodes, such as "screens/upgrade", and keeps one of each at rest as the template for others. It is asked for the node,
/// or for a component on it. A template that was not used for long goes away; who needs it loads it again.
/// </summary>
public sealed class ResMgr : Singleton<ResMgr>
{
    readonly CacheLru<Node?> cache = new(64);
    readonly HashSet<string> _keysInSync = [];        // on their way

    Node Shelf => field ??= new Node("templates", Node) { Active = false };

    public T? Load<T>(string path) where T : class => As<T>(cache.Get(path) is { Exists: true } known ? known : Read(path));

    /// <summary>A new one in the scene.</summary>
    public T? Create<T>(string path) where T : class
    {
        try
        {
            var template = Load<Node>(path) ?? throw new FileNotFoundException($"There is no '{path}'.");
            var copy = template.Copy();
            copy.Parent = null;
            return As<T>(copy);
        }
        catch
        {
            App.Log.Error($"Create {path} failed.");
            throw;
        }
    }

    public void LoadAsync<T>(string path, Action<T?> callback) where T : class => LoadAsyncCorou(path, callback).AsPromise();

    public Promise<T?> LoadAsync<T>(string path) where T : class
    {
        T? loaded = null;
        return LoadAsyncCorou<T>(path, asset => loaded = asset).AsPromise().Then(_ => loaded);
    }

    /// <summary>For the scheduler. Whoever wants what is on its way already waits for it.</summary>
    public IEnumerator LoadAsyncCorou<T>(string path, Action<T?> callback) where T : class
    {
        while (_keysInSync.Contains(path)) yield return null;
        if (cache.Get(path) is not { Exists: true } asset)
        {
            _keysInSync.Add(path);
            yield return null;                        // the file is read in a pass of its own
            try { asset = Read(path); }
            finally { _keysInSync.Remove(path); }
            if (As<T>(asset) == null) App.Log.Error($"Cannot find asset {path} of type {typeof(T).Name}");
        }
        callback(As<T>(asset));
    }

    static T? As<T>(Node? node) where T : class => node as T ?? node?.Get<T>();

    Node? Read(string path)
    {
        bool exists = File.Exists(Path.Combine(App.Surroundings.ContentFolder, path + ".xml"));
        var asset = cache.Set(path, exists ? App.Templates.Make(path, Shelf) : null);
        for (int i = Shelf.Children.Count - 1; i >= 0; i--)
            if (!IsKept(Shelf.Children[i])) Shelf.Children[i].Remove();
        return asset;
    }

    bool IsKept(Node template) => cache.Cache1.ContainsValue(template) || cache.Cache2?.ContainsValue(template) == true;
}
