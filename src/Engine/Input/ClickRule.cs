namespace Engine;

/// <summary>When the release of a touch gives a click.</summary>
public enum ClickRule
{
    /// <summary>Whenever the pointer is still over the pressed node.</summary>
    Always,

    /// <summary>A press is a click only if the pointer barely moved meanwhile.</summary>
    BarelyMoved,

    Never,
}
