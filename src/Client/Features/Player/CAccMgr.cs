namespace Client;

/// <summary>
/// The signed-in role: who the player is, how far he has come, and what the server says of the account once at sign-in. Two pushes keep
/// it up to date: level with experience, and the kick-off.
/// </summary>
[RegisterSystem(typeof(CAccMgr), isInitNeed: true)]
public sealed partial class CAccMgr : TCoreSystem<CAccMgr>, IInitializeable, IResetable
{
    /// <summary>Thirty days in seconds: today's online time is measured by a countdown of this length.</summary>
    public const int MAX_LINETIME = 2592000;

    /// <summary>From here on a new day of play begins.</summary>
    private const int FirstHourOfDay = 5;

    private readonly TimeCount m_timeCount = new();
    private long m_dayOnlineTime;
    private bool m_hasSign;
    private bool _isListening;

    public string Name { get; set; } = "";

    /// <summary>The account.</summary>
    public long UID { get; set; }

    /// <summary>The role; compare it to recognise the player's own actor and messages.</summary>
    public long RID { get; set; }

    /// <summary>A role record has been applied.</summary>
    public bool HasPlayer { get; private set; }

    /// <summary>The boss in the open land whom the player has struck; 0 once he has fallen or is out of sight.</summary>
    public long CurBossSeq
    {
        get => ActorManager.Instance?.GetActorByID(field) is SceneActor { mIsInSight: true, attributeComponent.creatureData.m_currentHP: > 0 } ? field : 0;
        set;
    }

    /// <summary>The gift of a level that the player has not taken yet.</summary>
    public LevelGift? Gift { get; set; }

    public int Level { get; set; } = 1;

    /// <summary>The level before the last change.</summary>
    public int OldLevel { get; set; }

    /// <summary>Experience inside the level.</summary>
    public int Exp { get; set; }

    public Sex Sex { get; set; } = Sex.Male;

    public long OnlineTime { get; set; }

    /// <summary>The model's number, which stands for the profession.</summary>
    public int Profession { get; set; } = 1;

    /// <summary>What was chosen when the role was made.</summary>
    public int Character { get; set; } = 1002;

    /// <summary>The server has cut this connection for good.</summary>
    public bool m_isKickedOff { get; set; }

    public bool ISSVIP { get; set; }

    public int m_dayLoginTimes { get; set; } = 1;

    /// <summary>A level was gained and nobody has shown it yet.</summary>
    public bool m_playerLvUp { get; set; }

    public int m_registTime { get; private set; }

    /// <summary>When the server opened, in seconds since 1970.</summary>
    public int m_openServerTime { get; set; }

    public int m_lastShowLv { get; set; }

    public int m_sumPay { get; set; }

    public bool m_hasClickQuest { get; set; }

    public QuestionnaireInfo? m_questInfo { get; set; }

    public bool m_firstLogin { get; set; }

    /// <summary>False in the prologue, whose record is made up here.</summary>
    public bool isRealUserInfo { get; private set; } = true;

    public string m_strPublicNotice { get; set; } = "";

    public bool isAwadedUserReserach { get; set; }

    /// <summary>Seconds online today. Writing it starts the count at that value.</summary>
    public long DayOnlineTime
    {
        get => m_dayOnlineTime + (long)(MAX_LINETIME - m_timeCount.Value);
        set
        {
            m_dayOnlineTime = value;
            m_timeCount.Value = MAX_LINETIME;
        }
    }

    public void Init() => DayOnlineTime = 0;

    public void Reset()
    {
        HasPlayer = m_hasSign = m_isKickedOff = m_playerLvUp = m_firstLogin = false;
        UID = RID = 0;
        Name = "";
        Level = 1;
        OldLevel = 0;
        Exp = 0;
        m_lastShowLv = 0;
        m_registTime = 0;
        (CurBossSeq, Gift) = (0, null);
        Sex = Sex.Male;
    }

    /// <summary>Takes over the record that the server sends.</summary>
    /// <param name="Info">The record.</param>
    /// <param name="onlyUserInfo">The connection was only restored: handlers are in place.</param>
    /// <param name="isTrueUserInfo">It is the server's, not the prologue's.</param>
    public void InitInfo(SCLogicAccInfo Info, bool onlyUserInfo, bool isTrueUserInfo)
    {
        HasPlayer = true;
        m_lastShowLv = onlyUserInfo ? m_lastShowLv : Info.level;
        Name = TextMarkup.Defuse(Info.name ?? "");
        UID = Info.uid;
        RID = Info.rid;
        Level = Info.level;
        Exp = Info.exp;
        (m_sumPay, m_questInfo, m_hasClickQuest) = (Info.sum_pay, Info.ques_info, false);
        (ISSVIP, m_dayLoginTimes) = (Info.super_vip, Info.day_login_times);
        (isRealUserInfo, isAwadedUserReserach) = (isTrueUserInfo, Info.old_player_picked);
        (Profession, Character) = (Info.model, Info.character);
        Sex = (Sex)(TableLoader.Instance.Find<ResAvatar>(Info.model)?.sex ?? (int)Sex.Male);
        TimerSys.Instance.UpdateCurrentDataTime(Info.smtime != 0 ? Info.smtime : TimerSys.Instance.GetCurrentDateMTimes(), true);
        // The morning is the server's.
        TimerSys.Instance.UTCZone = -Info.timezone;
        if (isTrueUserInfo)
        {
            // The prologue's hero comes without a time zone, and has no data of any day.
            TimerSys.Instance.Add5AMEvent();
        }
        OnlineTime = Info.onlineTime;
        m_isKickedOff = false;
        m_registTime = Info.rtime;
        m_openServerTime = (int)Info.open_date;
        CrashReporter.SetUserId(RID.ToString());
        GameAnalyzeSys.Instance.SetID(RID, UID);
        GameAnalyzeSys.Instance.SetIp(CNetSys.Instance.getCurZoneNode()?.ip ?? "");
        Log.Info("Login");
        TaskSys.Instance?.SetActivityNeedRequest(true);
        if (!onlyUserInfo && !_isListening)
        {
            _isListening = true;
            CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_ROLE_LEVEL_CHANGE, UpdatePlayerExp);
            CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_KICKOFF, HandleKickedOff);
            EventSys.Instance.AddHandler(Event.OpenedMainCity3DWindow, OnCityShown);
            EventSys.Instance.AddHandler(Event.SysResetEvt5AM, () => DayOnlineTime = 0);
        }
    }

    /// <summary>Experience that completes a level; -1 asks for the current one.</summary>
    public int GetNeedEXPByLv(int lv) => TableLoader.Instance.Find<Role>(lv == -1 ? Level : lv)?.exp ?? 0;

    public bool IsAtTop => Level == ConstantsData.GetIntValue(EnumConstants.EC_RoleMaxLv);

    public float GetExpSliderFloat() => GetNeedEXPByLv(-1) is > 0 and var needed ? (float)Exp / needed : 0;

    public string GetExpText() => IsAtTop ? TextData.GetText(EnumText.ET_LevelTop) : $"{Exp}/{GetNeedEXPByLv(-1)}";

    /// <summary>What a reward comes to: at the highest level, experience turns into gold.</summary>
    public RewardItem AsEarned(int id, int num)
    {
        const int GoldForExperience = 800765;
        return IsAtTop && id == ItemIds.Experience
            ? new(ItemIds.Gold, (int)Math.Min((long)num * ConstantsData.GetIntValue(GoldForExperience), int.MaxValue)) : new(id, num);
    }

    /// <summary>A full level fills 93 % of the bar.</summary>
    public float GetExpSliderValue() => Geometry.Lerp(0, 0.93f, GetExpSliderFloat());

    /// <summary>The date of a day in the server's life, which counts from five in the morning.</summary>
    public string GetActivityDateString(int days)
    {
        var start = TimerSys.Instance.GetDateByUtcTime(m_openServerTime);
        var date = start.AddDays(start.Hour >= FirstHourOfDay ? days : days - 1);
        return LocalSys.Instance.IsKRM
            ? $"{date.Day}-{date.Month}-{date.Year}  "
            : $"{date.Year}{TextData.GetText(400558)}{date.Month}{TextData.GetText(400559)}{date.Day}{TextData.GetText(400561)}";
    }

    /// <summary>The weapon of a role that wears none.</summary>
    public EquipData GetDefaultEquipData() => new(TableLoader.Instance.Find<ResCharacterCreate>(Character)?.equipId ?? EquipSys.FirstWeapon);

    public bool CheckHasSign() => m_hasSign;

    public void SetSign(bool hasSign) => m_hasSign = hasSign;

    /// <summary>There is a questionnaire that the player has not opened yet.</summary>
    public bool wenjuanjieguo() => m_questInfo != null && !m_hasClickQuest;
}
