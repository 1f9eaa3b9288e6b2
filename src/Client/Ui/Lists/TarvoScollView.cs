namespace Client;

/// <summary>A list whose items are kept and used again.</summary>
[Pending]
public class TarvoScollView : Component
{
    public void ResetCameraRect() { }
}
