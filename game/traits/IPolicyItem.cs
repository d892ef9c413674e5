namespace Game.Traits;

/// <summary>What decisions can ask of people and buildings.</summary>
public interface IPolicyItem
{
    /// <summary>Whose states it has in the AI tables: what it is.</summary>
    AIGroup GetItemType();

    int GetState();
    int GetRare();

    /// <summary>The row from which it was made.</summary>
    int GetConfigId();

    List<IAITarget> GetRelationBuilding();
    List<IAITarget> GetRelationStudent();
    List<IAITarget> GetRelationTeacher();

    Answer GetAttribute(Mark mark);
}
