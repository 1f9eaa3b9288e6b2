namespace Client;

/// <summary>A series of wings as the player has it. A new grade or star makes a new one.</summary>
/// <param name="wingID">The series times 10000, the grade times 100, and the star; star 0 while it is not owned.</param>
[ScriptVisible]
public sealed class Wing(int wingID)
{
    private const int PercentText = 2619048;
    private const int LevelCondition = 1, ItemCondition = 3;

    /// <summary>What wings give: its name, its value, and whether that counts in tenths of a percent.</summary>
    internal static readonly (int Text, Func<ResWingUpgrade, int> Of, bool IsRate)[] Gifts =
    [
        (2619010, row => row.maxHP, false), (2619011, row => row.attack, false), (2619012, row => row.defense, false),
        (2619013, row => row.magicDefense, false),
        (2619014, row => row.crit, false), (2619015, row => row.hit, false), (2619016, row => row.dodge, false), (2619040, row => row.toughness, false),
        (2619041, row => row.strength, false), (2619042, row => row.critRate, true), (2619043, row => row.critdmg, true),
        (2619044, row => row.alldmgAddMul, true), (2619045, row => row.alldmgDefMul, true),
    ];

    public WingState m_wingState;
    public int m_wingLuck;

    /// <summary>When the server empties the luck; 0 for never.</summary>
    public int m_wingLuckTimeStamp;

    public List<WingSoul> m_wingSoulList = [];

    private bool? _isPerfect;
    private bool _isUpGrade;
    private ResWing? _resWing;
    private ResWingUpgrade? _resWingUpgrade;
    private List<string>? _attributes;

    public Wing(int type, int grade, int star) : this(WingSys.GetWingKeyID(type, grade, star)) { }

    public enum WingState
    {
        LowLevel = -1,
        Locked,
        UnlockEnable,
        Unlocked,
    }

    public int m_wingID { get; set; } = wingID;

    public int m_type => m_wingID / 10000;

    public int m_grade => m_wingID % 10000 / 100;

    public int m_star => m_wingID % 100;

    public bool m_isPerfect => _isPerfect ??= WingSys.Instance.IsPerfectByWingID(m_wingID);

    public bool m_isLowLevel => m_wingState == WingState.LowLevel;

    public bool m_isUnlockEnable => m_wingState == WingState.UnlockEnable;

    public bool m_isUnlocked => m_wingState == WingState.Unlocked;

    public bool m_isLocked => !m_isUnlocked;

    /// <summary>In any of its grades.</summary>
    public bool m_isWear => WingSys.Instance.curWearWingID / 10000 == m_type;

    public bool m_isCanWear => m_isUnlocked && !m_isWear;

    public bool m_isUpGrade => _isUpGrade && m_isUnlocked;

    public bool m_isNotUpGrade => !m_isUpGrade;

    public bool m_isRedPoint => m_isUnlockEnable || m_isUpGrade;

    public ResWing? m_resWing => _resWing ??= WingSys.Instance.GetResWingByKeyID(m_wingID);

    public ResWingUpgrade? m_resWingUpgrade => _resWingUpgrade ??= WingSys.Instance.GetResWingUpgradeByKeyID(m_wingID);

    /// <summary>Names and values in turn; the score comes first.</summary>
    public List<string> m_attributes => _attributes ??= m_resWingUpgrade is { } row
        ? [.. Line(Gifts[0].Text, row.score, false), .. Gifts.SelectMany(gift => Line(gift.Text, gift.Of(row), gift.IsRate))]
        : [];

    /// <summary>What the next step takes, and how far the player is, in turn. Reading it brings the state up to date.</summary>
    public List<string> m_conditions => m_isUnlocked ? CheckNextStar() : CheckUnlocking();

    internal static string[] Line(int text, int value, bool isRate) =>
        [TextData.GetText(text), isRate ? TextData.GetText(PercentText, (value / 10f).ToString("F1", CultureInfo.InvariantCulture)) : $"{value}"];

    private static string Progress(long has, int needs) =>
        TextData.GetText(has >= needs ? EnumText.ET_CountEnough : EnumText.ET_CountShort, $"{has}", $"{needs}");

    private List<string> CheckNextStar()
    {
        if (m_isPerfect || m_resWingUpgrade is not { } row)
        {
            _isUpGrade = false;
            return [];
        }
        var owned = PackSys.Instance.GetItemByID(row.costItemID).num;
        _isUpGrade = owned >= row.costItemNum;
        WingSys.Instance.isShowRedPoint |= _isUpGrade;
        return ["", Progress(owned, row.costItemNum)];
    }

    private List<string> CheckUnlocking()
    {
        if (m_resWing is not { } row)
        {
            return [];
        }
        List<string> lines = [];
        var (lacksLevel, lacksItem) = (false, false);
        foreach (var condition in row.type)
        {
            if (condition.Id == LevelCondition)
            {
                lacksLevel |= CAccMgr.Instance.Level < condition.Param1;
                lines.AddRange(condition.Text, Progress(CAccMgr.Instance.Level, condition.Param1));
            }
            else if (condition.Id == ItemCondition)
            {
                var owned = PackSys.Instance.GetItemByID(condition.Param1).num;
                lacksItem |= owned < condition.Param2;
                lines.AddRange((owned < condition.Param2 ? "[a91515]" : "[189304]") + condition.Text, Progress(owned, condition.Param2));
            }
        }
        m_wingState = lacksLevel ? WingState.LowLevel : lacksItem ? WingState.Locked : WingState.UnlockEnable;
        WingSys.Instance.isShowRedPoint |= m_isUnlockEnable;
        return lines;
    }
}
