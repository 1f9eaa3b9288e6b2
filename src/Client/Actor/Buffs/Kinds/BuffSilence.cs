namespace Client;

/// <summary>No skills.</summary>
public sealed class BuffSilence(ResBuff row) : ControlBuff(row)
{
    protected override void Tell(bool isOn)
    {
        if (Subject.m_IsHero)
        {
            EventSys.Instance?.AddEventNow(Event.SkillSilence, isOn);
        }
    }
}
