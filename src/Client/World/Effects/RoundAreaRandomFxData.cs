namespace Client;

/// <summary>The settings of a <see cref="RoundAreaRandomFx"/> that is added to this node later.</summary>
public sealed class RoundAreaRandomFxData : Component
{
    /// <summary>What falls; the first child when none is named.</summary>
    public Node? FxObject;

    public float Interval = 1, time, delay, createFxDuration;
    public int radius, init_num;
}
