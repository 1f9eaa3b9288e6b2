namespace Client;

/// <summary>Runs what lives in the scene of the current map.</summary>
[Pending]
[RegisterSystem(typeof(SceneSys), isInitNeed: false)]
public sealed class SceneSys : TCoreSystem<SceneSys>, IInitializeable, IResetable, IUpdateable, ILateUpdateable
{
    /// <summary>The rules of the level, when the map is one.</summary>
    public SceneController? curSceneController => null;

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public void LateUpdate() { }

    public void LeaveScene() { }
}
