namespace Client;

/// <summary>A sound of a skill.</summary>
public sealed class CSound(ResSound row, int priority) : BaseEffectInfo(row.Time, 0, priority)
{
    /// <summary>Digits name a row of cries to choose from.</summary>
    public string m_soundName = row.Name;

    public string m_soundNameFemale = row.FemaleName ?? "";

    /// <summary>1: it comes again with each round of the animation.</summary>
    public readonly int m_isRepeat = row.IsRepeat;

    public override int m_type => 2;

    public float m_beginTime => m_time.X;
}
