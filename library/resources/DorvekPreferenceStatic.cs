using Engine;

namespace Kembrel;

/// <summary>
/// What the library is to look like in a game, and all other settings of its kind: components of one node, in a file named
/// <see cref="assetName"/>, where the game's author writes their values.
/// </summary>
public sealed class DorvekPreferenceStatic : Component
{
    public const string assetName = "Kembrel.Preference.Static";

    sealed class Place { public DorvekPreferenceStatic? Inst; }

    /// <summary>Nothing if there is no such file.</summary>
    public static DorvekPreferenceStatic? Inst
    {
        get
        {
            var place = App.Single<Place>();
            if (place.Inst is { Node.Exists: true } known) return known;
            if (ResMgr.LazyInst.Load<Node>(assetName) == null) return null;
            place.Inst = ResMgr.LazyInst.Create<DorvekPreferenceStatic>(assetName);
            if (place.Inst != null) App.Scenes.Keep(place.Inst.Node);
            return place.Inst;
        }
    }

    public IReadOnlyList<Component> Configs => Node.Components;

    public string fontCH { get; set; } = "";
    public string fontEN { get; set; } = "";
    public string fontNUM { get; set; } = "";
    public int defaultFontSize { get; set; } = 32;

    /// <summary>The files that texts and buttons are made from.</summary>
    public string textTemplate { get; set; } = "";
    public string buttonTemplate { get; set; } = "";
}

/// <summary>Settings of one kind. A class that derives from this with itself as T finds its values by <see cref="Inst"/>.</summary>
public abstract class Conf<T> : Component where T : Conf<T>
{
    sealed class Place { public T? Inst; }

    public static T Inst
    {
        get
        {
            var place = App.Single<Place>();
            if (place.Inst is not { Node.Exists: true })
                place.Inst = (T?)DorvekPreferenceStatic.Inst?.Configs.FirstOrDefault(conf => conf.GetType() == typeof(T))
                    ?? throw new InvalidOperationException($"Cannot find configuration of type {typeof(T).Name}");
            return place.Inst;
        }
    }
}
