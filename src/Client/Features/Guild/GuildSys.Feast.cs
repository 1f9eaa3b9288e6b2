namespace Client;

/// <summary>The peach party. Only its end is known here; nothing seats a hero.</summary>
public sealed partial class GuildSys
{
    /// <summary>0 not at the feast, 1 and 2 eating, 3 standing up.</summary>
    public int m_curState;

    public bool m_isWarned;
    public int m_evtId = -1;

    private const int StandingUp = 3;

    /// <summary>When the feast of peaches ends, on the real clock; 0 for none.</summary>
    public long PeachPartyEndTime => (long)m_data.m_peachPartyEndTime;

    public bool IsOpenPeachPartyFunction() =>
        CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.GuildPeachParty);

    public bool IsCanOPenPeachParty() => IsOpenPeachPartyFunction() && CheclSelfIsLeaderOrViceLeader();

    public bool IsEatingPeach() => m_curState is 1 or 2;

    public bool IsStandUping() => m_curState == StandingUp;

    public bool IsInEatPeachAction() => m_curState != 0;

    public bool IsCanEatPeach() => true;

    public bool IsInPeachPartyTime() => true;

    public bool CanShowPeachPartyWarn() => false;

    public int GetPeachPartyType() => 0;

    public void FindPosToEatPeach() { }

    public void BeginToEatPeach() { }

    public void ShowPeachPartyWarn() { }

    public void ShowPro(SCPackage msg) { }

    public void SendMinePeachPartyState(int state) { }

    public void OnEatPeach(int state)
    {
        if (!IsOpenPeachPartyFunction() || state == m_curState)
        {
            return;
        }
        if (state == StandingUp)
        {
            EndEatPeach();
        }
        else if (state == 1 && !IsEatingPeach())
        {
            FindPosToEatPeach();
        }
    }

    public void EndEatPeach()
    {
        (m_curState, m_isWarned) = (StandingUp, false);
        TimerSys.Instance.RemoveTimerEvt(m_evtId);
        Events.AddEventNow(Event.GuildEatOnePeachFinish, false);
        Close(TarvoWindowEnum.task_collection_ui_window);
    }

    public void BreakEatPeach(bool isForce)
    {
        if (isForce)
        {
            EndEatPeach();
        }
        else if (IsEatingPeach())
        {
            OnEatPeach(StandingUp);
        }
    }

    public void EatPeachFail()
    {
        const int FailedText = 1100115;
        OnEatPeach(StandingUp);
        HandleErrorWindow.Tell(TextData.GetText(FailedText));
    }
}
