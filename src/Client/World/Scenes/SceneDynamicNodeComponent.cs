namespace Client;

/// <summary>Shows the scenery that is near, and hides the rest.</summary>
[Pending]
public sealed class SceneDynamicNodeComponent
{
    public static bool EnableCameraCulling { get; set; } = true;
}
