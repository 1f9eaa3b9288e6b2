namespace Engine;

/// <summary>How the pictures of a bitmap font take the label's colour.</summary>
public enum SymbolStyle
{
    /// <summary>Not at all: letters are written instead.</summary>
    None,

    /// <summary>Keep their own colours; only the alpha counts.</summary>
    Normal,

    /// <summary>Are tinted like letters.</summary>
    Colored,
}
