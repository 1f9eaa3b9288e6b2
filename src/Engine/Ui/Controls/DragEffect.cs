namespace Engine;

/// <summary>What follows when a dragged list or camera is let go.</summary>
public enum DragEffect
{
    None,
    Momentum,
    MomentumAndSpring,
}
