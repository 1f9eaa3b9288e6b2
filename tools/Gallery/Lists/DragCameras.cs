/*
 * Spreads 60 icons over a field far off to the side and shows it through a second camera in the
 * middle of the window. Each icon carries a DragCameraItem, which is tied to the one DragCamera
 * after both exist.
 */
namespace Gallery.Lists;

public sealed class DragCameras : Case
{
    public override void Show(Stage stage)
    {
        // What the dragged camera sees stands far beside the window, where no other camera looks.
        var land = stage.Node("land", 9000, 0);
        land.Add<Panel>();
        for (var i = 0; i < 60; i++)
        {
            // Adding 3 for each row shifts the pattern: icon 0 gives 0, and icon 10 below it gives
            // 73 % 5 = 3. Without it all rows would look alike.
            var icon = ((i * 7 + i / 10 * 3) % 5) switch { 0 => "ico_house", 1 => "ico_tower", 2 => "ico_gate", 3 => "ico_wood", _ => "ico_herb" };
            var place = stage.Sprite(icon, -675 + i % 10 * 150, 375 - i / 10 * 150, 90, 90, land);
            // As wide as the spacing of the icons, so the touch areas meet and a drag can start
            // between two pictures.
            stage.Touchable(place.Node, 150, 150);
            place.Node.Add<DragCameraItem>();
        }
        var eye = stage.Node("eye", 9000, 0);
        var camera = eye.Add<Camera>();
        camera.Orthographic = true;
        camera.HalfHeight = 240;
        camera.Near = -5;
        camera.Far = 5;
        (camera.LayerMask, camera.Depth, camera.Viewport) = (1 << land.Layer, 20, new(0.2f, 0.2f, 0.6f, 0.6f));
        (camera.Clear, camera.BackColor) = (CameraClear.Color, new(0.62f, 0.7f, 0.5f));
        eye.Add<EventCamera>();
        var drag = eye.Add<DragCamera>();
        drag.rootForBounds = land;
        foreach (var item in land.GetAllBelow<DragCameraItem>())
        {
            item.DragCamera = drag;
        }
        stage.Label("A camera over a map: drag it", 0, 270).Color = new(0.95f, 0.9f, 0.8f);
    }

    public override void Play(Hand hand)
    {
        hand.Press(100, 0);
        hand.Move(0, 50);
        hand.Move(-100, 100);
        hand.Release();
    }
}
