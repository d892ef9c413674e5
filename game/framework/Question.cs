namespace Game.Framework;

/// <summary>What the player can answer: yes or no, or only one thing, which leads somewhere or just goes on.</summary>
public enum Answers { YesNo, GoThere, GoOn }

/// <summary>What <see cref="ConfirmView"/> asks, and what follows.</summary>
public sealed record Question(string Title, string Words, Action? Yes = null, Action? No = null, Answers Answers = Answers.YesNo);
