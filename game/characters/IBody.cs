namespace Game.Characters;

/// <summary>
/// What is seen of somebody. Where it stands, how it walks and what it does a body reads off its <see cref="BaseRole"/> in each frame;
/// what lasts but a moment it is told. Minds go the same way without any body.
/// </summary>
public interface IBody
{
    /// <summary>Something out of a group of DialogInfo, if it has anything to say; 0 silences it.</summary>
    void Say(int dialogGroup);

    /// <param name="seconds">Below 0 it stays until <see cref="ClearEffects"/>.</param>
    void ShowEffect(EffectInfo effect, float seconds, float delay, bool onPerson);
    void ClearEffects();

    /// <summary>Plays something on its own for a moment.</summary>
    void PlayScene(ActInfo scene);

    /// <summary>It has learnt: how much it knew, and how much has come to it.</summary>
    void ShowExp(BigInteger value, BigInteger gain);

    /// <summary>A class has cost so much stamina.</summary>
    void ShowCost(int stamina);

    /// <summary>It rests, and gets back so much within so many seconds.</summary>
    void ShowRest(int gain, float seconds);

    /// <summary>It is busy in a shop for so many seconds.</summary>
    void ShowProgress(float seconds, string icon);

    /// <summary>So many seconds are left to cheer it up.</summary>
    void ShowCountDown(float seconds);

    /// <summary>It has gone, or something else has come between.</summary>
    void CloseCountDown();
}
