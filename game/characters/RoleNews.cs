using Game.World;

namespace Game.Characters;

/// <summary>What a building wants to say about its class.</summary>
public enum BuildingSign { Lesson = 1, End, NoMaster, NoStudents = 5 }

/// <summary>What happens between people and buildings. Who has to do with it listens at the <see cref="Dispatcher"/>.</summary>
public static class RoleNews
{
    /// <summary>Everybody who sits there learns, is examined or says farewell for so many seconds. Fewer are left if it was interrupted.</summary>
    public static readonly News<(BuildingItem Building, float Seconds, float Left)> LessonBegins = new(nameof(LessonBegins));

    /// <summary>Its time is over, or the building was cleared.</summary>
    public static readonly News<BuildingItem> LessonEnds = new(nameof(LessonEnds));

    /// <summary>The player taps somebody.</summary>
    public static readonly News<Role> Tapped = new("Role" + nameof(Tapped));

    /// <summary>An effect (EffectInfo) at a building, for so many seconds. Below 0 it stays until <see cref="EffectsEnd"/>.</summary>
    public static readonly News<(BuildingItem Building, int Effect, float Seconds)> EffectShown = new(nameof(EffectShown));

    /// <summary>A sign over a building, in the same way.</summary>
    public static readonly News<(BuildingItem Building, BuildingSign Sign, float Seconds)> SignShown = new(nameof(SignShown));

    /// <summary>What stayed at a building is over.</summary>
    public static readonly News<BuildingItem> EffectsEnd = new(nameof(EffectsEnd));
}
