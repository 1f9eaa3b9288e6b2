namespace Engine;

/// <summary>Where in a frame the parts of the engine take their turn; see <see cref="GameLoop"/>.</summary>
public enum FrameStage
{
    /// <summary>Window events; pointer and key notices go out.</summary>
    Input,

    /// <summary>Contacts of colliders, after the fixed hooks of each fixed step.</summary>
    Physics,

    /// <summary>Tweens (order 0), animators (10), particles (20).</summary>
    Animation,

    /// <summary>Panels and layouts, after late frame hooks and destruction.</summary>
    Layout,

    Drawing,
}
