namespace Client;

/// <summary>Lies behind all that can be touched in the scene: a click that reaches it is a click on the ground.</summary>
public sealed class GroundTouch : Component, IPointerTarget
{
    public void OnClick() => FightInput.Instance?.WalkToPixel(EventCamera.CurrentTouch?.Position ?? Input.Pointer);
}
