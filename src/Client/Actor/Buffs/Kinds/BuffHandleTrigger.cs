namespace Client;

/// <summary>Starts the buffs that its values name: at every interval, or in every frame when it has none.</summary>
public sealed class BuffHandleTrigger(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (m_intervalTime != 0)
        {
            m_component.SendActorComponentEvent(new ActorTempBuffEvent(this, false, false, false));
            return;
        }
        m_buffEffectMiscValue.ForEach(id => m_component.AddBuffToBuffSys((int)id, m_causeType, m_fromCreature, m_targetCreature));
        m_intervalStartTime = 0;
    }
}
