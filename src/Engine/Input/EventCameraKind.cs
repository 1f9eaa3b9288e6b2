namespace Engine;

public enum EventCameraKind
{
    /// <summary>The widget drawn on top is hit.</summary>
    Ui,

    /// <summary>The nearest collider is hit.</summary>
    World,
}
