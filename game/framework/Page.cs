namespace Game.Framework;

/// <summary>The layers on which screens lie, from back to front.</summary>
public enum UIType { StaticUI, DynamicUI, Notice, Guide }

/// <summary>The name of a screen, which is a file in content/screens. <see cref="UIDefined"/> has them all.</summary>
public abstract record AnyPage(string Name);

/// <summary>A screen that needs to be told nothing.</summary>
public sealed record Page(string Name) : AnyPage(Name);

/// <summary>A screen that is about something.</summary>
public sealed record Page<T>(string Name) : AnyPage(Name);
