/*
 * Scores gems by the lines whose conditions a piece meets, and uses this to choose the best set
 * for a slot, judge single gems and decide on red points. The selection methods work on shared
 * state: they sort m_fuWenBagIDSortList in place, and GetAutoEquipAllList briefly adds the inlaid
 * gems to the bag so that they compete with the rest. SendFuWenAutoAllEquipReq takes a separate
 * path and goes by item score alone. Composing is worked out by GemRecipes, fed with the tables
 * and the rune counts.
 */
using HoleMap = System.Collections.Generic.Dictionary<Client.EquipPos, System.Collections.Generic.Dictionary<int, Client.CFuWenSys.CHoleData>>;

namespace Client;

/// <summary>What gems are worth, which would be best, and what can be composed.</summary>
public sealed partial class CFuWenSys
{
    public const string Dot = "baoshi";

    /// <summary>
    /// Gems of the same suit that must sit in open holes of one slot before
    /// GetTaoZhuangAttrByEquipPosLs reports the suit.
    /// </summary>
    private const int SuitSize = 3;

    private static IEnumerable<EquipPos> Slots => POS_ARRAY.Select(pos => (EquipPos)pos);

    private GemRecipes Recipes => new(TableLoader.Instance, GetRuneNumberByID);

    /// <summary>
    /// A piece without table data counts as quality 0.
    /// </summary>
    public static bool CheckEquipConditionReach(EquipData piece, int conditiontype, int conditionvalue) =>
        GemRecipes.IsMet(conditiontype, conditionvalue, piece.m_tableData?.quality ?? 0, piece.m_awake, piece.m_strengthLv);

    /// <summary>
    /// Without a slot, or without a piece that has table data, the rule for the bag applies and
    /// only lines without a condition count.
    /// </summary>
    public static bool CheckBaseAttrIsActivated(EquipPos pos, EquipData? piece, int conditiontype, int conditionvalue) =>
        pos != EquipPos.None && piece?.m_tableData != null
        ? CheckEquipConditionReach(piece, conditiontype, conditionvalue)
        : CheckBaseAttrIsActivatedInBag(conditiontype, conditionvalue);

    public static bool CheckBaseAttrIsActivatedInBag(int conditiontype, int conditionvalue) => conditiontype == 0;

    /// <summary>
    /// One answer per line, in the order of LinesOf, because GetBaseAttrText pairs the answers with
    /// the gem's lines by position.
    /// </summary>
    public static List<bool> CheckBaseAttrActivatedList(EquipPos pos, int id, EquipData? piece) =>
        CFuWenBase.LinesOf(id).ConvertAll(line => CheckBaseAttrIsActivated(pos, piece, line.conditiontype, line.conditionvalue));

    /// <summary>What a gem's suit would add, by suit. No suit adds anything.</summary>
    public Dictionary<int, int> GetTaoZhuangAverageScoreByEquipPos(EquipPos pos, CFuWenData gem, HoleMap? holeMap = null) => [];

    /// <summary>
    /// The suit part is an empty sum, so the total equals the score of the lines that count in the
    /// worn piece.
    /// </summary>
    public int GetFuWenTotalScore(EquipPos pos, CFuWenData gem, HoleMap? holeMap = null) =>
        gem.CalculateBaseScoreByPos(pos, PieceIn(pos)) + GetTaoZhuangAverageScoreByEquipPos(pos, gem, holeMap).Values.Sum();

    /// <summary>
    /// Takes only the first line of each gem and doesn't check its condition, so the result can
    /// differ from CalculateBaseScoreByPos. Closed holes are left out, and a slot without a piece
    /// gives 0.
    /// </summary>
    public int GetEquipGemScoreByPos(EquipPos pos) =>
        IsWorn(pos) ? HolesOf(pos).Where(hole => hole.m_open).Sum(hole => hole.m_data?.m_baseData?.m_attList.FirstOrDefault()?.score ?? 0) : 0;

    public int GetEquipGemTotalScore() => Slots.Sum(GetEquipGemScoreByPos);

    /// <summary>The ids of the gems that make a suit in a slot; null without one.</summary>
    public List<int>? GetTaoZhuangAttrByEquipPosLs(EquipPos pos, HoleMap? holeMap = null) => HolesOf(pos, holeMap)
        .Where(hole => hole is { m_open: true, m_data.m_baseData.m_suitID: > 0 }).Select(hole => hole.m_data!.m_baseData!)
        .GroupBy(gem => gem.m_suitID, gem => gem.m_ID).FirstOrDefault(suit => suit.Count() >= SuitSize)?.ToList();

    /// <summary>The first key of the list for each suit and type of gem.</summary>
    public Dictionary<int, Dictionary<int, CFuWenBagID>> GetAllSuitDicFromSortList(List<CFuWenBagID> keys)
    {
        Dictionary<int, Dictionary<int, CFuWenBagID>> suits = [];
        foreach (var key in keys)
        {
            if (BaseOf(key) is { m_suitID: > 0 } gem)
            {
                suits.TryAdd(gem.m_suitID, []);
                // TryAdd keeps the earlier key, so the order of the list decides: sorted by score,
                // it yields the best gem for each suit and type.
                suits[gem.m_suitID].TryAdd(gem.m_attrType, key);
            }
        }
        return suits;
    }

    /// <summary>How many gems of at least a level are worn.</summary>
    public int CheckLevelAchieveNum(int level) => Slots.Where(IsWorn).Sum(pos => HolesOf(pos).Count(hole => hole.m_data?.GemLevel >= level));

    /// <summary>0 while any hole is empty.</summary>
    public int getMinRuneLevel() => Slots.SelectMany(pos => HolesOf(pos)).Select(hole => hole.m_data?.GemLevel ?? 0).DefaultIfEmpty(int.MaxValue).Min();

    /// <summary>
    /// Bag entries have no slot, so this order ignores conditional lines even if the worn piece
    /// would meet them.
    /// </summary>
    public void RefreshAllBagListSortByBaseScore() => m_fuWenBagIDSortList.Sort(BagSortFunc_Score);

    /// <summary>The gem with the highest id for each open type.</summary>
    public Dictionary<int, CFuWenBagID> SelectMaxBaseScoreList(EquipPos pos, out int score, List<int> openIndexes)
    {
        // Swapping the ids but not the cases sorts ids downwards and cases upwards. The shared
        // list stays in this order afterwards.
        m_fuWenBagIDSortList.Sort((x, y) => (y.id, x.caseID).CompareTo((x.id, y.caseID)));
        Dictionary<int, CFuWenBagID> choice = [];
        foreach (var key in m_fuWenBagIDSortList)
        {
            if (BaseOf(key) is { } gem && openIndexes.Contains(gem.m_attrType))
            {
                // The list runs from the highest id down, so the first key of a type is kept and
                // later ones are ignored.
                choice.TryAdd(gem.m_attrType, key);
            }
        }
        score = ScoreOf(pos, choice);
        return choice;
    }

    /// <summary>The best gem for each open type, unless a suit scores more; holes that this leaves empty get the best of the rest.</summary>
    public Dictionary<int, CFuWenBagID> SelectMaxScoreList(EquipPos pos, List<int> openIndexes)
    {
        RefreshAllBagListSortByBaseScore();
        // Copied because the next call sorts the shared list by id, while the suits and the
        // filling of empty holes need the order by score.
        List<CFuWenBagID> candidates = [.. m_fuWenBagIDSortList];
        var result = SelectMaxBaseScoreList(pos, out var best, openIndexes);
        foreach (var suit in GetAllSuitDicFromSortList(candidates).Values)
        {
            // Members whose hole isn't open are dropped before scoring, so a suit can't win
            // through gems that have no place.
            var set = suit.Where(member => openIndexes.Contains(member.Key)).ToDictionary();
            // A suit must score strictly more. Against 300, a suit with 300 changes nothing; one
            // with 310 wins and becomes the mark for the next.
            if (ScoreOf(pos, set) is var score && score > best)
            {
                (result, best) = (set, score);
            }
        }
        foreach (var index in openIndexes.Where(index => !result.ContainsKey(index)))
        {
            // The candidates are ordered by bag score, so the first match is the best of its type.
            // With no match the hole stays out of the result.
            if (candidates.FindIndex(key => BaseOf(key)?.m_attrType == index) is >= 0 and var found)
            {
                result[index] = candidates[found];
            }
        }
        return result;
    }

    /// <summary>The inlays that would make the best set of a slot.</summary>
    public List<CEquipData> GetAutoEquipAllList(EquipPos pos)
    {
        // The inlaid gems compete for their places, under keys that no gem of the bag has.
        List<CFuWenBagID> lent = [];
        foreach (var gem in HolesOf(pos).Where(hole => hole.m_open).Select(hole => hole.m_data?.m_baseData).OfType<CFuWenBase>())
        {
            // The negative type serves as case id to keep the loan apart from real entries: gem
            // 1203 of type 2 is lent as case -2.
            lent.Add(new(gem.m_ID, -gem.m_attrType));
            AddToBagDic(lent[^1], 1, gem.m_level, gem.m_exp, false);
        }
        // A choice that falls on a lent key is already inlaid and needs no request. The list is
        // filled here, before the loans go back, because each inlay reads its entry from the bag.
        List<CEquipData> plan = [.. SelectMaxScoreList(pos, CheckOpenHolesNum(pos)).Where(choice => !lent.Contains(choice.Value))
            .Select(choice => new CEquipData(pos, choice.Key, choice.Value, m_bagDataDic[choice.Value]))];
        // Takes back every loan so that the bag again holds only what it held before.
        lent.ForEach(key => RemoveFromBagDic(key, 1));
        return plan;
    }

    /// <summary>
    /// False without a worn piece, a gem base or an open hole for the type; any gem beats an empty
    /// hole.
    /// </summary>
    public bool CheckIsBetter(EquipPos pos, CFuWenData gem)
    {
        if (!IsWorn(pos) || gem.m_baseData is not { } offer || HoleFor(pos, offer.m_attrType) is not { m_open: true } hole)
        {
            return false;
        }
        if (hole.m_data is not { } inlaid)
        {
            return true;
        }
        // A gem in the best plan is better unless the same id and level is already inlaid. Outside
        // the plan the totals decide, and equal totals aren't better.
        return GetAutoEquipAllList(pos).Exists(inlay => KeyOf(inlay.m_bagData.m_data) == KeyOf(gem))
            ? !(hole.m_holeIndex == offer.m_attrType && inlaid.m_baseData?.m_ID == offer.m_ID && inlaid.m_baseData.m_level == offer.m_level)
            : GetFuWenTotalScore(pos, inlaid) < GetFuWenTotalScore(pos, gem);
    }

    /// <summary>Puts the gems with the highest item score into all slots, the weapons first. The holes change with the answer.</summary>
    public void SendFuWenAutoAllEquipReq(Action? callback)
    {
        var candidates = GetBagDataListByType(0);
        // Counts what is left of each stack during planning, so that the bag itself stays
        // untouched and no gem is promised twice.
        var left = candidates.ToDictionary(entry => entry, entry => entry.m_num);
        List<CEquipData> plan = [];
        foreach (var hole in Slots.Where(IsWorn).SelectMany(pos => HolesOf(pos)).Where(hole => hole.m_open))
        {
            // Needs the exact type, remaining stock and an equip level that the hero has reached.
            var choice =
                candidates.Where(entry => entry.m_data.m_baseData?.m_attrType == hole.m_holeIndex && left[entry] > 0 && entry.m_item!.equiplevel <= HeroLevel)
                .MaxBy(entry => entry.m_item!.score);
            // The negation matters for an empty hole: comparing with null is false, so the gem is
            // placed. Against an inlaid gem with 80, a score of 80 is left out and 90 goes in.
            if (choice != null && !(choice.m_item!.score <= hole.m_data?.m_itemInfo?.score))
            {
                plan.AddRange(GetEquipOneList(hole.m_pos, hole.m_holeIndex, choice));
                left[choice]--;
            }
        }
        SendFuWenEquipBaseReq(plan, callback);
    }

    /// <summary>How many can be had, the gold for it, and through how many levels it goes.</summary>
    public int[] GetComposeRune(int id, int wanted, bool isInlaid, bool useDiamond, int depth = 0)
    {
        var (count, gold, levels) = Recipes.Plan(id, wanted, isInlaid, useDiamond, depth);
        return [count, gold, levels];
    }

    public int GetComposeRuneMaxNum(int id, bool isInlaid, int depth = 0) => Recipes.Most(id, isInlaid, depth);

    /// <summary>
    /// Plans a single piece without diamonds and also requires the money for its gold.
    /// </summary>
    public bool CheckFuWenCanCompose(int id, bool isInlaid) =>
        Recipes.Plan(id, 1, isInlaid, false) is { Count: >= 1 } plan && PackSys.Instance.GetMoney() >= plan.Gold;

    public void CheckBaoshiRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    /// <summary>
    /// The level check comes first, so below the required level none of the bag or recipe searches
    /// run.
    /// </summary>
    public bool CheckAllRedPointInFuwen() => HeroLevel >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.BaoShi)
        && (CheckAllComposeRedPoint() || Slots.Any(CheckFuwenRedPoint));

    public bool CheckAllComposeRedPoint() => Slots.Where(IsWorn).Any(CanRaiseGemIn);

    /// <summary>One of the slot's gems can be raised to a level that the hero may wear.</summary>
    public bool CanRaiseGemIn(EquipPos pos) => HolesOf(pos).Any(hole => hole.m_data is { m_itemInfo: not null, NextId: var next }
        && GetResFuWenShuXing(next, 1) != null && TableLoader.Instance.Find<ResItem>(next)?.equiplevel <= HeroLevel && CheckFuWenCanCompose(next, true));

    public bool CheckFuwenRedPoint(EquipPos pos) => HolesOf(pos).Any(hole => CheckFuwenHoleRedPoint(pos, hole.m_holeIndex));

    /// <summary>The bag has something for an empty hole, or something higher for a filled one.</summary>
    public bool CheckFuwenHoleRedPoint(EquipPos pos, int index) =>
        IsWorn(pos) && HolesOf(pos).FirstOrDefault(hole => hole.m_holeIndex == index) is { m_open: true } hole
        && m_bagDataDic.Values.Any(entry => entry.m_item is { } row && hole.Fits(row.set)
            && (hole.m_data == null || (entry.m_num >= 1 && row.equiplevel <= HeroLevel && row.gemlevel > hole.m_data.GemLevel)));

    public bool CheckRedPoint(EquipPos pos) => IsWorn(pos) && CheckBetterFuWenCanEquipByPos(pos);

    public bool CheckRedPoint() => Slots.Any(CheckRedPoint);

    /// <summary>
    /// More than a read: the search sorts the shared key list and lends gems to the bag, so it must
    /// not be called while looping over that list.
    /// </summary>
    public bool CheckBetterFuWenCanEquipByPos(EquipPos pos) => CheckOpenHolesNum(pos).Count > 0 && GetAutoEquipAllList(pos).Count > 0;

    /// <summary>
    /// Posts the event on each call, whatever the answer turns out to be.
    /// </summary>
    public bool CheckRedPointTotal()
    {
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
        return CheckRedPoint();
    }

    private static bool IsWorn(EquipPos pos) => EquipSys.Instance.CheckHasEquipInPos(pos);

    /// <summary>
    /// Null for a key that isn't found and for splinters, which keeps both out of the selections.
    /// </summary>
    private CFuWenBase? BaseOf(CFuWenBagID key) => GetBagDataByID(key)?.m_data.m_baseData;

    /// <summary>
    /// Keys must be in the bag, since the indexer throws for a missing one. An empty set scores 0.
    /// </summary>
    private int ScoreOf(EquipPos pos, Dictionary<int, CFuWenBagID> set) =>
        set.Values.Sum(key => m_bagDataDic[key].m_data.CalculateBaseScoreByPos(pos, PieceIn(pos)));

    /// <summary>
    /// Higher scores come first because x and y are swapped for them; ties go to the lower id, then
    /// the lower case. These tie-breaks make the order repeatable, as List.Sort isn't stable.
    /// </summary>
    private int BagSortFunc_Score(CFuWenBagID x, CFuWenBagID y) =>
        (m_bagDataDic[y].m_data.CalculateBaseScore(), x.id, x.caseID).CompareTo((m_bagDataDic[x].m_data.CalculateBaseScore(), y.id, y.caseID));
}
