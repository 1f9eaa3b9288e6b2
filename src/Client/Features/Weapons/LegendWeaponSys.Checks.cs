using QiheRow = tarvo_resource.LegendWeaponQihe;

namespace Client;

/// <summary>Whether anything can be done for the legend weapons now, and what an affinity still lacks.</summary>
public partial class LegendWeaponSys
{
    /// <summary>Only these light the red point of the whole collection.</summary>
    private static readonly List<tarvo.LegendWeapon> emptyWeaponSample =
        [.. ((int[])[1001, 2001, 3001, 4001, 5001]).Select(id => new tarvo.LegendWeapon { id = id })];

    private static CCardSys Generals => CCardSys.Instance;

    public void RefreshAllRedPoint()
    {
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, DevelopRedPoint);
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, SkillRedPoint);
    }

    /// <summary>Whether a general is what an affinity asks for: a star, an awakening, or just to be there.</summary>
    public bool WujiangCondition(int qiheId, int cardId, out int myNum, out int requireNum)
    {
        (myNum, requireNum) = (0, 0);
        var (entry, row) = (Generals.GetCCardState(cardId), LwQiheTableMgr.GetInfo(qiheId));
        if (entry.m_card == null)
        {
            Log.Error($"cardId:{cardId}is not exsit");
        }
        (myNum, requireNum) = row switch
        {
            { cardStar: >= 1 } => (entry.m_card?.m_starLevel ?? 0, row.cardStar),
            { cardWakeUp: >= 1 } => (entry.m_card?.m_wakeUpSort ?? 0, row.cardWakeUp),
            { cardStar: 0, cardWakeUp: 0 } => (entry.IsOwned ? 1 : 0, 1),
            _ => (0, 0),
        };
        return myNum >= requireNum;
    }

    public bool CheckQiheCondition(int qiheId) => CheckQiheCondition(qiheId, out var _, out var _);

    /// <summary>Whether a bond is complete, with what there is and what is needed, as in 2/3.</summary>
    public bool CheckQiheCondition(int qiheId, out string weaponComplete, out string wujiangComplete)
    {
        var row = LwQiheTableMgr.GetInfo(qiheId);
        var (grade, isMet) = GradeFor(row);
        (weaponComplete, wujiangComplete) = ($"{grade}/{row?.weaponGrade ?? 0}", "0/0");
        if (AskGenerals(row) is not { } generals)
        {
            return isMet;
        }
        var shown = generals.IsMet && row!.card.Count == 2 ? generals.Needed : generals.Best;
        wujiangComplete = $"{shown}/{generals.Needed}";
        return isMet && generals.IsMet;
    }

    public bool CheckQiheCondition(int qiheId, out int weaponCompleteNum, out int weaponRequiredNum, out int cardCompleteNum, out int cardRequiredNum)
    {
        var row = LwQiheTableMgr.GetInfo(qiheId);
        var (grade, isMet) = GradeFor(row);
        (weaponCompleteNum, weaponRequiredNum) = isMet ? (0, 0) : (grade, row?.weaponGrade ?? 0);
        var generals = AskGenerals(row);
        (cardCompleteNum, cardRequiredNum) = generals is not { } found ? (0, 0) : (found.IsMet ? found.First : found.Best, found.Needed);
        return isMet && generals?.IsMet != false;
    }

    public bool CheckLegendWeaponHasCanActive(int weaponId) =>
        GetWeaponState(weaponId) == LegendWeaponState.Wait2Active && LwTableMgr.GetInfo(weaponId) is { } row
            && CAccMgr.Instance.Level >= row.condition[0].Param[0]
        && Has(row.condition[1].Param[0], row.condition[1].Param[1]);

    public bool CheckLegendWeaponHasCanActive() => AnySample(CheckLegendWeaponHasCanActive);

    public bool CheckLegendWeaponHasCanStarUp(int weaponId) =>
        GetWeaponState(weaponId) is var state and not LegendWeaponState.Wait2Active && NeedStep(weaponId) is { } row
        && ((state == LegendWeaponState.Wait2UpStar && Has(row.upStarItemID, row.upStarItemNum))
            || (state == LegendWeaponState.Wait2Inject && Has(row.costItemID, row.costItemNum)));

    public bool CheckLegendWeaponHasCanStarUp() => AnyOwned(CheckLegendWeaponHasCanStarUp);

    public bool CheckLegendWeaponHasCanUpgrade(int weaponId) =>
        GetWeaponState(weaponId) == LegendWeaponState.Wait2UpGrade && NeedStep(weaponId)?.upgradeItem.TrueForAll(need => Has(need.id, need.num)) == true;

    public bool CheckLegendWeaponHasCanUpgrade() => AnyOwned(CheckLegendWeaponHasCanUpgrade);

    /// <summary>The affinity can be woken. The weapon's grade is not asked for.</summary>
    /// <param name="index">The affinity's type, less one.</param>
    public bool CheckLegendWeaponHasCanFit(int weaponId, int index) =>
        CheckIsActive(weaponId) && GetQiheState(weaponId, index + 1) == QiheState.Active
            && LwQiheTableMgr.GetQiheList(weaponId, index + 1).FirstOrDefault() is { } first
        && FitsGeneral(first, needsOwner: true, tells: true);

    public bool CheckLegendWeaponHasCanFit(int weaponId) => AnyType(weaponId, CheckLegendWeaponHasCanFit);

    public bool CheckLegendWeaponHasCanFit() => AnyOwned(CheckLegendWeaponHasCanFit);

    /// <summary>The affinity can be raised. A level that asks for no star and no awakening is not pointed out.</summary>
    public bool CheckLegendWeaponHasCanLevelUp(int weaponId, int index)
    {
        if (!CheckIsActive(weaponId) || GetQiheState(weaponId, index + 1) != QiheState.Upgrade)
        {
            return false;
        }
        var (rows, level) = (LwQiheTableMgr.GetQiheList(weaponId, index + 1), LwQiheTableMgr.GetInfo(GetQiheId(weaponId, index + 1))?.level);
        return rows.ElementAtOrDefault(rows.FindIndex(row => row.level == level) + 1) is { weaponGrade: >= 0 } next
            && GetlegendweaponInfo(weaponId)?.grade >= next.weaponGrade && FitsGeneral(next, needsOwner: false, tells: false);
    }

    public bool CheckLegendWeaponHasCanLevelUp(int weaponId) => AnyType(weaponId, CheckLegendWeaponHasCanLevelUp);

    public bool CheckLegendWeaponHasCanLevelUp() => AnyOwned(CheckLegendWeaponHasCanLevelUp);

    public bool CheckLegendWeaponCanDevelop(int weaponId) => CheckLegendWeaponHasCanActive(weaponId) || CheckLegendWeaponHasCanStarUp(weaponId)
        || CheckLegendWeaponHasCanUpgrade(weaponId) || CheckLegendWeaponHasCanFit(weaponId) || CheckLegendWeaponHasCanLevelUp(weaponId);

    public bool CheckLegendWeaponCanDevelop() => CheckLegendWeaponHasCanActive() || CheckLegendWeaponHasCanStarUp()
        || CheckLegendWeaponHasCanUpgrade() || CheckLegendWeaponHasCanFit() || CheckLegendWeaponHasCanLevelUp();

    private static bool Has(int item, int count) => PackSys.Instance.GetItemByID(item).num >= count;

    private static bool AnySample(Func<int, bool> check) => emptyWeaponSample.Exists(weapon => check(weapon.id));

    private bool AnyOwned(Func<int, bool> check) => legendWeaponList.Exists(weapon => check(weapon.id));

    private bool AnyType(int weaponId, Func<int, int, bool> check) =>
        Enumerable.Range(0, LwQiheTableMgr.GetQiheDic(weaponId)?.Count ?? 0).Any(index => check(weaponId, index));

    /// <summary>The row of the step that a weapon is on. An owned weapon must have one.</summary>
    private LegendWeaponUpgrade? NeedStep(int weaponId)
    {
        var row = GetlegendweaponInfo(weaponId) is { } weapon ? StepOf(weapon) : null;
        if (row == null)
        {
            Log.Error("Error State");
        }
        return row;
    }

    private (int Grade, bool IsMet) GradeFor(QiheRow? row)
    {
        var grade = row != null && GetWeaponState(row.weapon) != LegendWeaponState.Wait2Active ? GetlegendweaponInfo(row.weapon)?.grade : null;
        return (grade ?? 0, grade >= row?.weaponGrade);
    }

    /// <summary>Null when the affinity names neither one general nor two. Of two, one is enough.</summary>
    private (bool IsMet, int First, int Best, int Needed)? AskGenerals(QiheRow? row)
    {
        if (row?.card.Count is not (1 or 2))
        {
            return null;
        }
        var isMet = WujiangCondition(row.ID, row.card[0], out var first, out var needed);
        var best = first;
        if (!isMet && row.card.Count == 2)
        {
            isMet = WujiangCondition(row.ID, row.card[1], out var second, out _);
            best = Math.Max(first, second);
        }
        return (isMet, first, best, needed);
    }

    /// <summary>One of the generals whom an affinity names is there, with the star or the awakening that it asks for.</summary>
    /// <param name="needsOwner">To be there is enough for an affinity that asks for nothing else.</param>
    /// <param name="tells">An unknown general is logged.</param>
    private static bool FitsGeneral(QiheRow row, bool needsOwner, bool tells)
    {
        if (row is { cardStar: 0, cardWakeUp: 0 })
        {
            return needsOwner && row.card.Exists(id => Generals.GetCCardState(id).IsOwned);
        }
        foreach (var id in row.card)
        {
            if (Generals.GetCCardState(id).m_card == null)
            {
                if (tells)
                {
                    Log.Error($"cardId:{id}is not exist");
                }
                return false;
            }
        }
        return row.card.Select(id => Generals.GetCCardState(id)).Any(entry => entry is { IsOwned: true, m_card: { } card }
            && ((row.cardStar != 0 && card.m_starLevel >= row.cardStar) || (row.cardWakeUp != 0 && card.m_wakeUpSort >= row.cardWakeUp)));
    }
}
