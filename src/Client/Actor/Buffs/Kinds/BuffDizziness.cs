namespace Client;

/// <summary>Stunned.</summary>
public sealed class BuffDizziness(ResBuff row) : ControlBuff(row)
{
    protected override void Tell(bool isOn) => BuffLog.Note(this, $"SetDizziness{isOn}:{m_id}");
}
