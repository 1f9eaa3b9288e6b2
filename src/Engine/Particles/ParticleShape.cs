namespace Engine;

/// <summary>Where particles begin, and which way they fly.</summary>
public enum ParticleShape
{
    /// <summary>From the node, along its forward direction, spread by <see cref="ParticleSystem.Spread"/> degrees.</summary>
    Cone,

    /// <summary>From inside a ball, away from its middle.</summary>
    Ball,

    /// <summary>From the rim of a circle that lies across the forward direction, outwards.</summary>
    Ring,

    /// <summary>From a flat square across the forward direction, along it: rain, snow, petals.</summary>
    Square,
}
