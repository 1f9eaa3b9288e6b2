namespace Engine.Drawing;

/// <summary>How far away everything lies in the last picture of a camera that offers it to materials as "_CameraDepthTexture".</summary>
internal static class SeenDepth
{
    public const string Property = "_CameraDepthTexture";

    public static uint Texture { get; private set; }

    /// <summary>Near and far distance of that camera.</summary>
    public static Vector2 Range { get; private set; }

    public static void Offer(Camera camera, DrawTarget target)
    {
        if (camera.DepthTexture && target.Depth is { } depth)
        {
            Texture = depth.Id;
            Range = new(camera.Near, camera.Far);
        }
    }
}
