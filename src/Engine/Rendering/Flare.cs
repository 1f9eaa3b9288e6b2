namespace Engine;

/// <summary>What a strong light at this node leaves in the lens of the main camera. A <see cref="FlareBatch"/> draws it.</summary>
public sealed class Flare : Component
{
    public Color Color = Color.White;

    /// <summary>The radius of the glare round the light, as a share of half the picture's height.</summary>
    public float Size = 0.5f;

    /// <summary>How many reflections lie on the line from the light through the middle of the picture.</summary>
    public int Ghosts = 5;

    /// <summary>It is not seen from farther than its reach.</summary>
    public bool UsesReach = true;

    public float Reach = 150;
}
