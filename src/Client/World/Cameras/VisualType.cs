namespace Client;

/// <summary>Who decides where the camera stands: the player, or the game.</summary>
public enum VisualType
{
    /// <summary>The player turns, tilts and zooms.</summary>
    FreeVisual = 0,

    /// <summary>The player only turns.</summary>
    FixedCurrent = 1,

    /// <summary>The view that the map gives.</summary>
    DefaultVisual = 2,

    /// <summary>On its way to the hero's face.</summary>
    LockWaiguanVisual = 3,
}
