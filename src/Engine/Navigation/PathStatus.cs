namespace Engine;

/// <summary>How far a path leads.</summary>
public enum PathStatus
{
    /// <summary>To the wanted place.</summary>
    Complete,

    /// <summary>Only as near as one can get.</summary>
    Partial,

    /// <summary>There is none: its beginning or its end lies off the mesh.</summary>
    Invalid,
}
