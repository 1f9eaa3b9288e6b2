namespace Engine;

public enum FogMode
{
    Linear = 1,
    Exponential = 2,
    ExponentialSquared = 3,
}

/// <summary>Fog and the light that comes from everywhere.</summary>
public sealed record Surroundings
{
    private static readonly List<Override> s_overrides = [];

    /// <summary>What the scene asks for. Read and written at any time.</summary>
    public static Surroundings Scene { get; set; } = new();

    /// <summary>What is in force: the latest override that still stands, or the scene's.</summary>
    public static Surroundings Current => s_overrides.Count > 0 ? s_overrides[^1].Values : Scene;

    public bool Fog { get; set; }

    public FogMode FogMode { get; set; } = FogMode.Linear;

    public Color FogColor { get; set; } = new(0.80f, 0.78f, 0.70f);

    public float FogStart { get; set; } = 40;

    public float FogEnd { get; set; } = 160;

    public float FogDensity { get; set; } = 0.01f;

    /// <summary>Light from everywhere; a little warmer and darker from below.</summary>
    public Color Ambient { get; set; } = new(0.55f, 0.55f, 0.6f);

    /// <summary>The sky overhead. At the horizon it takes the colour of the fog.</summary>
    public Color Sky { get; set; } = new(0.50f, 0.62f, 0.68f);

    /// <summary>Towards where the sky shows the sun, if that is not where its light comes from.</summary>
    public System.Numerics.Vector3? SunSeen { get; set; }

    /// <summary>
    /// Puts other surroundings in force until the result is disposed. Overrides nest and may end in any order, so two open previews
    /// never leave the scene in each other's light.
    /// </summary>
    public static IDisposable Use(Surroundings values)
    {
        Override entry = new(values);
        s_overrides.Add(entry);
        return entry;
    }

    private sealed class Override(Surroundings values) : IDisposable
    {
        public Surroundings Values { get; } = values;

        public void Dispose() => s_overrides.Remove(this);
    }
}
