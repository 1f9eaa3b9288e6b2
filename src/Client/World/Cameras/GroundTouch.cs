namespace Client;

/// <summary>Lies behind all that can be touched in the scene: a click that reaches it is a click on the ground.</summary>
public sealed class GroundTouch : Component, IPointerTarget
{
    public void OnClick()
    {
        var pixel = EventCamera.CurrentTouch?.Position ?? Input.Pointer;
        if (!LateClick.IsHere && TarvoWindowMgr.Instance?.GetOpenedWindowLs().Exists(window => IsOnRestingButton(window, pixel)) != true)
        {
            FightInput.Instance?.WalkToPixel(pixel);
        }
    }

    /// <summary>A button that can't be pressed now has no collider, but it is no ground either.</summary>
    private static bool IsOnRestingButton(WindowRoot window, Vector2 pixel) =>
        window.m_cameraStruct?.m_camera is { } camera && window.Node.GetAllBelow<ButtonMessage>().Exists(button =>
            button.Node.Get<BoxCollider>() is { Enabled: false } box && button.Node.ToLocal(camera.ScreenToWorld(new(pixel, 0))) - box.Center is var place
            && MathF.Abs(place.X) < box.Size.X / 2 && MathF.Abs(place.Y) < box.Size.Y / 2);
}
