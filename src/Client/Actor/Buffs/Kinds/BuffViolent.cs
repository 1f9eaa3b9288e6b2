namespace Client;

/// <summary>A boss rages: his body value holds.</summary>
public sealed class BuffViolent(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        HoldState(isOn => Attributes.m_isViolent = isOn);
        EventSys.Instance.AddEventNow(Event.ViolentFX, null, null);
    }
}
