namespace Client;

/// <summary>The layers of the interface, by their numbers.</summary>
public enum LayerType
{
    UI = LayerConstants.UI,

    /// <summary>Models that windows show.</summary>
    UI_3DItem = 22,

    UI_Shadow = 23,
}
