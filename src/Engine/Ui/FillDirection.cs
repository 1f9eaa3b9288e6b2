namespace Engine;

/// <summary>How a filled sprite grows with its amount.</summary>
public enum FillDirection
{
    /// <summary>The sprite fills from the left.</summary>
    Horizontal,

    /// <summary>The sprite fills from the bottom.</summary>
    Vertical,

    /// <summary>A quarter turn around the bottom left corner, from the left edge.</summary>
    Radial90,

    /// <summary>A half turn around the middle of the bottom edge, from the left.</summary>
    Radial180,

    /// <summary>Clockwise around the middle, from the top.</summary>
    Radial360,
}
