namespace Engine;

/// <summary>How far a path leads.</summary>
public enum PathStatus
{
    /// <summary>To the wanted place.</summary>
    Complete,

    /// <summary>The path leads only as near as one can get.</summary>
    Partial,

    /// <summary>There is no path: its beginning or its end lies off the mesh.</summary>
    Invalid,
}
