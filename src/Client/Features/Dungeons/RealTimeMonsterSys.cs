namespace Client;

/// <summary>Monsters of open maps, which the server announces by their rows.</summary>
[Pending]
[RegisterSystem(typeof(RealTimeMonsterSys), isInitNeed: false)]
public sealed class RealTimeMonsterSys : TCoreSystem<RealTimeMonsterSys>
{
    public void CreateObjects(List<SceneObjectData> monsters) { }
}
