namespace ContentBuilder;

/// <summary>A cut through a rounded body: where it stands, how wide and deep it is, and its colour if that changes here.</summary>
internal readonly record struct Ring(Vector3 At, float Width, float Depth, uint? Colour = null)
{
    public Ring(float height, float width, float depth, float forward = 0, uint? colour = null)
        : this(new Vector3(0, height, forward), width, depth, colour)
    {
    }
}
