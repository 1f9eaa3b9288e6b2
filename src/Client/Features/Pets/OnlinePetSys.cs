namespace Client;

/// <summary>Pets on maps that players share.</summary>
[Pending]
[RegisterSystem(typeof(OnlinePetSys), isInitNeed: false)]
public sealed class OnlinePetSys : TCoreSystem<OnlinePetSys>
{
    public NPCActor? CreateOnlinePet(SceneObjectData data) => null;
}
