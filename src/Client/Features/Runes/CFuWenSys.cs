namespace Client;

/// <summary>Runes and gems: what is set into equipment.</summary>
[Pending]
public sealed class CFuWenSys
{
    public static int GetEquipGemTotalScore() => 0;

    public static void CheckAndAddSelfFuWenDragBuffFx(Node? stage, bool hide) { }

    /// <summary>The colour of a kind of gem; 30 more is that of its light.</summary>
    public static Color GetColorByType(int colorType) => Color.White;

    public static void OnFuWenInfoReqCallBack(SCPackage answer) { }

    /// <summary>The slot that is chosen in the window of the gems.</summary>
    public static EquipPos m_select_pos { get; set; }

    /// <summary>How many gems of at least a level are worn.</summary>
    public static int CheckLevelAchieveNum(int level) => 0;

    public static int GetFuWenLimitLevel() => 0;

    /// <summary>The holes of a slot by their numbers; the hero's own without a map.</summary>
    public static Dictionary<int, CHoleData> GetHoleDataByPos(EquipPos pos, Dictionary<EquipPos, Dictionary<int, CHoleData>>? holeMap) =>
        holeMap?.GetValueOrDefault(pos) ?? [];

    public static bool CheckHoleOpenByPosAndType(EquipPos pos, int type) => false;

    public static bool CheckFuwenRedPoint(EquipPos pos) => false;

    public static void GetBagItems(List<WeaponBagItem> list) { }

    public static void SetIsNewBagDicByID(CFuWenBagID bagId, bool isNew) { }

    public static void SendFuWenEquipOneReq(EquipPos pos, int attrType, CFuWenData gem, Action? cb) => BaseUI.ShowNotOpenYet();

    public static void SendFuWenUnEquipOne(EquipPos pos, int attrType, Action? cb) => BaseUI.ShowNotOpenYet();

    public readonly record struct CFuWenBagID(int m_id, int m_caseID);

    public sealed class CHoleData
    {
        public bool m_open;
        public int m_openLevel;
        public CFuWenData? m_data;
    }

    public static string GetFuWenTypeText(int type) => type is >= 1 and <= 4 ? TextData.GetText(185014 + type) : "";

    /// <summary>What a gem gives in a slot, a line an attribute.</summary>
    public static string GetBaseAttrText(CFuWenData gem, EquipPos pos, EquipData? piece, int nextLevel, bool isNeedShowAdd) => "";

    public sealed class CFuWenData
    {
        public CFuWenBase? m_baseData;
        public ResItem? m_itemInfo;
        public EquipPos m_pos;

        public CFuWenData(int id, int level, int exp, int caseID, EquipPos pos)
        {
            (m_itemInfo, m_pos) = (TableLoader.Instance.Find<ResItem>(id), pos);
            m_baseData = m_itemInfo is { type: not (int)ITEM_TYPE.TYPE_FuWenFragment } row ? new() { m_attrType = row.set, m_level = level, m_itemInfo = row } : null;
        }

        public int CalculateBaseScoreByPos(EquipPos pos, EquipData? piece) => 0;
    }

    public sealed class CFuWenBase
    {
        public int m_level;
        public int m_attrType;
        public ResItem? m_itemInfo;
        public List<ResFuWenShuXing> m_attList = [];
    }
}
