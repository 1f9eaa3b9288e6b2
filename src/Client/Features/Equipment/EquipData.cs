namespace Client;

/// <summary>
/// One piece of equipment: what it is, which one it is on the server, where it is worn, how far it has grown, and what it is worth for
/// that. This file makes and changes pieces; the other reckons.
/// </summary>
/// <remarks>The case id is 0 for a worn piece, -1 for one of a plain stack, and otherwise names a piece with a state of its own.</remarks>
public sealed partial class EquipData
{
    /// <summary>Marks a piece of equipment among the items that chat links to.</summary>
    private const int ChatLinkSource = -999;

    private const int AttributeCodes = 13;

    private static int Identifier;

    private readonly EquipId _key = new();
    private ResItem? _row;
    private int m_preEquipID;
    private bool m_preIsPolish;

    public EquipData(int equipID, int caseID, int strengthLv, int awake)
        : this(equipID, caseID, strengthLv, awake, 0, 0) { }

    public EquipData(int equipID, int caseID, int strengthLv, int awake, int soulLv, int pos)
        : this(Identifier++, equipID, caseID)
    {
        m_strengthLv = strengthLv;
        m_awake = awake;
        m_soul_eater = soulLv;
        m_pos = pos;
        m_bIfPolished = GetEquipPolishedByGrade(equipID);
        Reckon();
    }

    /// <summary>Mind the order of the last two.</summary>
    public EquipData(int equipID, int caseID, int strengthLv, int pos, int awake)
        : this(equipID, caseID, strengthLv, awake, 0, pos) { }

    public EquipData(int equipID, int caseID, bool isNewGet)
        : this(Identifier++, equipID, caseID)
    {
        (m_bIfPolished, m_isNewGet) = (caseID != -1, isNewGet);
        m_isNeedAutoIdentify = GetEquipPolishedByGrade(equipID);
        Reckon();
    }

    public EquipData(int equipID)
        : this(Identifier++, equipID, 0)
    {
        m_isFromTaskAndCanPolish = m_bIfPolished = GetEquipPolishedByGrade(equipID);
        m_PolishAttr = m_bIfPolished ? new() : null;
        Reckon();
    }

    /// <param name="bReal">Has no effect.</param>
    public EquipData(int iEquId, int iCaseId, int identifier, bool bReal)
        : this(identifier, iEquId, iCaseId)
    {
        m_PolishAttr = null;
        Reckon();
    }

    /// <summary>A worn piece. Whoever makes it takes over its polish attributes.</summary>
    public EquipData(Equip e)
        : this(Identifier++, e.id, 0)
    {
        m_strengthLv = e.strength_level;
        m_awake = e.star;
        m_pos = e.pos;
        m_strength_fail_times = e.strength_fail_times;
        m_soul_eater = e.soul_eater?.level ?? 0;
        m_bIfPolished = GetEquipPolishedByGrade(e.id);
        Reckon();
    }

    public EquipData(UEquip e)
        : this(Identifier++, e.id, e.case_id)
    {
        m_strengthLv = e.strength_level;
        m_awake = e.star;
        m_strength_fail_times = e.strength_fail_times;
        m_bIfPolished = e.has_exattr;
        m_soul_eater = e.soul_eater?.level ?? 0;
        e.extraAttr.ForEach(attribute => SetPolishAttr(attribute.index, attribute.value));
        Reckon();
    }

    /// <summary>A copy with blocks of its own.</summary>
    public EquipData(EquipData ed)
        : this(ed.m_identifier, ed.m_equipID.equip_id, ed.m_equipID.case_id)
    {
        _row = ed.m_tableData;
        m_strengthLv = ed.m_strengthLv;
        m_soul_eater = ed.m_soul_eater;
        m_awake = ed.m_awake;
        m_exp = ed.m_exp;
        m_pos = ed.m_pos;
        m_remind = ed.m_remind;
        m_score = ed.m_score;
        m_strength_fail_times = ed.m_strength_fail_times;
        m_bIfPolished = ed.m_bIfPolished;
        m_isNewGet = ed.m_isNewGet;
        m_baseAttr = new(ed.m_baseAttr);
        m_strengthAttr = new(ed.m_strengthAttr);
        m_totalAttr = new(ed.m_totalAttr);
        m_awakeAttr = new(ed.m_awakeAttr);
        m_PolishAttr = new(ed.m_PolishAttr ??= new());
        SetTableScore();
    }

    private EquipData(int identifier, int equipID, int caseID)
    {
        m_identifier = identifier;
        (_key.equip_id, _key.case_id) = (equipID, caseID);
        _row = FindRow();
    }

    /// <summary>The level of strengthening, which keys its table.</summary>
    public int m_strengthLv { get; set; }

    /// <summary>The stars.</summary>
    public int m_awake { get; set; }

    public int m_exp { get; set; }

    public int m_score { get; set; }

    public int m_strength_fail_times { get; set; }

    /// <summary>How many souls it has devoured.</summary>
    public int m_soul_eater { get; set; }

    /// <summary>Tells pieces apart that the server does not.</summary>
    public int m_identifier { get; set; }

    /// <summary>Where it is worn, 1 to 10; 0 for nowhere.</summary>
    public int m_pos { get; set; }

    /// <summary>The player may be told that it is better than what he wears.</summary>
    public bool m_remind { get; set; }

    /// <summary>What the table says that it is worth.</summary>
    public int m_tableScore { get; set; }

    public EquipAttribute m_baseAttr { get; set; } = new();

    /// <summary>What strengthening adds.</summary>
    public EquipAttribute m_strengthAttr { get; set; } = new();

    public EquipAttribute m_totalAttr { get; set; } = new();

    /// <summary>What the next star would add.</summary>
    public EquipAttribute m_awakeAttr { get; private set; } = new();

    public EquipAttribute? m_PolishAttr { get; set; } = new();

    /// <summary>It is new and plain, and gets identified by itself.</summary>
    public bool m_isNeedAutoIdentify { get; set; }

    /// <summary>It has been identified: its polish attributes are its own.</summary>
    public bool m_bIfPolished { get; set; }

    public bool m_isNewGet { get; set; }

    public bool m_isFromTaskAndCanPolish { get; set; }

    public string m_text { get; private set; } = "";

    /// <summary>The server's key: the item and the case.</summary>
    public EquipId m_equipID
    {
        get
        {
            if (_row != null)
            {
                _key.equip_id = _row.ID;
            }
            return _key;
        }
    }

    /// <summary>The item's row; none for an empty slot.</summary>
    public ResItem? m_tableData => _row ??= FindRow();

    /// <summary>The level of strengthening as players see it.</summary>
    public int m_realStrengthLv => TableLoader.Instance.Find<EquipUpgrade>(m_strengthLv)?.equip_level ?? 0;

    /// <summary>Equipment of the lowest grade is identified from the start.</summary>
    public bool GetEquipPolishedByGrade(int equipID)
    {
        if (!m_preIsPolish || m_preEquipID != equipID)
        {
            m_preIsPolish = TableLoader.Instance.Find<EquipXilian>(equipID) is { grade: 0 };
            m_preEquipID = m_preIsPolish ? equipID : 0;
        }
        return m_preIsPolish;
    }

    public void Init()
    {
        Clear();
        m_baseAttr = new();
        m_strengthAttr = new();
        m_totalAttr = new();
        m_awakeAttr = new();
        Reckon();
    }

    /// <summary>Makes it an empty slot. What polishing gave stays.</summary>
    public void Reset()
    {
        Clear();
        m_exp = 0;
        m_score = 0;
        m_soul_eater = 0;
        m_tableScore = 0;
        m_baseAttr.Reset();
        m_strengthAttr.Reset();
        m_totalAttr.Reset();
        m_awakeAttr.Reset();
    }

    public void SetEquipID(int equipID)
    {
        _key.equip_id = equipID;
        _row = FindRow();
        Reckon();
    }

    public void SetAwakeStage(int star)
    {
        m_awake = star;
        CalcScore();
        CalcAttr(0, -1);
    }

    public void SetStrengthLv(int lv)
    {
        m_strengthLv = lv;
        CalcScore();
        CalcAttr(0, -1);
    }

    public void ResetPolishAttr() => m_PolishAttr?.Reset();

    /// <param name="index">The kind of polish attribute, a row of its table.</param>
    public void SetPolishAttr(int index, int iValue)
    {
        if (TableLoader.Instance.Find<ResEquipxilianshuxing>(index) is { } row)
        {
            m_PolishAttr ??= new();
            m_PolishAttr[row.attribute] = iValue;
        }
    }

    /// <summary>The polish values above 0, by their codes.</summary>
    public TarvoDictionary<int, int> GetPolishAttrsDic()
    {
        TarvoDictionary<int, int> values = new();
        for (var code = 1; code <= AttributeCodes && m_PolishAttr != null; code++)
        {
            if (m_PolishAttr[code] > 0)
            {
                values.Add(code, m_PolishAttr[code]);
            }
        }
        return values;
    }

    /// <summary>The piece as chat links carry it.</summary>
    public BagItem ToBagItem() => new() { id = m_equipID.equip_id, num = m_strengthLv, gettime = m_awake, source = ChatLinkSource };

    /// <summary>Identified pieces are the same when the server says so, others only when they are one object.</summary>
    public override bool Equals(object? obj) => obj is EquipData other && (!other.m_bIfPolished ? ReferenceEquals(this, other)
        : m_bIfPolished && m_equipID.equip_id == other.m_equipID.equip_id && m_equipID.case_id == other.m_equipID.case_id);

    public override int GetHashCode() => _key.equip_id;

    private ResItem? FindRow() => _key.equip_id == 0 ? null : TableLoader.Instance.Find<ResItem>(_key.equip_id);

    private void Clear()
    {
        _row = null;
        (_key.equip_id, _key.case_id) = (0, 0);
        m_identifier = 0;
        m_strengthLv = 0;
        m_awake = 0;
        m_pos = 0;
        m_remind = false;
    }

    private void Reckon()
    {
        CalcAttr(0, -1);
        CalcScore();
        SetTableScore();
    }
}
