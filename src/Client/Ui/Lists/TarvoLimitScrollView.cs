namespace Client;

/// <summary>A list of any length that holds only the items in sight.</summary>
[Pending]
public class TarvoLimitScrollView : Component
{
    public void ResetCameraRect() { }
}
