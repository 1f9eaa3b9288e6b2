namespace Client;

/// <summary>Safe areas, enemies for a while, the fight with monsters on open land, and rage.</summary>
public partial class ActorAttributeComponent
{

    private readonly TimeCount m_PVEStateLeftTime = new(false);
    private int? m_curTimerEventID;
    private int? m_TempEnemtTimerEventID;

    public bool inSafeArea { get; set; }

    /// <summary>The hero has just fought a monster on open land: other players leave him in peace.</summary>
    public bool m_IsPVEState => m_PVEStateLeftTime.Value > 0;

    /// <summary>For how many seconds more.</summary>
    public double m_PVEStateLeftTime_Value
    {
        get => m_PVEStateLeftTime.Value;
        set => m_PVEStateLeftTime.Value = value;
    }

    public static bool CheckInSafeArea(Vector3 position) =>
        Physics.Ray(position with { Y = 1000 }, -Vector3.UnitY, out _, mask: 1 << LayerConstants.SafeArea, triggers: true);

    /// <summary>He has just attacked a player.</summary>
    public bool IsTempleEnemy => m_TempEnemtTimerEventID != null;

    /// <summary>Whoever attacks a player is his enemy for a while.</summary>
    public void SetTempleEnemy()
    {
        var owner = GetOwner();
        if (owner.m_IsHero)
        {
            return;
        }
        camp = CampType.RedCamp;
        PVPSys.Instance.CheckShowPlayerHP(owner);
        Restart(ref m_TempEnemtTimerEventID, PVPSys.PVP_TEMP_ENEMY_TIME, () =>
        {
            m_TempEnemtTimerEventID = null;
            PVPSys.Instance.SetActorCamp(owner);
        });
    }

    /// <summary>The hero fights a monster on open land.</summary>
    public void RefreshPVEStateTime()
    {
        if (!m_IsPVEState)
        {
            PVPSys.Instance.CSStateChange(1, false, null, false);
        }
        StartPVEState(ConstantsData.GetValue(EnumConstants.PVE_State_Duration), () =>
        {
            if (PVPSys.Instance.m_IsPVPState)
            {
                return;
            }
            PVPSys.Instance.CSStateChange(0, false, null, false);
            if (creatureData.m_currentHP > 0 && IsOpenLand)
            {
                BaseUI.ShowPlaceTips((int)EnumText.ET_FightIsOver);
            }
        });
    }

    /// <summary>Starts the count-down of the fight with monsters anew.</summary>
    public void StartPVEState(float seconds, Action over)
    {
        m_PVEStateLeftTime.Value = seconds;
        Restart(ref m_curTimerEventID, seconds, () =>
        {
            m_curTimerEventID = null;
            over();
        });
    }

    public void StopPVEState()
    {
        Stop(ref m_curTimerEventID);
        m_PVEStateLeftTime.Value = 0;
    }

    private static void Restart(ref int? timer, float seconds, TimerSys.CallBack over)
    {
        Stop(ref timer);
        timer = TimerSys.Instance.AddTimerEventByLeftTime(over, seconds);
    }

    private static void Stop(ref int? timer)
    {
        if (timer is { } running)
        {
            TimerSys.Instance.RemoveTimerEvt(running);
            timer = null;
        }
    }

    /// <summary>The next creature that uses this object has other enemies.</summary>
    private void EndPeaceTimers()
    {
        StopPVEState();
        Stop(ref m_TempEnemtTimerEventID);
    }

    private void HandleClearRage(ActorClearRageEvent evt) => (creatureData as PlayerData)?.ClearRage();

    private void HandleAttackOrAttackedRage(HitEvent evt)
    {
        if (!GetOwner().m_IsHero || creatureData is not PlayerData data || evt.sceneActor is not { } other)
        {
            return;
        }
        if (evt.damageValue > 0 && !IsInPeerless)
        {
            data.DealRage(evt.isHitOrHited ? other.attributeComponent.creatureData : data, evt.damageValue, evt.isCrit ? 2 : 1);
        }
        // The rival's pet is no monster.
        if (other is NPCActor && IsOpenLand && QiecuoSys.Instance.QiecuoState is not (TarvoQiecuoState.Fighting or TarvoQiecuoState.End))
        {
            RefreshPVEStateTime();
        }
    }
}
