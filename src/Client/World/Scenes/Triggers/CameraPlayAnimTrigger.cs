/*
 * Raises an event that starts the camera move, then stays active until MoveCameraEnd names the
 * same animation. A skip sends the move to its end and ends the trigger itself.
 */
namespace Client;

/// <summary>Plays a move of the camera.</summary>
public sealed class CameraPlayAnimTrigger : BaseSceneTrigger
{
    private MoveCameraEvent.CameraMoveParams Move => new(false, Row.param1 == 0);

    public override bool Execute()
    {
        // Subscribed before the move is raised, so that an end reported during that call is heard
        // too.
        Events.AddHandler(Event.MoveCameraEnd, HandleCameraEvent);
        if (Row.animName.Length > 0)
        {
            Events.AddEventNow(Event.MoveCamera, Row.animName, Move);
        }
        Hero?.SendActorComponentEvent(default(DestoryFollowerEvent));
        return true;
    }

    public override void SkipTrigger()
    {
        Events.AddEventNow(Event.MoveCamera_ToEnd, Row.animName, Move);
        EndExecute();
    }

    public override void EndExecute()
    {
        Events.RemoveHander(this);
        base.EndExecute();
    }

    private void HandleCameraEvent(string animation)
    {
        if (animation == Row.animName)
        {
            EndExecute();
        }
    }
}
