namespace Game.Traits;

/// <summary>What skills of buildings change for a while: a person's pace and spending, and the prices of a building's next level.</summary>
public enum BuffType { MoveSpeed, MoneyFix, BuildLvUpMoneyFix, BuildLvUpMedalFix }
