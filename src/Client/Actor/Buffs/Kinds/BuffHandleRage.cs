namespace Client;

/// <summary>Gives rage; one that never ends sets its range.</summary>
public sealed class BuffHandleRage(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (Data is not PlayerData { m_rage: var rage })
        {
            return;
        }
        var isEndless = !float.IsFinite(m_duration) && m_intervalTime == 0;
        if (IsFixed)
        {
            rage.SetBuffConstantValue(Misc(1), !isEndless);
        }
        else
        {
            rage.AddRagePersent(Misc(1));
        }
        if (isEndless)
        {
            Hold(rage.RestBuffVale);
        }
    }
}
