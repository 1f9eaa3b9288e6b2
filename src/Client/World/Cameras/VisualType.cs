namespace Client;

/// <summary>Who decides where the camera stands: the player, or the game.</summary>
public enum VisualType
{
    FreeVisual = 0,
    FixedCurrent = 1,
    DefaultVisual = 2,
    LockWaiguanVisual = 3,
}
