namespace Client;

/// <summary>The caster gains a buff as the cast begins.</summary>
public sealed class BuffTrigger(int buffId) : BaseEffectInfo
{
    public readonly int m_buffId = buffId;
    public readonly int m_buffLevel = 1;

    public override int m_type => 11;
}
