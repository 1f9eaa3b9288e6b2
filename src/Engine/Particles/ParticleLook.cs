namespace Engine;

/// <summary>How the picture of a particle stands in the world.</summary>
public enum ParticleLook
{
    /// <summary>Turned to the viewer.</summary>
    Sprite,

    /// <summary>Drawn out along its flight: sparks, rain.</summary>
    Streak,

    /// <summary>Flat on the node's ground: rings, dust, magic signs.</summary>
    Flat,
}
