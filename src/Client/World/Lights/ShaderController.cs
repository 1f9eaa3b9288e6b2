namespace Client;

/// <summary>How a figure takes the light: hits flash, near lamps colour it.</summary>
[Pending]
public sealed class ShaderController : Component
{
    /// <summary>Looks again for what it lights, after the meshes have changed.</summary>
    public void LoadMeshInfo() { }

    /// <summary>A white flash.</summary>
    public void HitLightOn() { }
}
