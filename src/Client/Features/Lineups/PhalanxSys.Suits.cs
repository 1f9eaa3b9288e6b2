/*
 * Works out which suits a formation meets and what attributes, buffs and power it yields. The
 * table is grouped into tabs of StateInfo; SetCurState clears their counts, counts the generals
 * who pass and picks one suit for each tab. The hero's own tabs live in m_stateAuxInfo and their
 * result in m_curStateList, while other players are counted on a fresh set. Power and buffs read
 * that result, so SetCurState has to run first after a change.
 */
namespace Client;

// What the formation gives: the suits that its generals light up, attributes and power.
public sealed partial class PhalanxSys
{
    private const float Thousandth = 0.001f;

    /// <summary>
    /// The hero's own tabs. m_curStateList holds the same StateInfo objects, so resetting a count
    /// here shows there too.
    /// </summary>
    private List<StateAuxInfo> m_stateAuxInfo = [];
    private float m_combatValue;

    /// <summary>One suit of each tab: the last that is met, or else the first. Those that are met come first.</summary>
    public List<StateInfo>? m_curStateList { get; private set; }

    public static List<StateAuxInfo> GetStateTableData()
    {
        // Grouping keeps the order of the table, and that order decides which suit comes next and
        // which one counts as the last met. New objects are made at each call, so counts do not
        // mix between players.
        List<StateAuxInfo> tabs = [.. TableLoader.Instance.All<ResPhalanxSuits>().GroupBy(row => row.tab?.type ?? 0, row => new StateInfo(row))
            .Select(tab => new StateAuxInfo(tab.Key, [.. tab]))];
        // Pairs each suit with its follower in the same tab; the last one has no pair and keeps
        // null.
        foreach (var (state, next) in tabs.SelectMany(tab => tab.m_stateList.Zip(tab.m_stateList.Skip(1))))
        {
            state.m_nextStateInfo = next;
        }
        return tabs;
    }

    /// <summary>
    /// Kinds 1 and 2 set a minimum, 3 and 4 ask for equality; an unknown kind is met by nobody.
    /// </summary>
    public static bool CheckCardFitState(CCardSys.CCard card, StateInfo state) => state.m_fitType switch
    {
        1 => card.m_starLevel >= state.m_param2,
        2 => card.m_wakeUpSort >= state.m_param2,
        3 => card.m_country == state.m_param2,
        4 => card.m_cardType == state.m_param2,
        _ => false,
    };

    public static void ClearFitState(List<StateAuxInfo> tabs) => tabs.ForEach(tab => tab.m_stateList.ForEach(state => state.m_fitNum = 0));

    public static void SetFitState(CCardSys.CCard card, List<StateAuxInfo> tabs) =>
        tabs.ForEach(tab => tab.m_stateList.ForEach(state => state.m_fitNum += CheckCardFitState(card, state) ? 1 : 0));

    public static void SetCurState(SCPhalanxDataRsp? data, List<StateInfo> states, List<StateAuxInfo> tabs, bool isSelf)
    {
        // Without data the list stays as it was; GetBuffs depends on this.
        if (data == null)
        {
            return;
        }
        // The counts are added up in place, so they have to start from 0 or a second run would
        // count the generals twice.
        ClearFitState(tabs);
        // The hero's generals are looked up by id to get their current state, others are built
        // from the data sent. Own ids that are not found drop out through OfType.
        foreach (var card in Taken(data).Select(space => isSelf ? Generals.GetEnableCardByID(space.card.id) : new(space.card)).OfType<CCardSys.CCard>())
        {
            SetFitState(card, tabs);
        }
        states.Clear();
        // False sorts before true, so suits that are met come first, and within both groups the
        // lower id leads. Replacing the contents keeps the list object that callers hold.
        states.AddRange(tabs.Select(tab => tab.m_stateList.FindLast(state => state.m_isFit) ?? tab.m_stateList[0])
            .OrderBy(state => (!state.m_isFit, state.m_resID)));
    }

    public void SetOthersCurState(SCPhalanxDataRsp? data, List<StateInfo> states) => SetCurState(data, states, GetStateTableData(), false);

    public int GetPhalanxKindCount() => m_stateAuxInfo.Count;

    /// <summary>The suits whose conditions are met; when none is, the first.</summary>
    public List<StateInfo> GetPhalanxUIWindowStateList() => [.. (m_curStateList ?? []).Where((state, index) => state.m_isFit || index == 0)];

    /// <summary>A suit's name with the count, its condition, and what it gives.</summary>
    public List<string> GetPhalanxInfoText(StateInfo state)
    {
        var (suit, grey) = (state.Row, state.m_isFit ? "" : "[a8a8a8]");
        return
        [
            $"{suit.name} {(state.m_isFit ? "[4be432]" : "[f82b2b]")}({state.m_fitNum}/{state.m_param1})",
            grey + suit.describe,
            grey + string.Concat(suit.buff.Select(id => TableLoader.Instance.Find<ResBuff>(id) is { } buff ? buff.remark + "\n" : "")),
        ];
    }

    /// <summary>The buffs of the hero's formation, or of another player's.</summary>
    public List<int> GetBuffs(DetailInfo? info = null)
    {
        // For the hero this is the finished list, and the null data in the next line leaves it
        // untouched. For another player an empty list is filled; a hero below the required level
        // gets no buffs.
        var states = info == null && IsEligible() ? m_curStateList ?? [] : [];
        SetOthersCurState(info?.phalanxData, states);
        return [.. states.Where(state => state.m_isFit).SelectMany(state => state.Row.buff)];
    }

    public AttributeSet GetCurPhalanxAttr(SCPhalanxDataRsp? data)
    {
        AttributeSet sum = new();
        // The position in the attribute row is the slot in the set. A missing row adds nothing.
        foreach (var (slot, value) in (GetPhalanxConfig(data?.level ?? 0)?.attr ?? []).Index())
        {
            sum.Add(slot, value);
        }
        foreach (var space in Taken(data))
        {
            sum.Add(new(new CCardSys.CCard(space.card), ShareOf(space)));
        }
        return sum;
    }

    /// <summary>What the formation gives by attribute type; in the row, attack stands before health.</summary>
    public void GetCurPhalanxAttr(out Dictionary<int, int> basic, out Dictionary<int, int> fiveElements)
    {
        (basic, fiveElements) = ((GetCurPhalanx()?.attr ?? []).Index()
            .ToDictionary(each => each.Index < 2 ? 1 - each.Index : each.Index, each => each.Item), []);
        // Adds the generals' shares to both dictionaries, on top of the formation's own values.
        foreach (var space in Taken(m_data))
        {
            TarvoUITools.CalculateCardAttr(space.card.id, basic, fiveElements, ShareOf(space), false);
        }
    }

    /// <summary>
    /// Sums the generals' power by the share of their place, the power of the suits that are met
    /// and that of the formation's level. With an addition of 250 a general of 8000 brings 2000.
    /// Without data the old value stays.
    /// </summary>
    public void SetCurCombatValue() => m_combatValue = m_data == null ? m_combatValue
        : Taken(m_data).Aggregate(0f, (sum, space) => sum + ((Generals.GetEnableCardByID(space.card.id)?.m_combatValue ?? 0) * ShareOf(space)))
            + (m_curStateList?.Sum(state => state.m_isFit ? state.Row.combat : 0) ?? 0) + (GetCurPhalanx()?.combat ?? 0);

    public float GetCurCombatValue()
    {
        // Computed afresh, because the generals' own power may have changed since the last time.
        SetCurCombatValue();
        return m_data != null && IsEligible() ? m_combatValue : 0;
    }

    /// <summary>
    /// An empty place may have no card or one with id 0; both are passed over.
    /// </summary>
    private static IEnumerable<phalanxSpace> Taken(SCPhalanxDataRsp? data) => (data?.spaces ?? []).Where(space => space.card?.id > 0);

    /// <summary>
    /// The table holds thousandths, so 250 means 0.25; a level without a row lends nothing.
    /// </summary>
    private float ShareOf(phalanxSpace space) => (GetPhalanxPosConfig(space.level)?.addition ?? 0) * Thousandth;

    public sealed record StateAuxInfo(int tab, List<StateInfo> m_stateList);

    /// <summary>How far a formation meets a suit.</summary>
    public sealed class StateInfo(ResPhalanxSuits row)
    {
        /// <summary>How many of the suit's generals pass.</summary>
        public int m_fitNum;

        /// <summary>The next suit of the same tab.</summary>
        public StateInfo? m_nextStateInfo;

        public ResPhalanxSuits Row => row;

        public int m_resID => row.ID;

        public int m_fitType => row.type;

        public int m_param1 => row.param1;

        public int m_param2 => row.param2;

        /// <summary>
        /// At least one general has to pass, even if the row asks for 0.
        /// </summary>
        public bool m_isFit => m_fitNum >= Math.Max(m_param1, 1);
    }
}
