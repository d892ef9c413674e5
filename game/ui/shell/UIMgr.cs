using Engine;
using Game.Core;
using Game.Data;

namespace Game.UI;

/// <summary>Opens and closes the screens by their names. A screen is made when it is first opened and lives as long as the game.</summary>
public sealed class UIMgr : Mgr<UIMgr>
{
    readonly Dictionary<string, ViewBase> views = [];

    /// <summary>
    /// Shows a screen in front of all others on its layer, and gives it what it is about. An open one takes the new payload.
    /// A screen stays on the layer on which it was first opened. Nothing if there is no such screen.
    /// </summary>
    public ViewBase? OpenUIPage(string name, object? data = null, UIType layer = UIType.DynamicUI)
    {
        if (!views.TryGetValue(name, out var view))
        {
            var node = App.Templates.Make("screens/" + name, Canvas(layer));
            view = node.Get<ViewBase>();
            if (view == null)
            {
                App.Log.Error($"The screen '{name}' cannot be opened: its file is missing, or nothing there is a {nameof(ViewBase)}.");
                node.Remove();
                return null;
            }
            views[name] = view;
            view.Begin(name);
        }
        view.Open(data);
        return view;
    }

    public void CloseUIPage(string name)
    {
        if (views.TryGetValue(name, out var view) && view.IsOpen) view.Close();
    }

    /// <summary>False from the moment at which it begins to close.</summary>
    public bool IsOpen(string name) => GetOpenedView<ViewBase>(name) is { IsLive: true };

    /// <summary>Nothing unless the screen is open.</summary>
    public T? GetOpenedView<T>(string name) where T : ViewBase =>
        views.TryGetValue(name, out var view) && view.IsOpen ? view as T : null;

    /// <summary>Says something in passing.</summary>
    public void ShowMsg(string msg) => OpenUIPage(UIDefined.MessageView, msg, UIType.Notice);

    /// <summary>The same with a text of the Language table, and what belongs in its {0} and {1}.</summary>
    public void ShowText(string key, params object[] values) =>
        ShowMsg(string.Format(TableManager.Instance.DB.LanguageTable.GetLangText(key), values));

    public void ShowConfirmView(string title, string msg, Action? okEvent, Action? cancelEvent = null, int btnType = 0) =>
        OpenUIPage(UIDefined.ConfirmView, new object?[] { title, msg, okEvent, cancelEvent, btnType });

    /// <summary>Offers to watch a clip; the callback shows it and brings the reward.</summary>
    public void ShowAdConfirmView(Action watch) => OpenUIPage(UIDefined.AdConfirmView, watch);

    /// <summary>What a plot of land costs and asks for.</summary>
    public void ShowGroundTisView(MapInfo plot) => OpenUIPage(UIDefined.GroundTipsView, plot);

    /// <summary>The canvas behind all of them belongs to the world.</summary>
    static Node Canvas(UIType layer) => App.Interface.Canvases[1 + (int)layer];
}
