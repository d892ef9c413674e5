namespace Game.Framework;

/// <summary>Opens and closes the screens by their names. One is made when it is first opened, and kept until the player leaves.</summary>
public sealed class UIMgr : SchoolMgr<UIMgr>, IDispose
{
    readonly Dictionary<string, ViewBase> views = [];

    /// <summary>Escape, when there was no screen to leave.</summary>
    public event Action? Escaped;

    /// <summary>Escape, when the topmost screen has no way out.</summary>
    public event Action? Stuck;

    /// <summary>
    /// Shows a screen in front of all others on its layer. It stays on the layer on which it was first opened. Nothing if there is no such
    /// screen.
    /// </summary>
    public ViewBase? OpenUIPage(Page page, UIType layer = UIType.DynamicUI)
    {
        var view = Find<ViewBase>(page, layer);
        view?.Open(view.Init);
        return view;
    }

    /// <summary>The same, and tells it what it is about. An open one turns to that.</summary>
    public ViewBase? OpenUIPage<T>(Page<T> page, T about, UIType layer = UIType.DynamicUI)
    {
        var view = Find<ViewBase<T>>(page, layer);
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
        foreach (var view in views.Values.ToArray())
            if (view.IsOpen && view.Node.Parent == Canvas(UIType.DynamicUI)) view.CloseView();
    }

    /// <summary>False from the moment at which it begins to close.</summary>
    public bool IsOpen(AnyPage page) => views.TryGetValue(page.Name, out var view) && view is { IsOpen: true, IsLive: true };

    /// <summary>The player has seen it since he came into the school.</summary>
    public bool HasShown(string page) => views.ContainsKey(page);

    /// <summary>Nothing unless the screen is open.</summary>
    public T? GetOpenedView<T>(AnyPage page) where T : ViewBase =>
        views.TryGetValue(page.Name, out var view) && view.IsOpen ? view as T : null;

    /// <summary>They know their school.</summary>
    public void Dispose()
    {
        foreach (var view in views.Values) view.Node.Remove();
    }

    T? Find<T>(AnyPage page, UIType layer) where T : ViewBase
    {
        if (views.TryGetValue(page.Name, out var known)) return known as T;
        var node = App.Templates.Make("screens/" + page.Name, Canvas(layer));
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
    public void ShowMsg(string msg) => OpenUIPage(UIDefined.MessageView, msg, UIType.Notice);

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
