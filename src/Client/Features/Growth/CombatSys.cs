namespace Client;

/// <summary>The hero's power as the server states it.</summary>
[RegisterSystem(typeof(CombatSys), isInitNeed: false)]
public sealed class CombatSys : TCoreSystem<CombatSys>, IInitializeable, IResetable
{
    private uint m_netCombatValue;

    /// <summary>The frame in which the server told of a change.</summary>
    private long _changedIn = -2;

    private uint? _riseFrom;

    public void Init()
    {
        EventSys.Instance.AddHandler(EEventType.UI_Msg_EnterStatusInfo, EnterChangeFight);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, NetBattleChange);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, NetBattleChange);
    }

    public void Release()
    {
        EventSys.Instance?.RemoveHander(this);
        CNetSys.Instance?.RemoveHander(this);
        MapNetSys.Instance?.RemoveByTarget(this);
    }

    public void Reset() => (m_netCombatValue, _riseFrom) = (0, null);

    public int GetNetCombatValue() => (int)m_netCombatValue;

    /// <summary>The client's estimate.</summary>
    public int GetCombatValue() => CombatValue.GetCurrentTotalAttackCombat();

    /// <summary>For changes of several steps, in which the hero is weaker for a moment: what he gains is told as one figure.</summary>
    public void CountNextRiseFrom(int value) => _riseFrom = (uint)value;

    private void EnterChangeFight(EEventType id, object? p1, object? p2)
    {
        // The entry has waited in the queue: a change that came meanwhile is newer.
        if (p1 is UnitDetailInfo { areaInfo.m_property: { } hero } && _changedIn < Clock.Frame - 1)
        {
            (m_netCombatValue, _riseFrom) = (hero.fight, null);
            EventSys.Instance.AddEvent(EEventType.CombatVauleChange);
        }
    }

    private void NetBattleChange(SCPackage pack)
    {
        if (pack.body?.changeInfo?.items.Find(item => item.seq == CAccMgr.Instance.RID)?.changes.Find(change => change.key == "fight") is not { } fight)
        {
            return;
        }
        var old = m_netCombatValue;
        (m_netCombatValue, _changedIn) = ((uint)fight.value, Clock.Frame);
        if (old < m_netCombatValue)
        {
            (old, _riseFrom) = (_riseFrom ?? old, null);
        }
        EventSys.Instance.AddEvent(EEventType.UI_Msg_AttackCombatValueChange, CombatValue.CombatValueType.TempCombat, new Vector2(old, m_netCombatValue));
        EventSys.Instance.AddEvent(EEventType.CombatVauleChange);
    }
}
