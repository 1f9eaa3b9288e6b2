namespace Client;

/// <summary>Things to gather.</summary>
[Pending]
[RegisterSystem(typeof(TaskCollectionSys), isInitNeed: false)]
public sealed class TaskCollectionSys : TCoreSystem<TaskCollectionSys>
{
    /// <summary>Somebody else is at it.</summary>
    public bool IsCollectionLocked(SceneCollectionID id) => false;

    public void GoToCollection(SceneCollectionID id) { }

    public void EnableCollectionTrigger(SceneCollectionID id) { }

    public Vector3 GetCollectionPosByID(SceneCollectionID id) => default;

    /// <summary>Goes on with the gathering that the player is at, if any.</summary>
    public void GoToTargetCollection() { }

    /// <summary>What the hero is gathering.</summary>
    public SceneActor? TargetCollection => null;
}
