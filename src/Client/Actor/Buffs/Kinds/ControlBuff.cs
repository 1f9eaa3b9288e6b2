namespace Client;

/// <summary>Takes control away. An actor is in one such state at a time: the strongest that any of his buffs holds.</summary>
public abstract class ControlBuff(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        var isNew = !m_buffState;
        HoldState(Tell);
        if (isNew)
        {
            Hold(Settle);
        }
        Settle();
    }

    /// <summary>The first buff of this kind has come, or the last has gone.</summary>
    protected virtual void Tell(bool isOn) { }

    private bool Holds(BuffEffectType kind) => m_component.HasTargetTypeBuffEffect((int)kind, null);

    private void Settle()
    {
        var wanted = Holds(BuffEffectType.BET_Frozen) ? DamageStateType.CGS_Frozen
            : Holds(BuffEffectType.BET_Dizziness) ? DamageStateType.CGS_Dizziness
            : Holds(BuffEffectType.BET_Silence) ? DamageStateType.CGS_Silence : DamageStateType.CGS_None;
        if (wanted == Attributes.m_damageState)
        {
            return;
        }
        Attributes.SetDizziness(false);
        switch (wanted)
        {
            case DamageStateType.CGS_Frozen: Attributes.SetFrozen(true); break;
            case DamageStateType.CGS_Dizziness: Attributes.SetDizziness(true); break;
            case DamageStateType.CGS_Silence: Attributes.SetSilence(true); break;
            // The dead take no orders, but must not rise stunned.
            default: Attributes.m_damageState = wanted; break;
        }
    }
}
