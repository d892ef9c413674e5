namespace Game.Traits;

/// <summary>What decisions can ask of people and buildings.</summary>
public interface IPolicyItem
{
    /// <summary>1 a building, 2 a student, 3 a master.</summary>
    int GetItemType();

    int GetState();
    int GetRare();

    /// <summary>The row from which it was made.</summary>
    int GetConfigId();

    List<IAITarget> GetRelationBuilding();
    List<IAITarget> GetRelationStudent();
    List<IAITarget> GetRelationTeacher();

    Answer GetAttribute(Mark mark);
}
