namespace Client;

/// <summary>The camera glides closer, and stays there.</summary>
public sealed class ZoomCamera(int start, int end, int distance, int priority) : BaseEffectInfo(start, end, priority)
{
    public readonly float m_Distance = distance * Constants.VALUE_RATIO;

    public override int m_type => 5;
}
