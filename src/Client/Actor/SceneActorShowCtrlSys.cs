namespace Client;

/// <summary>Decides which actors and effects a crowded scene shows.</summary>
[Pending]
[RegisterSystem(typeof(SceneActorShowCtrlSys), isInitNeed: false)]
public sealed class SceneActorShowCtrlSys : TCoreSystem<SceneActorShowCtrlSys>, IInitializeable, IResetable, IUpdateable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }
}
