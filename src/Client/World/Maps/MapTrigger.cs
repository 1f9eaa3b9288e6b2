namespace Client;

/// <summary>Calls back once an actor is near a place.</summary>
public sealed class MapTrigger(Vector3 pos, float radius, SceneActor? actor, Action? callback)
{
    public readonly Vector3 pos = pos;
    public readonly float radius = radius;
    public readonly SceneActor? actor = actor;
    public readonly Action? callback = callback;
    public readonly float radSqr = radius * radius;

    /// <summary>True when the trigger has served, or never will: its actor is gone or dead.</summary>
    public bool CheckFire()
    {
        if (actor is not { State: > BaseSceneActor.LifeState.None } || actor.StateType == ActorStateType.Dead)
        {
            return true;
        }
        var way = actor.viewComponent.position - pos;
        if ((way.X * way.X) + (way.Z * way.Z) > radSqr)
        {
            return false;
        }
        callback?.Invoke();
        return true;
    }
}
