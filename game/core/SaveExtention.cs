namespace Game.Core;

/// <summary>Adds buildings to the records of the school in which the player is, and takes them out.</summary>
public static class SaveExtention
{
    public static void CreateBuild(BuildingData data) => User.SceneData.BuildList.Add(data);
    public static void RemoveBuild(BuildingData data) => User.SceneData.BuildList.Remove(data);
}
