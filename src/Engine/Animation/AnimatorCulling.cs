namespace Engine;

/// <summary>What an animator leaves out while no camera sees its figure.</summary>
public enum AnimatorCulling
{
    /// <summary>Nothing.</summary>
    Always = 0,

    /// <summary>Time runs on, but the bones stand still.</summary>
    Transforms = 1,

    /// <summary>Time stands still too.</summary>
    Completely = 2,
}
