namespace Client;

// What the day's battles have brought: honour, twice of it at some hours, and four gifts.
public sealed partial class NormalJingZhouBattleMgr
{
    private static int Now => TimerSys.Instance.GetCurrentHMSTime();

    /// <summary>The hours of double honour, in seconds of the server's day.</summary>
    private static (int Start, int End) First => (ConstantsData.GetIntValue(1150003), ConstantsData.GetIntValue(1150004));

    private static (int Start, int End) Second => (ConstantsData.GetIntValue(1150005), ConstantsData.GetIntValue(1150006));

    public void UpdatePerSecond()
    {
        const int DoubleText = 2629121;
        var (now, first, second) = (Now, First, Second);
        if (!messagesend && CAccMgr.Instance.Level >= Activity?.openLevelID && ((first.Start < now && now < first.End) || (second.Start < now && now < second.End)))
        {
            messagesend = true;
            NoticeSys.Instance.AddNoticeItemByType(
                NoticeType.Jingzhou, TextData.GetText(EnumText.ET_BattleOfJing),
                TimerSys.Instance.GetCurrentDate().ToString("HH:mm", System.Globalization.CultureInfo.InvariantCulture), TextData.GetText(DoubleText));
        }
        if (now < first.Start || (first.End < now && now < second.Start) || now > second.End)
        {
            messagesend = false;
        }
    }

    public bool IsInDoubleTime() => GetLeftDoubleTime() > 0;

    /// <summary>Seconds; 0 at other hours.</summary>
    public float GetLeftDoubleTime()
    {
        var (now, first, second) = (Now, First, Second);
        return first.Start <= now && now < first.End ? first.End - now
            : second.Start < now && now < second.End ? second.End - now
            : 0;
    }

    public int GetTodayReward() => m_TodayReward;

    /// <summary>Today's honour before the last battle.</summary>
    public int GetTimeHonor() => m_GetHonor;

    public int GetJoinTimes() => m_JoinTimes;

    public int GetWinTimes() => m_WinTimes;

    /// <summary>Those that were picked today.</summary>
    public List<int> GetGiftIdList() => m_HasGetGiftId;

    public void SendPickGiftMsg(int id, int type) => RequestGetReward(id, type);

    public void RequestGetReward(int id, int type)
    {
        const int AlreadyPicked = 2610785, NotDue = 2610784;
        void Tell(bool isPicked)
        {
            if (isPicked && !HasPicked(id))
            {
                m_HasGetGiftId.Add(id);
            }
            EventSys.Instance.AddEvent(Event.JingZhouRewardPick);
        }

        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_JINGZHOU_PICK_REWARD_REQ, new() { jingZhouPickReward = new() { id = id, type = type } }, _ => Tell(true), false, failure =>
            {
                if (failure.head?.errno is AlreadyPicked or NotDue)
                {
                    Tell(failure.head.errno == AlreadyPicked);
                }
            });
    }

    /// <summary>The notice of double honour leads where the calendar's row does.</summary>
    public void acceptCB(int index)
    {
        if (Activity is { } row)
        {
            DailySys.Instance.OnItemClick(row);
        }
    }

    private bool HasPicked(int gift) => m_HasGetGiftId.Contains(gift);

    private void Count(int battles, int wins, int honour)
    {
        m_JoinTimes = battles;
        m_WinTimes = wins;
        m_GetHonor = m_TodayReward;
        m_TodayReward = honour;
    }
}
