namespace Engine;

/// <summary>
/// Sets its node's scale so that the height of the picture has 720 units at every aspect, and tells how many pixels a unit takes.
/// </summary>
public sealed class UiRoot : Component
{
    /// <summary>Height of the picture in UI units.</summary>
    public int activeHeight = 720;

    /// <summary>Pixels that one UI unit takes on the screen now. Sprites and glyphs are drawn for it.</summary>
    public static float PixelScale => App.ScreenSize.Y / 720;

    protected override void OnWake() => Node.LocalScale = new(2f / activeHeight);
}
