namespace Engine;

/// <summary>Where particles begin, and which way they fly.</summary>
public enum ParticleShape
{
    /// <summary>Particles fly from the node, along its forward direction, spread by <see cref="ParticleSystem.Spread"/> degrees.</summary>
    Cone,

    /// <summary>Particles fly from inside a ball, away from its middle.</summary>
    Ball,

    /// <summary>Particles fly from the rim of a circle that lies across the forward direction, outwards.</summary>
    Ring,

    /// <summary>Particles fly from a flat square across the forward direction, along it: rain, snow, petals.</summary>
    Square,
}
