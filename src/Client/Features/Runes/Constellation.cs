/*
 * Describes one step of a constellation and works out whether the hero can take the next. The id
 * is split into type, grade and star, which find the table rows; rows, attributes and names are
 * kept after the first read. Reading m_conditions drives the rest: it weighs either the unlock
 * conditions or the upgrade cost, and so sets the state and the upgrade flag that the m_is
 * properties report. Those flags are only as fresh as the last such read.
 */
namespace Client;

/// <summary>A constellation at one grade and star. When it moves on, another record takes its place.</summary>
/// <param name="keyID">Type, grade and star, two digits each.</param>
[ScriptVisible]
public sealed class Constellation(int keyID)
{
    private const int LevelCondition = 1, ItemCondition = 3;

    /// <summary>
    /// Starts as Locked, the enum's 0. Weighing the conditions never sets Unlocked; that has to
    /// come from outside this class.
    /// </summary>
    public ConstellationState m_constellationState;
    public int m_wingLuck;

    /// <summary>When the luck lapses, by the server's clock; 0 without luck.</summary>
    public int m_wingLuckTimeStamp;

    /// <summary>
    /// Nullable so that a false answer is remembered too, not asked for again.
    /// </summary>
    private bool? _isPerfect;
    private bool _isUpGrade;
    private ResConstellation? _resConstellation;
    private ResConstellationUpgrade? _resConstellationUpgrade;
    private List<NormaleAttriStruct>? _attributes;
    private List<string>? _attributeNames;

    public Constellation(int type, int grade, int star)
        : this(XingZuoSys.GetWingKeyID(type, grade, star)) { }

    public enum ConstellationState
    {
        LowLevel = -1,
        Locked,
        UnlockEnable,
        Unlocked,
    }

    /// <summary>
    /// Key 30205 reads as type 3, grade 2, star 5. The cached rows and attributes don't follow a
    /// later change of the id.
    /// </summary>
    public int m_constellationID { get; set; } = keyID;

    public int m_type => m_constellationID / 10000;

    public int m_grade => m_constellationID % 10000 / 100;

    public int m_star => m_constellationID % 100;

    public bool m_isPerfect => _isPerfect ??= XingZuoSys.Instance.IsPerfectByWingID(m_constellationID);

    public bool m_isLowLevel => m_constellationState == ConstellationState.LowLevel;

    public bool m_isUnlockEnable => m_constellationState == ConstellationState.UnlockEnable;

    public bool m_isUnlocked => m_constellationState == ConstellationState.Unlocked;

    /// <summary>
    /// Also true for LowLevel and UnlockEnable, not just for the state Locked.
    /// </summary>
    public bool m_isLocked => !m_isUnlocked;

    public bool m_isRedPoint => m_isUnlockEnable || m_isUpGrade;

    /// <summary>
    /// The flag behind it is set only by WeighCost, so it is false until m_conditions has been read
    /// on an unlocked record.
    /// </summary>
    public bool m_isUpGrade => m_isUnlocked && _isUpGrade;

    public bool m_isNotUpGrade => !m_isUpGrade;

    public ResConstellation? m_resConstellation =>
        _resConstellation ??= TableLoader.Instance.Find<ResConstellation>(new ConstellationID { type = m_type, grade = m_grade });

    public ResConstellationUpgrade? m_resConstellationUpgrade => _resConstellationUpgrade ??=
        TableLoader.Instance.Find<ResConstellationUpgrade>(new ConstellationUpgradeID { type = m_type, grade = m_grade, star = m_star });

    /// <summary>
    /// Attributes with value 0 are left out; a missing row gives an empty list. The names below
    /// follow the same order, so both lists share their indexes.
    /// </summary>
    public List<NormaleAttriStruct> m_attributes => _attributes ??= m_resConstellationUpgrade?.attr.FindAll(attribute => attribute.value != 0) ?? [];

    public List<string> m_attributeNames => _attributeNames ??= m_attributes.ConvertAll(attribute => WrapSys.GetAttrNameByType(attribute.type));

    /// <summary>What the next step needs, as pairs of caption and progress. Reading it also settles the state and lights the dot.</summary>
    public List<string> m_conditions
    {
        get
        {
            var lines = m_isUnlocked ? WeighCost() : WeighConditions();
            // The state must be weighed first, as m_isRedPoint depends on it. The dot is only ever
            // switched on here; clearing it is up to others.
            XingZuoSys.Instance.isShowRedPoint |= m_isRedPoint;
            return lines;
        }
    }

    private static string Progress(int has, int needs) =>
        TextData.GetText(has >= needs ? EnumText.ET_CountEnough : EnumText.ET_CountShort, $"{has}", $"{needs}");

    private List<string> WeighCost()
    {
        if (m_isPerfect || m_resConstellationUpgrade is not { } step)
        {
            _isUpGrade = false;
            return [];
        }
        var owned = PackSys.Instance.GetSPItemCountByID(step.costItemID);
        _isUpGrade = owned >= step.costItemNum;
        // The empty caption keeps the list in pairs of caption and progress, as readers expect.
        return ["", Progress(owned, step.costItemNum)];
    }

    private List<string> WeighConditions()
    {
        List<string> lines = [];
        // Without a row the state stays as it was.
        if (m_resConstellation is not { } row)
        {
            return lines;
        }
        bool isLow = false, lacks = false;
        foreach (var condition in row.type)
        {
            if (condition.Id == LevelCondition)
            {
                isLow |= CAccMgr.Instance.Level < condition.Param1;
                lines.AddRange(condition.Text, Progress(CAccMgr.Instance.Level, condition.Param1));
            }
            else if (condition.Id == ItemCondition)
            {
                var owned = PackSys.Instance.GetSPItemCountByID(condition.Param1);
                lacks |= owned < condition.Param2;
                lines.AddRange((owned < condition.Param2 ? "[a91515]" : "[189304]") + condition.Text, Progress(owned, condition.Param2));
            }
        }
        // A level that is too low outweighs missing items: level 20 of 30 with 1 item of 5 gives
        // LowLevel, not Locked. Conditions with other ids are passed over, and a row without any
        // known condition gives UnlockEnable.
        m_constellationState = isLow ? ConstellationState.LowLevel : lacks ? ConstellationState.Locked : ConstellationState.UnlockEnable;
        return lines;
    }
}
