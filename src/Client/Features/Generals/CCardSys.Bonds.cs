/*
 * Keeps the state of the bonds between generals and turns the active ones into attribute shares
 * and score for the hero. InitCardRealationShipStaticData has to run first: it creates the bonds
 * from the table, inactive and at star 1, and the server's messages then reach them through
 * Activate. Attributes are worked out anew at each request, from the shares of the active bonds
 * and the hero's row for his level. The display order and the number of open bonds are renewed by
 * sortCardRelationIdList.
 */
namespace Client;

/// <summary>Bonds: generals who belong together raise an attribute of the hero when all of them are owned.</summary>
public sealed partial class CCardSys
{
    private const int ByMembers = 1, ByOwned = 2, ByOpenLevel = 3, ByStars = 4;

    private readonly Dictionary<int, CCardRelationshipItem> m_CardRelationshipList = [];
    private readonly List<int> m_sortCardRelationshipIdList = [];
    private int m_openCount;

    private IEnumerable<CCardRelationshipItem> ActiveBonds => m_CardRelationshipList.Values.Where(bond => bond.m_curStarLevelIsActived == 1);

    public void InitCardRealationShipStaticData()
    {
        m_CardRelationshipList.Clear();
        foreach (var row in Tables.All<ResCardRelationItem>())
        {
            m_CardRelationshipList[row.ID] = new(row);
        }
    }

    public void saveCardRelationshipNetData(SCFetterInfoRsp? msg)
    {
        // Bonds that the message names but the table lacks are skipped, and bonds that it does not
        // name keep their state. A null message still refreshes the red points.
        msg?.fetters.ForEach(bond => m_CardRelationshipList.GetValueOrDefault(bond.id)?.Activate(bond.star));
        RefreshAllRedPoint();
    }

    /// <summary>The server has agreed to a bond's new star.</summary>
    public void updateRelationLevel(int relationId, int newStar)
    {
        getRelationInfo(relationId).Activate(newStar);
    }

    public Dictionary<int, CCardRelationshipItem> getCardRelationshipList() => m_CardRelationshipList;

    /// <summary>
    /// Throws for an id that the table did not supply, as do the methods that go through it.
    /// </summary>
    public CCardRelationshipItem getRelationInfo(int relationId) => m_CardRelationshipList[relationId];

    public CardRelationProperty getRelationProperty(int relationId) => (CardRelationProperty)getRelationInfo(relationId).m_propertyId;

    /// <summary>
    /// Star 1 is at index 0, hence the - 1. A star outside the list, 0 included, gives 0 instead of
    /// an exception.
    /// </summary>
    public int getRelationLevelAddRatio(int relationId, int starLevel) => getRelationInfo(relationId).m_levelRatioList.ElementAtOrDefault(starLevel - 1);

    public int getRelationLevelAddBuffRatio(int relationId, int starLevel) =>
        getRelationInfo(relationId).m_levelBuffRatioList.ElementAtOrDefault(starLevel - 1);

    /// <summary>All its members are owned and have so many stars.</summary>
    public bool checkRelationIsActived(int relationId, int starLevel) =>
        getRelationInfo(relationId).m_cardIdList.TrueForAll(id => GetEnableCardByID(id)?.m_starLevel >= starLevel);

    /// <summary>
    /// A general who is not enabled is looked up through GetDsbCardByID. Min passes over members
    /// that neither lookup finds, and 1 is the answer when none is found.
    /// </summary>
    public int findMinStarLevelOfRelation(int relationId) =>
        getRelationInfo(relationId).m_cardIdList.Min(id => (GetEnableCardByID(id) ?? GetDsbCardByID(id))?.m_starLevel) ?? 1;

    public bool HasRelationsNeedTips() => m_CardRelationshipList.Values.Any(bond => PlayerLevel >= bond.m_openLevel && CanRise(bond));

    public int getActivedCardRelationNum() => ActiveBonds.Count();

    public int getAllRelationAddPower() => ActiveBonds.Sum(bond => bond.m_curScore);

    /// <summary>In thousandths.</summary>
    public Dictionary<CardRelationProperty, int> getCurAllRelationAddRatioValue() =>
        ByBasicKind(kind => ActiveBonds.Where(bond => bond.m_propertyId == (int)kind).Sum(bond => getRelationLevelAddRatio(bond.m_ID, bond.m_starLevel)));

    /// <summary>Those shares of what the hero has by his level.</summary>
    public Dictionary<CardRelationProperty, int> getCurAllRelationAddAttrValue(Dictionary<CardRelationProperty, int> curAllRelationAddRatioValue) =>
        ByBasicKind(kind => Tables.Find<ResPlayer>(PlayerLevel) is { } row
            ? (int)((long)selectRoleAttrByPropertyType(row, kind) * curAllRelationAddRatioValue.GetValueOrDefault(kind) / 1000) : 0);

    public Dictionary<CardRelationProperty, int> getCurAllRelationAddAttrValueForFight() => getCurAllRelationAddAttrValue(getCurAllRelationAddRatioValue());

    /// <summary>
    /// getCurAllRelationAddAttrValue takes its share of this value: 1234 attack at 150 thousandths
    /// gives 185, the fraction being cut off. Other kinds give 0.
    /// </summary>
    public int selectRoleAttrByPropertyType(ResPlayer row, CardRelationProperty kind) => kind switch
    {
        CardRelationProperty.HP => row.maxHP,
        CardRelationProperty.Attack => row.attack,
        CardRelationProperty.PhysicDefend => row.defense,
        CardRelationProperty.MagicDefend => row.magicDefense,
        CardRelationProperty.Hit => row.hit,
        CardRelationProperty.Dodge => row.dodge,
        CardRelationProperty.Crit => row.crit,
        _ => 0,
    };

    public float getCardFinishRatioByOwn(int relationId) => ShareOfMembers(relationId, CheckCardHasOwnedByID);

    public float getCardFinishRatioByStarLevel(int relationId) =>
        ShareOfMembers(relationId, id => GetEnableCardByID(id)?.m_starLevel == getRelationInfo(relationId).m_starLevel + 1);

    /// <summary>Active ones first, then open ones, then the rest; in each what can be done now comes first.</summary>
    public void sortCardRelationIdList()
    {
        const int NotOpen = 5;
        // Indexed by the number from GroupOf: 0 active and able to rise, 1 active, 2 at the top
        // star, 3 inactive but ready, 4 inactive, 5 not open. The array and GroupOf must change
        // together.
        int[] orderOfGroup = [ByMembers, ByStars, ByOpenLevel, ByMembers, ByOwned, ByOpenLevel];
        var groups = m_CardRelationshipList.Values.ToLookup(GroupOf, bond => bond.m_ID);
        m_openCount = m_CardRelationshipList.Count - groups[NotOpen].Count();
        m_sortCardRelationshipIdList.Clear();
        for (var group = 0; group <= NotOpen; group++)
        {
            List<int> ids = [.. groups[group]];
            resortListByType(ids, orderOfGroup[group]);
            m_sortCardRelationshipIdList.AddRange(ids);
        }

        // The level is tested first, so a bond above the hero's level counts as not open even if
        // it is active. MaxStarNum is tested before CanRise, which would ask for a star beyond it.
        int GroupOf(CCardRelationshipItem bond) => PlayerLevel < bond.m_openLevel ? NotOpen
            : bond.m_curStarLevelIsActived != 1 ? CanRise(bond) ? 3 : 4
            : bond.m_starLevel == MaxStarNum ? 2 : CanRise(bond) ? 0 : 1;
    }

    /// <summary>Equal ones keep their order.</summary>
    public void resortListByType(List<int> list, int kind)
    {
        // Keys are negated where the largest comes first, so 4 members precede 3. The sorted ids
        // need a list of their own before Clear, because OrderBy reads from the list being
        // emptied. An unknown kind keeps the order.
        List<int> sorted = [.. list.OrderBy(id => kind switch
        {
            ByMembers => -getRelationInfo(id).m_cardIdList.Count,
            ByOwned => -getCardFinishRatioByOwn(id),
            ByOpenLevel => getRelationInfo(id).m_openLevel,
            ByStars => -getCardFinishRatioByStarLevel(id),
            _ => 0,
        })];
        list.Clear();
        list.AddRange(sorted);
    }

    public List<int> getSortCardRelationIdList()
    {
        // Sorts at each call and hands out the shared list, so a list got earlier changes with the
        // next sort.
        sortCardRelationIdList();
        return m_sortCardRelationshipIdList;
    }

    /// <summary>How many were open at the hero's level when they were last sorted.</summary>
    public int GetActiveCount() => m_openCount;

    public string getRelationCardNameString(int relationId)
    {
        const string Plain = ItemColours.Plain, Green = ItemColours.Green;
        var names = getRelationInfo(relationId).m_cardIdList.Select(id =>
            CheckCardHasOwnedByID(id) ? Green + GetCardStateById(id)?.name + Green : Plain + GetCardStateById(id)?.name);
        return $"{Plain}（{string.Join(',', names)}{Plain}）";
    }

    public string getRelationAddInfoByLevel(int relationId, int starLevel, bool isActive)
    {
        const int WhoseText = 4124, FirstKindText = 4104;
        var kind = getRelationProperty(relationId);
        // Thousandths become percent, 125 being shown as 12.5 with a point in any culture. Star 0
        // is shown with the share of star 1.
        var percent = (getRelationLevelAddRatio(relationId, Math.Max(starLevel, 1)) / 10f).ToString(CultureInfo.InvariantCulture);
        return kind is < CardRelationProperty.HP or > CardRelationProperty.Crit ? TextData.GetText(WhoseText)
            : (isActive ? "[FFE680FF]" : ItemColours.Grey) + TextData.GetText(WhoseText) + TextData.GetText(FirstKindText + (int)kind)
                + (isActive ? "[4be432]+" : "+") + percent + "%";
    }

    /// <summary>
    /// Each kind up to Crit gets a key, even when its value is 0.
    /// </summary>
    private static Dictionary<CardRelationProperty, int> ByBasicKind(Func<CardRelationProperty, int> value) =>
        Enum.GetValues<CardRelationProperty>().Where(kind => kind <= CardRelationProperty.Crit).ToDictionary(kind => kind, value);

    /// <summary>
    /// An active bond aims at its next star, an inactive one at star 1: active at star 2, it needs
    /// all members at 3 or more.
    /// </summary>
    private bool CanRise(CCardRelationshipItem bond) => checkRelationIsActived(bond.m_ID, bond.m_curStarLevelIsActived == 1 ? bond.m_starLevel + 1 : 1);

    private float ShareOfMembers(int relationId, Func<int, bool> counts)
    {
        var members = getRelationInfo(relationId).m_cardIdList;
        return (float)members.Count(counts) / members.Count;
    }

    public sealed class CCardRelationshipItem(ResCardRelationItem row)
    {
        private const int TopStar = 5;

        public readonly int m_ID = row.ID, m_propertyId = row.property, m_openLevel = row.playerlevel;
        public readonly string m_name = row.name ?? "";
        /// <summary>
        /// Zeros in the row are dropped, so that member counts and shares rest on card ids alone.
        /// </summary>
        public readonly List<int> m_cardIdList = row.card.FindAll(id => id != 0);

        /// <summary>How much a bond grows with each star, in thousandths.</summary>
        public readonly List<int> m_levelRatioList = row.level, m_levelBuffRatioList = row.buff;

        /// <summary>1 once it is active.</summary>
        public int m_curStarLevelIsActived;

        public int m_starLevel { get; set; } = 1;

        /// <summary>At the top star.</summary>
        public int m_totalScore { get; set; } = row.score;

        public int m_curScore { get; set; }

        internal void Activate(int star)
        {
            var top = m_levelRatioList.ElementAtOrDefault(TopStar - 1);
            (m_curStarLevelIsActived, m_starLevel) = (1, star);
            // Scales the top score by the share at this star: with 1000 points and shares 20, 40,
            // 60, 80, 100, star 3 gives 1000 × 60 / 100 = 600. If the fifth share is missing or 0,
            // the full score stands and no division by zero arises.
            m_curScore = top == 0 ? m_totalScore : m_totalScore * m_levelRatioList.ElementAtOrDefault(star - 1) / top;
        }
    }
}
