namespace Client;

/// <summary>Monsters that the area server drives, and what lies about there.</summary>
[Pending]
[RegisterSystem(typeof(OnlineMonsterSys), isInitNeed: false)]
public sealed class OnlineMonsterSys : TCoreSystem<OnlineMonsterSys>
{
    /// <summary>A chief in the open who belongs to a player.</summary>
    public bool CheckIsFengYaoBoss(SceneActor actor) => false;

    public void CreateOnlineMonster(SceneObjectData monster) { }

    public void CreateCollectionList(List<SceneObjectData> items) { }
}
