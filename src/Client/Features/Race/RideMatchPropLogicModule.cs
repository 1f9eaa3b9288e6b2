namespace Client;

/// <summary>The race in which props are skills of any kind. The server hears nothing of a catch.</summary>
public sealed class RideMatchPropLogicModule : RideMatchBaseLogicModule
{
    public override void Release()
    {
        Reset();
        base.Release();
    }

    public override void CatchRideMatchProp(int propID, SceneActor? actor)
    {
        base.CatchRideMatchProp(propID, actor);
        AddPropSkill(propID, 1);
        EventSys.Instance.AddEvent(Event.RideMatch_Prop_Catch);
    }
}
