namespace Client;

/// <summary>On a ground that covers the scene: the wheel stands in for two fingers, and pushes and pulls the camera.</summary>
public sealed class CameraWheel : Component, IPointerTarget
{
    public bool OnScroll(float delta)
    {
        EventSys.Instance.AddEventNow(Event.PushOrPullCamera, delta * FightInput.WheelStep);
        return true;
    }
}
