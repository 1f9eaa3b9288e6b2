namespace Client;

/// <summary>Heals at every interval, or drains.</summary>
public sealed class BuffBloodReturn(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        var data = m_targetCreature.attributeComponent.creatureData;
        var share = IsFixed ? data.m_physicalAttack * ((Misc(0) * m_skillLevel) + Misc(1)) * Dice.Shared.Range(0.9f, 1.1f) : data.m_maxHP * Misc(1);
        share *= data.GetFloatTotal(CreatureAttributeType.BloodReturnCoef);
        if (share > 0)
        {
            EventSys.Instance.AddEventNow(Event.TriggerHPReturnBuff);
        }
        var amount = (int)Math.Min(share, Math.Max(0, data.m_maxHP - data.m_currentHP));
        if (amount == 0 || data.m_currentHP <= 0 || (amount < 0 && Attributes.m_isInvincible))
        {
            return;
        }
        data.m_currentHP = Math.Max(data.m_currentHP + amount, Attributes.isSupportNetWork ? 1 : 0);
        if (data.m_currentHP == 0)
        {
            Kill(null);
        }
        m_component.HandleTriggerHPModifiedBuff();
        var popup = DamageCalculate.Popup(Math.Abs(amount));
        (popup.m_addBlood, popup.m_isBuffDamage) = (amount > 0, true);
        (popup.mIsMonster, popup.mIsCollapse) = (amount > 0 || Subject is NPCActor, amount < 0 && Attributes.isInCollapse);
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateDamagePopup, Subject, popup);
        UpdateUIHp();
    }
}
