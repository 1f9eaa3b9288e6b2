namespace Client;

/// <summary>The camera glides along the caster's facing, and stays there.</summary>
public sealed class TranslateCamera(int start, int end, int distance, int priority) : BaseEffectInfo(start, end, priority)
{
    public readonly float m_Distance = distance * Constants.VALUE_RATIO;

    public override int m_type => 4;
}
