namespace Client;

/// <summary>The hero's wings: which series he has, which he wears, and how they rise star by star. A key names series, grade and star.</summary>
[RegisterSystem(typeof(WingSys), isInitNeed: false)]
public sealed partial class WingSys : TCoreSystem<WingSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>The bone that wings hang on.</summary>
    public const string WING_NODE = "Bip001 Spine1";

    private const string Dot = "wing";

    /// <summary>What <see cref="Event.WingStateChange"/> tells.</summary>
    private const int Unlocked = 1, Worn = 2, TakenOff = 3, Checked = 4;

    /// <summary>A series can be unlocked or raised.</summary>
    public bool isShowRedPoint;

    public int MaxGrade;
    public int CONSTANT_WING_MAX_GRADE, CONSTANT_WING_MAX_STAR;
    public readonly List<int> m_wingType_list = [];

    /// <summary>Missing materials are bought.</summary>
    public bool isZidongBuqi;

    /// <summary>The window goes on trying by itself.</summary>
    public bool isContinueEnhance;

    private readonly OrderedDictionary<int, Wing> m_wing_dic = [];
    private int _JihuoGreaterWingID;
    private bool isLogin;

    /// <summary>0 for none.</summary>
    public int curWearWingID { get; set; }

    /// <summary>Better wings that were reached and are not worn yet.</summary>
    public int JihuoGreaterWingID
    {
        get => _JihuoGreaterWingID;
        set
        {
            _JihuoGreaterWingID = value;
            RefreshRedPoint();
        }
    }

    private LuckReminder Luck => field ??= new(
        TarvoWindowEnum.chibang_ui_window, 970008, m_wingType_list,
        type => GetWingByType(type) is { m_resWingUpgrade: { } row } wing ? (wing.m_wingLuck, row.maxLuck, wing.m_wingLuckTimeStamp) : default,
        static _ => TextData.GetText(2619057));

    public static int GetWingKeyID(int type, int m_grade, int star) => (type * 10000) + (m_grade * 100) + star;

    public void Init()
    {
        SHOW_WING_NUM = ConstantsData.GetIntValue(970001);
        (CONSTANT_WING_MAX_GRADE, CONSTANT_WING_MAX_STAR) = (ConstantsData.GetIntValue(970003), ConstantsData.GetIntValue(970004));
        var events = EventSys.Instance;
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckRedPoint);
        events.AddHandler(Event.EnterMainCityAfterLogin, OnEnterMainCity);
        events.AddHandler(Event.BagChange, ChangeWingState);
        events.AddHandler(Event.PlayerLevelUp, CheckAnew);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO, HandleOtherPlayerChangeWing);
        events.AddHandler(Event.ActorInSight, OnActorInSight);
        events.AddHandler(Event.ActorOutSight, OnActorOutSight);
        events.AddHandler(Event.ChangeOtherPlayerWing, () => ChangeWing(-1, 0));
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WING_LUCKLY_ZERO_PUSH, HandleTimeOut);
    }

    public void Update()
    {
        if (isLogin)
        {
            Luck.Update();
        }
    }

    public void Reset()
    {
        showAllWing.Clear();
        isLogin = false;
        ForgetOwn();
    }

    /// <summary>Also after a lost connection, when others stay in sight and the town is not entered anew.</summary>
    public void InitData(SCPackage? msg)
    {
        InitWingDic();
        if (msg?.body?.haveWingInfo is not { } info)
        {
            return;
        }
        curWearWingID = info.ware_id;
        foreach (var wing in info.wing_list)
        {
            MaxGrade = Math.Max(MaxGrade, wing.grade_level);
            m_wing_dic[wing.wing_id] = new(wing.wing_id, wing.grade_level, wing.star_level)
            {
                m_wingState = Wing.WingState.Unlocked,
                m_wingLuck = wing.luckly_num,
                m_wingLuckTimeStamp = wing.time_out,
            };
        }
        WingSoulSys.Instance.InitWingSoulData(info.wing_list, info.wing_soul_skill);
        DemountUpdateGreatedWing();
        ChangeWing(1, curWearWingID);
        if (isLogin)
        {
            ChangeWingState();
        }
    }

    public void InitWingDic()
    {
        ForgetOwn();
        foreach (var row in TableLoader.Instance.All<ResWing>())
        {
            if (m_wing_dic.TryAdd(row.ID.type, new(row.ID.type, row.ID.grade, 0)))
            {
                m_wingType_list.Add(row.ID.type);
            }
        }
        Luck.Reset();
    }

    public List<int> GetWingSeriesList() => m_wingType_list;

    public Wing? GetWingByType(int type) => m_wing_dic.GetValueOrDefault(type);

    public ResWing? GetResWingByKeyID(int keyID) => TableLoader.Instance.Find<ResWing>(new WingID(keyID / 10000, keyID % 10000 / 100));

    public ResWingUpgrade? GetResWingUpgradeByKeyID(int keyID) =>
        TableLoader.Instance.Find<ResWingUpgrade>(new WingUpgradeID { type = keyID / 10000, grade = keyID % 10000 / 100, star = keyID % 100 });

    /// <summary>0 after the last.</summary>
    public int GetNextWingIDByCurWingID(int wingID) =>
        wingID % 100 < CONSTANT_WING_MAX_STAR ? wingID + 1 : IsPerfectByWingID(wingID) ? 0 : (wingID / 100 * 100) + 101;

    /// <summary>The top grade is perfect from its first star.</summary>
    public bool IsPerfectByWingID(int wingID) => wingID / 100 % 100 >= CONSTANT_WING_MAX_GRADE;

    public string GetWingNameByWingID(int wingID, bool isHaveGrade) =>
        GetResWingByKeyID(wingID) is { } row
            ? WindowRoot.GetCardColorByQuality(row.Quality) + row.Name + (isHaveGrade ? "  " + GradeText(row.ID.grade) : "") : "";

    public List<string> GetAttributes(int keyID) => new Wing(keyID).m_attributes;

    /// <summary>What all series give together: names and values in turn.</summary>
    public List<string> GetAllJichuAttributes() =>
    [
        .. from gift in Wing.Gifts
           let sum = m_wing_dic.Values.Sum(wing => wing.m_resWingUpgrade is { } row ? gift.Of(row) : 0)
           where sum >= 1
           from text in Wing.Line(gift.Text, sum, gift.IsRate)
           select text,
    ];

    public int GetWingCombatValue() => m_wing_dic.Values.Sum(wing => wing.m_resWingUpgrade?.score ?? 0);

    public int GetGradeWingNumByGrade(int m_grade) => m_wing_dic.Values.Count(wing => wing.m_grade >= m_grade);

    public int GetQualityWingNumByQuality(int quality) =>
        m_wing_dic.Values.Count(wing => wing.m_star != 0 && GetResWingByKeyID(GetWingKeyID(wing.m_type, 1, 0))?.Quality >= quality);

    /// <summary>The place of the series on which the windows open.</summary>
    public int GetEnterUISelectIndex()
    {
        var series = m_wing_dic.Values.FirstOrDefault(wing => wing.m_isUnlockEnable)?.m_type
            ?? (curWearWingID != 0 ? curWearWingID / 10000 : m_wing_dic.Values.Where(wing => wing.m_isCanWear).Max(wing => (int?)wing.m_type) ?? -1);
        return Math.Max(0, m_wingType_list.IndexOf(series));
    }

    /// <summary>Unlocks a series.</summary>
    public void JihuoWing(int type) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GET_NEW_WING_ID, new() { getNewWingId = new() { wing_id = type } }, _ =>
    {
        var wing = m_wing_dic[type] = new(type, 1, 1) { m_wingState = Wing.WingState.Unlocked };
        Reach(wing);
        DemountUpdateGreatedWing();
        ChangeWingState();
        BaseUI.OpenWindow(TarvoWindowEnum.wingshow_ui_window, 0, wing.m_wingID);
        EventSys.Instance.AddEvent(Event.WingStateChange, Unlocked);
        if (wing.m_resWing is { } row)
        {
            DataEyeSys.Instance.SendCustomEvent("激活" + row.Name);
            DataEyeSys.Instance.SendTarvoEventData("翅膀", "激活" + row.Name);
        }
        WingSoulSys.Instance.RefreshRedPoint();
    });

    /// <summary>Wears a series with the look of one of its grades.</summary>
    public void WearWing(int type, int m_grade) => SendWear(type, m_grade, () =>
    {
        curWearWingID = GetWingKeyID(type, m_grade, GetWingByType(type)?.m_star ?? 0);
        ChangeWing(1, curWearWingID);
        if (curWearWingID / 100 == JihuoGreaterWingID / 100)
        {
            JihuoGreaterWingID = 0;
        }
        EventSys.Instance.AddEvent(Event.WingStateChange, Worn);
    });

    public void DemountWing() => SendWear(0, 0, () =>
    {
        curWearWingID = 0;
        DemountUpdateGreatedWing();
        ChangeWing(1, 0);
        EventSys.Instance.AddEvent(Event.WingStateChange, TakenOff);
    });

    /// <summary>One try for the next star.</summary>
    public void StrengthenWing(int typeID) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_WING_STAR_UP,
            new() { wingStarUp = new() { wing_id = typeID, auto_complete = isZidongBuqi } }, OnStarUp);

    /// <summary>The luck of a series has run out.</summary>
    public void HandleTimeOut(SCPackage msg)
    {
        if (msg.body?.wingLucklyZeroPush is { } push && GetWingByType(push.wing_id) is { } wing)
        {
            (wing.m_wingLuck, wing.m_wingLuckTimeStamp) = (0, 0);
            EventSys.Instance.AddEvent(Event.WingLuckTimeOut, push.wing_id);
        }
    }

    public bool CheckRedPoint() => isShowRedPoint || JihuoGreaterWingID != 0;

    public void RefreshRedPoint()
    {
        WingSoulSys.Instance?.RefreshRedPoint();
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);
    }

    public void ChangeWingState()
    {
        isShowRedPoint = false;
        foreach (var wing in m_wing_dic.Values)
        {
            _ = wing.m_conditions;
        }
        RefreshRedPoint();
    }

    /// <summary>While no wings are worn, the best ones ask to be.</summary>
    public void DemountUpdateGreatedWing()
    {
        if (curWearWingID == 0)
        {
            JihuoGreaterWingID = m_wing_dic.Values.Where(wing => wing.m_resWingUpgrade?.score > 0).MaxBy(wing => wing.m_resWingUpgrade!.score)?.m_wingID ?? 0;
        }
    }

    internal static string GradeText(int grade) => TextData.GetText(2619022, TextData.GetText(1124 + grade));

    private static void SendWear(int type, int grade, Action done) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_WEAR_WING_ID, new() { wareWingId = new() { ware_id = type, ware_grade = grade } }, _ => done());

    private void ForgetOwn()
    {
        m_wingType_list.Clear();
        m_wing_dic.Clear();
        curWearWingID = 0;
        MaxGrade = 0;
        isShowRedPoint = false;
        isZidongBuqi = false;
        isContinueEnhance = false;
        JihuoGreaterWingID = 0;
    }

    private void Reach(Wing wing)
    {
        if (wing.m_grade > MaxGrade)
        {
            (MaxGrade, JihuoGreaterWingID) = (wing.m_grade, wing.m_wingID);
        }
    }

    private void OnStarUp(SCPackage msg)
    {
        if (msg.body?.wingStarUpRsp is not { } answer || GetWingByType(answer.wing_id) is not { } wing)
        {
            return;
        }
        var result = answer.success ? 1 : (answer.luckly_num - wing.m_wingLuck) * 10;
        if (answer.success)
        {
            wing = m_wing_dic[answer.wing_id] = new(answer.wing_id, answer.grade_level, answer.star_level) { m_wingState = wing.m_wingState };
            Reach(wing);
        }
        (wing.m_wingLuck, wing.m_wingLuckTimeStamp) = (answer.luckly_num, answer.time_out);
        Luck.Look(answer.wing_id);
        ChangeWingState();
        EventSys.Instance.AddEventNow(Event.WingStrengthenEvent, answer.wing_id, result);
    }

    private void OnEnterMainCity()
    {
        isLogin = true;
        CheckAnew();
    }

    private void CheckAnew()
    {
        ChangeWingState();
        EventSys.Instance.AddEvent(Event.WingStateChange, Checked);
    }
}
