namespace Engine;

/// <summary>How a tween spreads its way over its time, before its curve is applied.</summary>
public enum Easing
{
    Linear,
    In,
    Out,
    InOut,
    BounceIn,
    BounceOut,

    /// <summary>Goes a little too far and comes back.</summary>
    Overshoot,
}
