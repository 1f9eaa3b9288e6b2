namespace Engine.Drawing;

/// <summary>What a material is drawn on; each needs a variant of its shader.</summary>
internal enum Surface
{
    Widget,

    /// <summary>A widget in a panel whose clip has a picture.</summary>
    MaskedWidget,
    Mesh,
    Figure,

    /// <summary>Small pictures turned to the viewer.</summary>
    Sprites,

    /// <summary>Lines with a width, turned to the viewer.</summary>
    Streaks,
    Screen,
}
