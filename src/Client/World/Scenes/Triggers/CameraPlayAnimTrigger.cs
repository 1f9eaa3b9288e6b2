namespace Client;

/// <summary>Plays a move of the camera.</summary>
public sealed class CameraPlayAnimTrigger : BaseSceneTrigger
{
    private MoveCameraEvent.CameraMoveParams Move => new(false, Row.param1 == 0);

    public override bool Execute()
    {
        Events.AddHandler(EEventType.MoveCameraEnd, HandleCameraEvent);
        if (Row.animName.Length > 0)
        {
            Events.AddEventNow(EEventType.MoveCamera, Row.animName, Move);
        }
        Hero?.SendActorComponentEvent(default(DestoryFollowerEvent));
        return true;
    }

    public override void SkipTrigger()
    {
        Events.AddEventNow(EEventType.MoveCamera_ToEnd, Row.animName, Move);
        EndExecute();
    }

    public override void EndExecute()
    {
        Events.RemoveHander(this);
        base.EndExecute();
    }

    private void HandleCameraEvent(EEventType eventid, object? p1, object? p2)
    {
        if (p1 as string == Row.animName)
        {
            EndExecute();
        }
    }
}
