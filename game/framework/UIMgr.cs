namespace Game.Framework;

/// <summary>Opens and closes the screens by their names. One is made when it is first opened, and kept until the player leaves.</summary>
public sealed class UIMgr : SchoolMgr<UIMgr>, IDispose
{
    readonly Dictionary<string, ViewBase> views = [];

    /// <summary>Escape, when there was no screen to leave.</summary>
    public event Action? Escaped;

    /// <summary>Escape, when the topmost screen has no way out.</summary>
    public event Action? Stuck;

    /// <summary>Shows a screen in front of all others on its layer. Nothing if there is no such screen.</summary>
    public ViewBase? OpenUIPage(Page page)
    {
        var view = Find<ViewBase>(page);
        view?.Open(view.Init);
        return view;
    }

    /// <summary>The same, and tells it what it is about. An open one turns to that.</summary>
    public ViewBase? OpenUIPage<T>(Page<T> page, T about)
    {
        var view = Find<ViewBase<T>>(page);
        view?.Open(() => view.Init(about));
        return view;
    }

    /// <summary>The screen in front of all others. Words that fade by themselves are none.</summary>
    public static ViewBase? Topmost(ViewBase? but = null)
    {
        var canvases = App.Interface.Canvases;
        for (int layer = canvases.Count - 1; layer > 1; layer--)
            for (int i = canvases[layer].Children.Count - 1; i >= 0; i--)
                if (canvases[layer].Children[i].Get<ViewBase>() is { IsOpen: true, IsPassing: false } view && view != but) return view;
        return null;
    }

    /// <summary>Escape is the way out of the topmost screen. One without, such as the guide's, keeps those behind it, too.</summary>
    public override void Update()
    {
        if (!App.Keys.WentDown(Key.Escape)) return;
        if (Topmost() is not { } view) Escaped.Tell();
        else if (!view.Leave()) Stuck.Tell();
    }

    public void CloseUIPage(AnyPage page)
    {
        if (views.TryGetValue(page.Name, out var view) && view.IsOpen) view.Close();
    }

    /// <summary>Closes all that lies over the yard, for something to be done there.</summary>
    public void ShowYard()
    {
        foreach (var view in OpenOn(UIType.DynamicUI)) view.CloseView();
    }

    /// <summary>Leaves all that the player has opened, in the player's own way, so nothing is lost by it.</summary>
    public void LeaveAll()
    {
        foreach (var view in OpenOn(UIType.DynamicUI).Concat(OpenOn(UIType.Notice))) view.Leave();
    }

    /// <summary>The open screens of a layer, from back to front. Whoever goes through them may close some.</summary>
    static IEnumerable<ViewBase> OpenOn(UIType layer)
    {
        foreach (var node in Canvas(layer).Children.ToArray())
            if (node.Get<ViewBase>() is { IsOpen: true } view) yield return view;
    }

    /// <summary>False from the moment at which it begins to close.</summary>
    public bool IsOpen(AnyPage page) => views.TryGetValue(page.Name, out var view) && view is { IsOpen: true, IsLive: true };

    /// <summary>The player has seen it on this visit to the school.</summary>
    public bool HasShown(string page) => views.ContainsKey(page);

    /// <summary>Nothing unless the screen is open.</summary>
    public T? GetOpenedView<T>(AnyPage page) where T : ViewBase =>
        views.TryGetValue(page.Name, out var view) && view.IsOpen ? view as T : null;

    /// <summary>They hold on to the managers of their school, so the next one makes its own.</summary>
    public void Dispose()
    {
        foreach (var view in views.Values) view.Node.Remove();
    }

    T? Find<T>(AnyPage page) where T : ViewBase
    {
        if (views.TryGetValue(page.Name, out var known)) return known as T;
        var node = App.Templates.Make("screens/" + page.Name, Canvas(page.Layer));
        var view = node.Get<T>();
        if (view == null)
        {
            App.Log.Error($"The screen '{page.Name}' cannot be opened: its file is missing, or nothing there is about {typeof(T).Name}.");
            node.Remove();
            return null;
        }
        views[page.Name] = view;
        view.Begin(page);
        return view;
    }

    // ---- a few words to the player ----

    /// <summary>Says something in passing.</summary>
    public void ShowMsg(string msg) => OpenUIPage(UIDefined.MessageView, msg);

    /// <summary>The same with a text of the Language table, and what belongs in its {0} and {1}.</summary>
    public void ShowText(string key, params object[] values) => ShowMsg(Texts.Get(key, values));

    /// <summary>Says why something was not done, and whether it was.</summary>
    public bool IsDone(Refusal? refusal)
    {
        if (refusal == null) return true;
        App.Speaker.PlayOnce("error");
        ShowMsg(refusal.Words);
        return false;
    }

    public void ShowConfirmView(Question question) => OpenUIPage(UIDefined.ConfirmView, question);

    /// <summary>The canvas behind all of them belongs to the world.</summary>
    static Node Canvas(UIType layer) => App.Interface.Canvases[1 + (int)layer];
}
