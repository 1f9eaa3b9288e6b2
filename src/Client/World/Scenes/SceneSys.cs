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

    /// <summary>An actor changes sides.</summary>
    public void ChangeActorCamp(SceneActor actor, CampType oldCamp, CampType newCamp) { }

    /// <summary>Whether the hero may fight an actor.</summary>
    public bool CheckIsEnemy(SceneActor actor) => false;

    /// <summary>Everyone whom an actor may fight; into <paramref name="outlist"/> when there is one.</summary>
    public List<SceneActor> GetEnemys(
        SceneActor actor, List<SceneActor>? outlist = null, bool includeDestructible = false, bool includeInvincible = false) => outlist ?? [];
}
