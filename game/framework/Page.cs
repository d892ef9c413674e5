namespace Game.Framework;

/// <summary>The layers on which screens lie, from back to front.</summary>
public enum UIType { StaticUI, DynamicUI, Notice, Guide }

/// <summary>The name of a screen, which is a file in content/screens, and where it lies. <see cref="UIDefined"/> has them all.</summary>
public abstract record AnyPage(string Name, UIType Layer);

/// <summary>A screen that needs to be told nothing.</summary>
public sealed record Page(string Name, UIType Layer = UIType.DynamicUI) : AnyPage(Name, Layer);

/// <summary>A screen that is about something.</summary>
public sealed record Page<T>(string Name, UIType Layer = UIType.DynamicUI) : AnyPage(Name, Layer);
