/*
 * Holds the records behind gems: the bag key, a gem with its table lines, a hole of a slot, a bag
 * entry and a planned inlay. A CFuWenData looks up its item row by id and builds a CFuWenBase from
 * it, which in turn loads the attribute lines. Holes and bag entries rebuild the gem they are
 * given with their own position, and that position decides which conditional lines count towards
 * its score.
 */
namespace Client;

public sealed partial class CFuWenSys
{
    /// <summary>The key of the gem bag. Gems that stack have case 0.</summary>
    public readonly record struct CFuWenBagID(int id, int caseID)
    {
        /// <summary>
        /// Equal keys get equal hashes, which is all a dictionary needs. Different keys may
        /// collide, as id 5 with case 1000 and id 6 with case 0 both give 6000; equality still
        /// compares both fields.
        /// </summary>
        public override int GetHashCode() => caseID + (id * 1000);
    }

    /// <summary>What a gem is.</summary>
    [ScriptVisible]
    public sealed class CFuWenBase
    {
        private const int MostLines = 5;

        /// <summary>
        /// Suit and quality are taken from the first line found, and stay 0 if the id has no lines.
        /// </summary>
        public int m_ID, m_attrType, m_suitID, m_level, m_exp, m_caseID, m_quality;
        public List<ResFuWenShuXing> m_attList;

        public CFuWenBase(int id, int attrType, int level, int exp, int caseID)
        {
            m_ID = id;
            m_attrType = attrType;
            m_level = level;
            m_exp = exp;
            m_caseID = caseID;
            m_attList = LinesOf(id);
            (m_suitID, m_quality) = m_attList is [var first, ..] ? (first.suitid, first.quality) : default;
        }

        /// <summary>
        /// Tries line numbers 1 to 5 and skips missing ones, keeping their order.
        /// CheckBaseAttrActivatedList relies on that order, and GetEquipGemScoreByPos on which line
        /// comes first.
        /// </summary>
        internal static List<ResFuWenShuXing> LinesOf(int id) =>
            [.. Enumerable.Range(1, MostLines).Select(line => GetResFuWenShuXing(id, line)).OfType<ResFuWenShuXing>()];
    }

    /// <summary>One gem in a hole or in the bag. Splinters have no base.</summary>
    [ScriptVisible]
    public sealed class CFuWenData
    {
        /// <summary>
        /// Null for splinters and also for an id without an item row, so readers must check it.
        /// </summary>
        public CFuWenBase? m_baseData;
        public ResItem? m_itemInfo;
        public EquipPos m_pos;

        public CFuWenData(int id, int level, int exp, int caseID, EquipPos pos)
        {
            (m_itemInfo, m_pos) = (TableLoader.Instance.Find<ResItem>(id), pos);
            m_baseData = m_itemInfo is { type: not (int)ITEM_TYPE.TYPE_FuWenFragment } row ? new(id, row.set, level, exp, caseID) : null;
        }

        /// <summary>
        /// Rebuilds from the tables by id instead of sharing the base; without a base, level,
        /// experience and case become 0.
        /// </summary>
        public CFuWenData(CFuWenData other, EquipPos pos)
            : this(other.m_itemInfo?.ID ?? 0, other.m_baseData?.m_level ?? 0, other.m_baseData?.m_exp ?? 0, other.m_baseData?.m_caseID ?? 0, pos) { }

        /// <summary>The level of its kind, which composing raises.</summary>
        public int GemLevel => m_itemInfo?.gemlevel ?? 0;

        /// <summary>The id of what it is composed into.</summary>
        public int NextId => (m_itemInfo?.ID ?? 0) + GemRecipes.LevelStep;

        /// <summary>The score of the lines that count in this piece.</summary>
        public int CalculateBaseScoreByPos(EquipPos pos, EquipData? piece) =>
            m_baseData?.m_attList.Where(line => CheckBaseAttrIsActivated(pos, piece, line.conditiontype, line.conditionvalue)).Sum(line => line.score) ?? 0;

        /// <summary>
        /// Measures against the hero's own piece in the gem's slot, whereas CalculateBaseScoreOther
        /// takes the piece from its caller.
        /// </summary>
        public int CalculateBaseScore() => CalculateBaseScoreByPos(m_pos, PieceIn(m_pos));

        public int CalculateBaseScoreOther(EquipData? piece) => CalculateBaseScoreByPos(m_pos, piece);
    }

    /// <summary>A hole of a slot. Its index is the type of gem that fits.</summary>
    public sealed class CHoleData
    {
        public CFuWenData? m_data;
        public int m_holeIndex, m_openLevel, m_openVip;
        /// <summary>
        /// A stored result, not a live one; it changes only when set again, as UpdateOpenStatus
        /// does.
        /// </summary>
        public bool m_open;
        public EquipPos m_pos;

        public CHoleData() { }

        /// <summary>The last two are those of another player; 0 for the hero's own.</summary>
        public CHoleData(int index, int id, int level, int exp, int caseID, EquipPos pos, int otherLevel = 0, int otherVipLevel = 0)
        {
            (m_holeIndex, m_pos, m_data) = (index, pos, id != 0 ? new(id, level, exp, caseID, pos) : null);
            (m_openLevel, m_openVip) = RowOf(pos, index) is { } row ? (row.openlevel, row.openvip) : default;
            m_open = CheckHoleOpenByPosAndIndex(pos, index, otherLevel, otherVipLevel);
        }

        /// <summary>
        /// Id 0 makes the first constructor leave the hole empty; a copy of the gem carrying this
        /// slot is then put in. Whether it is open follows from the hero's own levels.
        /// </summary>
        public CHoleData(int index, CFuWenData? gem, EquipPos pos)
            : this(index, 0, 0, 0, 0, pos) => m_data = gem == null ? null : new(gem, pos);

        public bool IsSpecial => m_holeIndex >= GemRecipes.SpecialType;

        /// <summary>
        /// Enough level opens any hole, while enough VIP level opens only special ones. With
        /// openlevel 40 and openvip 3, a level 30 player with VIP 3 has the special hole open but
        /// an ordinary one closed. Indexes above SpecialType share its row; no slot or no row means
        /// closed.
        /// </summary>
        public static bool CheckHoleOpenByPosAndIndex(EquipPos pos, int holeIndex, int otherLevel = 0, int otherVipLevel = 0) =>
            pos != EquipPos.None && RowOf(pos, Math.Min(holeIndex, GemRecipes.SpecialType)) is { } row
            && ((otherLevel != 0 ? otherLevel : HeroLevel) >= row.openlevel
                || (holeIndex >= GemRecipes.SpecialType && (otherVipLevel != 0 ? otherVipLevel : VipSys.Instance.GetVipLv()) >= row.openvip));

        /// <summary>
        /// Uses the hero's levels, so calling it on another player's hole would replace that
        /// player's result.
        /// </summary>
        public void UpdateOpenStatus() => m_open = CheckHoleOpenByPosAndIndex(m_pos, m_holeIndex);

        /// <summary>
        /// Special types fit any special hole; an ordinary type needs the hole with its own index.
        /// </summary>
        public bool Fits(int type) => type >= GemRecipes.SpecialType ? IsSpecial : type == m_holeIndex;

        private static ResFuWenOpen? RowOf(EquipPos pos, int index) =>
            TableLoader.Instance.Find<ResFuWenOpen>(new FuWenOpenID { sort = (int)pos, state = index });
    }

    /// <summary>An entry of the gem bag.</summary>
    public sealed class CBagData(CFuWenData gem, int num, bool isNew)
    {
        /// <summary>
        /// The copy has no slot, so CalculateBaseScore counts only its lines without a condition.
        /// </summary>
        public CFuWenData m_data = new(gem, EquipPos.None);
        public int m_num = num;
        public ResItem? m_item = gem.m_itemInfo;
        public bool m_isNew = isNew;

        public CBagData(int id, int num, int level, int exp, int caseID, bool isNew)
            : this(new CFuWenData(id, level, exp, caseID, EquipPos.None), num, isNew) { }
    }

    /// <summary>A planned inlay.</summary>
    public sealed class CEquipData(EquipPos pos, int index, CFuWenBagID key, CBagData entry)
    {
        public equipUpInfo m_equipInfo = new() { pos = (int)pos, index = index, fuwen_id = key.id, case_id = key.caseID };
        /// <summary>
        /// The bag's own entry, not a copy, so later changes to it show here.
        /// </summary>
        public CBagData m_bagData = entry;
    }
}
