namespace Engine;

/// <summary>Light and mist that a scene brings along: they are in force as soon as it opens.</summary>
public sealed class SceneAir : Component
{
    public bool Fog = true;
    public Color FogColor = new(0.80f, 0.78f, 0.70f);
    public float FogStart = 40;
    public float FogEnd = 160;
    public Color Ambient = new(0.55f, 0.55f, 0.6f);
    public Color Sky = new(0.50f, 0.62f, 0.68f);

    private Surroundings? _own;

    protected override void OnEnabled() => Surroundings.Scene = _own =
        new() { Fog = Fog, FogColor = FogColor, FogStart = FogStart, FogEnd = FogEnd, Ambient = Ambient, Sky = Sky };

    protected override void OnDisabled()
    {
        if (ReferenceEquals(Surroundings.Scene, _own))
        {
            Surroundings.Scene = new();
        }
    }
}
