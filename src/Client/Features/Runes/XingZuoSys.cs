/*
 * Keeps one record for each type of constellation, sends the requests to light or raise it, and
 * derives counts, score and the red point from the records. InitData rebuilds them from the tables
 * and then lays the player's progress over them. JihuoWing and StrengthenWing only send; the
 * records change with the answer, after which ChangeWingState works out the red point again. A new
 * grade or star puts a new record in the dictionary, so a reference held from before goes stale.
 */
namespace Client;

/// <summary>The constellations: each is lit once, then raised star by star against a chance. Misses leave luck, which lapses.</summary>
[RegisterSystem(typeof(XingZuoSys), isInitNeed: false)]
public sealed class XingZuoSys : TCoreSystem<XingZuoSys>, IInitializeable, IResetable, IUpdateable
{
    private const string Dot = "vostrel";
    /// <summary>
    /// Sent along with XingzuoStateChange: the first after lighting a constellation, the second
    /// after login or a new hero level.
    /// </summary>
    private const int Activated = 1, Reviewed = 4;

    public bool isShowRedPoint;

    /// <summary>The options of the window: buy what is missing, and go on by itself.</summary>
    public bool isZidongBuqi, isContinueEnhance;

    private readonly List<int> m_xingZuoTypeList = [];
    private readonly Dictionary<int, Constellation> m_xingZuoDic = [];
    private readonly PaidRequests _requests = new();
    private bool isLogin;

    public int CONSTANT_WING_MAX_GRADE { get; private set; }

    public int CONSTANT_WING_MAX_STAR { get; private set; }

    public int MaxGrade { get; private set; }

    /// <summary>The key that last raised the highest grade.</summary>
    public int JihuoGreaterWingID
    {
        get;
        // Each assignment refreshes the red point, even one that leaves the value as it was.
        set
        {
            field = value;
            RefreshRedPoint();
        }
    }

    /// <summary>
    /// Made on first use, since a field initializer could not refer to the instance. It holds the
    /// type list itself, so that list has to be cleared and refilled, never replaced. A type
    /// without a record or upgrade row yields zeros.
    /// </summary>
    private LuckReminder Luck => field ??= new(
        TarvoWindowEnum.XingZuo_ui_window, 1331408, m_xingZuoTypeList,
        type => GetWingByType(type) is { m_resConstellationUpgrade: { } step } record ? (record.m_wingLuck, step.maxLuck, record.m_wingLuckTimeStamp) : default,
        static type => TextData.GetText(6251026, TableLoader.Instance.Find<ResConstellation>(new ConstellationID { type = type, grade = 1 })?.Name ?? ""));

    /// <summary>
    /// Type 3, grade 2 and star 5 give 30205, so grade and star have to stay below 100.
    /// GetNextWingIDByCurWingID relies on this layout: with a top star of 10, 30210 becomes 30301,
    /// the first star of grade 3.
    /// </summary>
    public static int GetWingKeyID(int type, int grade, int star) => (type * 10000) + (grade * 100) + star;

    public void Init()
    {
        (CONSTANT_WING_MAX_GRADE, CONSTANT_WING_MAX_STAR) = (ConstantsData.GetIntValue(1331402), ConstantsData.GetIntValue(1331404));
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckRedPoint);
        EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, () =>
        {
            isLogin = true;
            Review();
        });
        EventSys.Instance.AddHandler(Event.BagChange, ChangeWingState);
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, Review);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MERIDIAN_LUCKLY_PUSH, HandleTimeOut);
    }

    public void Reset()
    {
        m_xingZuoTypeList.Clear();
        m_xingZuoDic.Clear();
        _requests.Clear();
        isShowRedPoint = isLogin = isZidongBuqi = isContinueEnhance = false;
        MaxGrade = 0;
        // Refreshes the red point through its setter, so isShowRedPoint has to be cleared before
        // it.
        JihuoGreaterWingID = 0;
        Luck.Reset();
    }

    public void Update()
    {
        if (isLogin)
        {
            Luck.Update();
        }
    }

    /// <summary>
    /// A missing answer or list leaves all constellations as the tables start them.
    /// </summary>
    public void InitData(SCPackage? answer)
    {
        InitXingzuoDic();
        foreach (var info in answer?.body?.meridianList?.list ?? [])
        {
            MaxGrade = Math.Max(MaxGrade, info.grade);
            var record = Lit(info.type, info.grade, info.star);
            (record.m_wingLuck, record.m_wingLuckTimeStamp) = (info.luckly_value, info.timeout);
        }
    }

    public void InitXingzuoDic()
    {
        // Clears isLogin too, so the login event has to come after the data; otherwise Update
        // would no longer drive the luck reminder.
        Reset();
        // Only the first row of each type is used. Star 0 marks a constellation that is not lit
        // yet.
        foreach (var row in TableLoader.Instance.All<ResConstellation>().DistinctBy(row => row.ID.type))
        {
            m_xingZuoDic[row.ID.type] = new(row.ID.type, row.ID.grade, 0);
            m_xingZuoTypeList.Add(row.ID.type);
        }
    }

    public List<int> GetWingSeriesList() => m_xingZuoTypeList;

    public Constellation? GetWingByType(int type) => m_xingZuoDic.GetValueOrDefault(type);

    /// <summary>
    /// The record is built just to look up its table row and never enters the dictionary.
    /// </summary>
    public ResConstellation? GetResWingByKeyID(int keyID) => new Constellation(keyID).m_resConstellation;

    public ResConstellationUpgrade? GetResWingUpgradeByKeyID(int keyID) => new Constellation(keyID).m_resConstellationUpgrade;

    public string GetWingNameByWingID(int wingID, bool isHaveGrade) => GetResWingUpgradeByKeyID(wingID)?.starName ?? "";

    /// <summary>0 after the last.</summary>
    public int GetNextWingIDByCurWingID(int wingID) =>
        wingID % 100 < CONSTANT_WING_MAX_STAR ? wingID + 1 : wingID / 100 % 100 < CONSTANT_WING_MAX_GRADE ? (wingID / 100 * 100) + 101 : 0;

    /// <summary>
    /// Splits the key as GetWingKeyID packs it: 30205 gives grade 2 and star 5. Both have to be at
    /// their maximum.
    /// </summary>
    public bool IsPerfectByWingID(int wingID) => wingID / 100 % 100 >= CONSTANT_WING_MAX_GRADE && wingID % 100 >= CONSTANT_WING_MAX_STAR;

    /// <summary>
    /// FindIndex gives -1 when none can be unlocked, which Max turns into the first entry.
    /// </summary>
    public int GetEnterUISelectIndex() => Math.Max(m_xingZuoTypeList.FindIndex(type => m_xingZuoDic[type].m_isUnlockEnable), 0);

    public List<NormaleAttriStruct> GetAttributes(int keyID) => new Constellation(keyID).m_attributes;

    public List<string> GetAttributeNames(int keyID) => new Constellation(keyID).m_attributeNames;

    public int GetGradeWingNumByGrade(int grade) => m_xingZuoDic.Values.Count(record => record.m_grade >= grade);

    /// <summary>
    /// Star 0 leaves out what is not lit. The quality comes from the row for grade 1 and star 0,
    /// whatever grade the record has reached.
    /// </summary>
    public int GetQualityWingNumByQuality(int quality) =>
        m_xingZuoDic.Values.Count(record => record.m_star != 0 && GetResWingByKeyID(GetWingKeyID(record.m_type, 1, 0))?.Quality >= quality);

    public int GetWingCombatValue() => m_xingZuoDic.Values.Sum(record => record.m_resConstellationUpgrade?.score ?? 0);

    public bool CheckRedPoint() => isShowRedPoint;

    public void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    public void ChangeWingState()
    {
        isShowRedPoint = false;
        foreach (var record in m_xingZuoDic.Values)
        {
            // Read for what the getter does, its value being dropped. The flag is cleared before
            // the loop and published after it, so the order has to stay.
            _ = record.m_conditions;
        }
        RefreshRedPoint();
    }

    public void JihuoWing(int type) => _requests.Send(CS_CMD.CS_LOGIC_CMD_MERIDIAN_ACTIVE, new() { meridianActive = new() { type = type } }, _ =>
    {
        var record = Lit(type, 1, 1);
        // Applies to the first constellation lit. Later ones also begin at grade 1, which is no
        // new highest grade.
        if (MaxGrade == 0)
        {
            (MaxGrade, JihuoGreaterWingID) = (1, record.m_constellationID);
        }
        ChangeWingState();
        BaseUI.OpenWindow(TarvoWindowEnum.starshow_ui_window, 0, type);
        EventSys.Instance.AddEvent(Event.XingzuoStateChange, Activated);
    });

    public void StrengthenWing(int typeID) =>
        _requests.Send(CS_CMD.CS_LOGIC_CMD_MERIDIAN_ASCEND_STAR, new() { meridianAscendStarReq = new() { type = typeID, complete = isZidongBuqi } },
            OnAscended);

    public void HandleTimeOut(SCPackage push)
    {
        if (push.body?.wingLucklyZeroPush is { wing_id: var type } && GetWingByType(type) is { } record)
        {
            record.m_wingLuck = record.m_wingLuckTimeStamp = 0;
            EventSys.Instance.AddEvent(Event.XingzuoLuckTimeOut, type);
        }
    }

    /// <summary>
    /// Replaces the whole record, so luck has to be written afterwards, as InitData does.
    /// </summary>
    private Constellation Lit(int type, int grade, int star) =>
        m_xingZuoDic[type] = new(type, grade, star) { m_constellationState = Constellation.ConstellationState.Unlocked };

    private void Review()
    {
        ChangeWingState();
        EventSys.Instance.AddEvent(Event.XingzuoStateChange, Reviewed);
    }

    private void OnAscended(SCPackage answer)
    {
        if (answer.body?.meridianAscendStarRsp is not { } result || GetWingByType(result.type) is not { } record)
        {
            return;
        }
        // Has to be worked out before the record's luck is overwritten below. A success gives 1; a
        // miss that raises luck from 30 to 45 gives 150. Misses are multiples of ten and so can't
        // be mistaken for a success.
        var code = result.success ? 1 : (result.luckly_value - record.m_wingLuck) * 10;
        if (result.success)
        {
            // The new grade and star need a new record, and the old state is carried over to it.
            record = m_xingZuoDic[result.type] = new(result.type, result.grade, result.star) { m_constellationState = record.m_constellationState };
            if (result.grade > MaxGrade)
            {
                (MaxGrade, JihuoGreaterWingID) = (result.grade, record.m_constellationID);
            }
        }
        (record.m_wingLuck, record.m_wingLuckTimeStamp) = (result.luckly_value, result.timeout);
        Luck.Look(result.type);
        ChangeWingState();
        // Comes last, so listeners find the record, its luck and the red point up to date.
        EventSys.Instance.AddEventNow(Event.XingzuoStrengthenEvent, result.type, code);
    }
}
