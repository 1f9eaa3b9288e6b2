namespace Client;

/// <summary>For a prop of the race course that is an actor of its own kind: it is announced, and has neither rings nor effects.</summary>
public sealed class SceneRideMatchPropComponent : ActorNPCComponent
{
    public override void Initialize() { }

    public override void InitData(object data1)
    {
        if (data1 is CreateMonsterParam)
        {
            EventSys.Instance.AddEvent(Event.OnCreateMonster, GetOwner());
        }
    }

    public override void OnActorInst(BaseSceneActor actor) { }

    public override void OnActorUnInst(BaseSceneActor actor) { }

    public override void OnActorInSight(BaseSceneActor actor) { }

    public override void OnActorOutSight(BaseSceneActor actor) { }

    public override void HandleDeath() { }
}
