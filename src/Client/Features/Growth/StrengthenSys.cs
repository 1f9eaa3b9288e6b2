/*
 * Compares the hero's scores in CombatValue with a reference and turns the ratio into words, sort
 * orders and red points. Init groups the table rows, reads the thresholds and subscribes to the
 * events that ask the server for the grade rewards; that answer arrives later through
 * SetGradeList. Two results are kept between calls: reading combats fills the borders that Pingfen
 * uses, and CheckItemRedPoint stores the flags that CheckTiSheng and isShowStrengthenRP only read.
 * So combats must be read before Pingfen, and the items checked before the summaries.
 */
using static tarvo.CS_CMD;

namespace Client;

/// <summary>
/// Says how strong the hero is for his level and where to grow: by the grade of his power, and by how each feature compares with what a
/// well-kept hero has. The rows of the go-stronger table stand in groups; group 0 has the ten features, in the order of <see cref="Feature"/>.
/// </summary>
[RegisterSystem(typeof(StrengthenSys), isInitNeed: false)]
public sealed class StrengthenSys : TCoreSystem<StrengthenSys>, IInitializeable, IResetable
{
    private const int PaidGroup = 4, Ready = 1;
    private const int Limits = 11, WeakWord = 2612325, FirstFeatureWord = 2612318, BandText = 2612309, LevelText = 2610204;

    /// <summary>
    /// Borders of ten level bands, each being the first level of the next band. They must rise, as
    /// QuJian takes the first one above the hero's level.
    /// </summary>
    private readonly int[] m_limits = new int[Limits];

    /// <summary>Thousandths of the reference: where the first bar begins, and the first three grades.</summary>
    private readonly int[] _shares = new int[4];
    /// <summary>
    /// Slot 0 is the start of the first bar, 1 to 4 are the grades. Slot 4 holds the whole
    /// reference total, from which the others are worked out.
    /// </summary>
    private readonly int[] m_combats = new int[5];
    /// <summary>
    /// Five words, indexed by how many of the four grades a power has reached.
    /// </summary>
    private readonly string[] str_pingfen = [Word(WeakWord), .. Enumerable.Range((int)EnumText.ET_FirstGrade, 4).Select(Word)];
    /// <summary>
    /// One flag for each feature and a last one for the grades, as CheckItemRedPoint last found
    /// them.
    /// </summary>
    private bool[] isAllRPShow = [];
    private int m_lower_limit;

    /// <summary>The features, by their place in group 0.</summary>
    private enum Feature
    {
        /// <summary>
        /// The number of a feature is also its index in m_list[0][0] and the right part of its
        /// row's ID, so the order here and in the table must change together.
        /// </summary>
        Equipment,
        Skills,
        Pets,
        Mounts,
        Generals,
        Fashion,
        Titles,
        Ornaments,
        Gems,
        Artifacts,
    }

    /// <summary>Group, target, item.</summary>
    public List<List<List<GoStronger>>> m_list { get; } = [];

    /// <summary>How many targets each group has; 0 for the features.</summary>
    public List<int> m_countList { get; } = [];

    /// <summary>0 too weak, 1 to be taken, 2 taken; for the four grades and the day. None until the server has answered.</summary>
    public List<int>? m_grade_list { get; private set; }

    /// <summary>Features; the red point behind the last is that of the grades.</summary>
    public int rightNum { get; private set; }

    /// <summary>
    /// Exclusive end of the band that QuJian found last; 100 until it is first called.
    /// </summary>
    public int m_upper_limit { get; private set; } = 100;

    /// <summary>
    /// In thousandths of the reference, like the three after it. The four must rise, because
    /// RightFixPingfen tests them in this order and stops at the first that lies above the score.
    /// </summary>
    public int m_entry_level { get; private set; }

    public int m_common_level { get; private set; }

    public int m_middle_level { get; private set; }

    public int m_excellent_level { get; private set; }

    /// <summary>The power at which each grade begins, reckoned anew. The first is where the first bar begins.</summary>
    public int[] combats
    {
        // Hands out the array itself, so one that a caller has kept changes with the next reading.
        get
        {
            UpdateCombatQuJian();
            return m_combats;
        }
    }

    public void Init()
    {
        // Comes before the handlers are added, so the flags have their length before an event can
        // lead to a check.
        InitUIData();
        EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, () =>
        {
            CombatValue.isCombatValueChanged = true;
            GetGradeList();
        });
        EventSys.Instance.AddHandler(Event.UI_Msg_AttackCombatValueChange, GetGradeList);
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, GetGradeList);
        InitVariable();
    }

    public void Reset()
    {
        // Only what belongs to the player goes. The lists built from the table stay, and so does
        // the length of the flags.
        m_grade_list = null;
        Array.Clear(isAllRPShow);
    }

    /// <summary>The ways of a target, the best first: open ones before locked ones, and before those that are used up today.</summary>
    public List<GoStronger>? GetRightItemList(int menuIndex, int itemIndex)
    {
        // Group 0 is refused because it holds features, not ways. An index past the end gives null
        // too.
        if (menuIndex <= 0 || m_list.ElementAtOrDefault(menuIndex)?.ElementAtOrDefault(itemIndex) is not { } ways)
        {
            return null;
        }
        // Sorts the stored list in place at each call, since the hero's level and today's counts
        // may have changed. The caller gets that same list.
        ways.Sort(SortRightItem);
        return ways;
    }

    /// <summary>The features that are open, the one most worth the trouble first.</summary>
    public List<GoStronger> GetOpenRightFixItem()
    {
        // A new list, so that moving the best one forward leaves m_list[0][0] in the order on
        // which the feature numbers rest.
        var open = (m_list.FirstOrDefault()?.FirstOrDefault() ?? []).Where(row => row.openlevel <= CombatValue.m_playerLv).ToList();
        if (open.MaxBy(WorthOf) is { } best)
        {
            open.Remove(best);
            open.Insert(0, best);
        }
        return open;
    }

    /// <summary>How a feature compares with what a well-kept hero of this level has.</summary>
    public string GetRightFixPingfen(int rightId, out double percent)
    {
        percent = 0;
        return rightId is < 0 or > (int)Feature.Artifacts ? "" : RightFixPingfen(ScoreOf((Feature)rightId), ReferenceOf((Feature)rightId), out percent);
    }

    public string RightFixPingfen(int curCombat, int perfectCombat, out double percent)
    {
        // A fraction despite its name, and above 1 when the hero exceeds the reference. With 450
        // of 600 it is 0.75, or 750 thousandths; were the limits 300, 500, 700 and 900, that would
        // pass three of them and give word 3 of 0 to 4. A reference of 0 gives the lowest word
        // instead of a division by zero.
        percent = perfectCombat == 0 ? 0 : (double)curCombat / perfectCombat;
        var thousandths = percent * 1000;
        return Word(FirstFeatureWord + (perfectCombat == 0 || thousandths < m_entry_level ? 0
            : thousandths < m_common_level ? 1 : thousandths < m_middle_level ? 2 : thousandths < m_excellent_level ? 3 : 4));
    }

    /// <summary>The levels that the hero is compared with.</summary>
    public string QuJian(int lv)
    {
        // The search starts at 1 so that a lower border exists; a level below the first border
        // therefore falls into the first band too. With borders 1, 20 and 40, level 25 finds 40
        // and shows 20 to 39.
        if (Array.FindIndex(m_limits, 1, limit => lv < limit) is > 0 and var next)
        {
            (m_lower_limit, m_upper_limit) = (m_limits[next - 1], m_limits[next]);
            return TextData.GetText(BandText, $"{m_lower_limit}", $"{m_upper_limit - 1}");
        }
        // The last level has gifts of its own.
        (m_lower_limit, m_upper_limit) = (lv, lv + 1);
        return TextData.GetText(LevelText, $"{lv}");
    }

    /// <summary>The grade of a power.</summary>
    public string Pingfen(int curCombat) => str_pingfen[m_combats.Skip(1).Count(grade => curCombat >= grade)];

    /// <summary>
    /// The answer comes later, and until then m_grade_list keeps its former value.
    /// </summary>
    public void GetGradeList() => CNetSys.Instance.SendNetMsg(CS_LOGIC_CMD_STRENGTHEN_REQUEST, null, SetGradeList);

    public bool CheckItemRedPoint(int rightId)
    {
        if (rightId < 0 || rightId > rightNum)
        {
            return false;
        }
        if (rightId == rightNum)
        {
            // The slot behind the features stands for the grades: one reward that is ready is
            // enough.
            return isAllRPShow[rightId] = m_grade_list?.Contains(Ready) == true;
        }
        // The table may hold more rows than there are known features; those have no check.
        if (rightId > (int)Feature.Artifacts)
        {
            return false;
        }
        return isAllRPShow[rightId] = CAccMgr.Instance.Level >= m_list[0][0][rightId].openlevel && HasRedPoint((Feature)rightId);
    }

    /// <summary>Some feature has something to do.</summary>
    public bool CheckTiSheng() => isAllRPShow.Take(rightNum).Contains(true);

    /// <summary>Some feature has something to do, or a grade's reward waits.</summary>
    public bool isShowStrengthenRP() => isAllRPShow.Contains(true);

    public bool CheckGoStrong() => TableLoader.Instance.All<GoStrongerGuide>().Any(HasSomethingToDo);

    public List<GoStrongerGuide> GetGoStrongerGuideList() => [.. TableLoader.Instance.All<GoStrongerGuide>().Where(HasSomethingToDo)];

    /// <summary>Tells the server where the player's strength lies.</summary>
    public void ReportGoStrongInfo()
    {
        // Rounds up, so a share of 0.751 is sent as 76, and a very small one still as 1 rather
        // than 0.
        int Percent(Feature feature)
        {
            GetRightFixPingfen((int)feature, out var percent);
            return (int)Math.Ceiling(percent * 100);
        }
        CNetSys.Instance.SendNetMsg(
            CS_LOGIC_CMD_STRENGTHEN_LOG,
            new()
            {
                strengthen_log = new()
                {
                    equipment = Percent(Feature.Equipment),
                    skill = Percent(Feature.Skills),
                    pet = Percent(Feature.Pets),
                    mount = Percent(Feature.Mounts),
                    card = Percent(Feature.Generals),
                    appearance = Percent(Feature.Fashion),
                    title = Percent(Feature.Titles),
                    shipin = Percent(Feature.Ornaments),
                    fuwen = Percent(Feature.Gems),
                    shenqi = Percent(Feature.Artifacts),
                },
            },
            null);
    }

    private static string Word(int text) => TextData.GetText(text);

    /// <summary>
    /// A row whose function is missing from the table is left out, as is one above the hero's
    /// level; the red point is asked last.
    /// </summary>
    private static bool HasSomethingToDo(GoStrongerGuide row) =>
        TableLoader.Instance.Find<ResOpenNewFunctionAdvance>(row.openfunctionadvandedID) is { } function
        && CAccMgr.Instance.Level >= function.ConditionLevel && RedPointSys.Instance.CheckRedPoint(row.TreeID, row.NodeName);

    /// <summary>
    /// Equipment has a flag of its own, the others ask nodes of the main graph. Artifacts are the
    /// last case and red if one of three nodes is.
    /// </summary>
    private static bool HasRedPoint(Feature feature)
    {
        static bool IsRed(string name) => RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, name);
        return feature switch
        {
            Feature.Equipment => EquipSys.Instance.m_isRedEquipRP,
            Feature.Skills => IsRed("jineng"),
            Feature.Pets => IsRed("chongwu"),
            Feature.Mounts => IsRed("zuoqi"),
            Feature.Generals => IsRed("wujiang"),
            Feature.Fashion => IsRed("shizhuang"),
            Feature.Titles => IsRed("chenghao"),
            Feature.Ornaments => IsRed("shipin"),
            Feature.Gems => IsRed("baoshi"),
            _ => IsRed("jadeseal") || IsRed("faqi") || IsRed("shendun"),
        };
    }

    /// <summary>
    /// Must pair with ReferenceOf case by case, or a score is measured against another feature's
    /// reference. The field names differ: Ornaments use the weapon figures in both, Gems use fuwen
    /// here and rune there.
    /// </summary>
    private static int ScoreOf(Feature feature) => feature switch
    {
        Feature.Equipment => CombatValue.m_equipCombat,
        Feature.Skills => CombatValue.m_skillCombat,
        Feature.Pets => CombatValue.m_petCombat,
        Feature.Mounts => CombatValue.m_mountsCombat,
        Feature.Generals => CombatValue.m_cardCombat,
        Feature.Fashion => CombatValue.m_clothesCombat,
        Feature.Titles => CombatValue.m_titleCombat,
        Feature.Ornaments => CombatValue.m_weaponCombat,
        Feature.Gems => CombatValue.m_fuwenCombat,
        _ => CombatValue.m_artifactCombat,
    };

    /// <summary>
    /// Without a reference each feature gets 0, which RightFixPingfen turns into the lowest word.
    /// </summary>
    private static int ReferenceOf(Feature feature) => CombatValue.m_rCG is not { } reference ? 0 : feature switch
    {
        Feature.Equipment => reference.equip,
        Feature.Skills => reference.skill,
        Feature.Pets => reference.pet,
        Feature.Mounts => reference.mount,
        Feature.Generals => reference.card,
        Feature.Fashion => reference.appearance,
        Feature.Titles => reference.title,
        Feature.Ornaments => reference.weapon,
        Feature.Gems => reference.rune,
        _ => reference.shenqi,
    };

    /// <summary>
    /// With times 3, a count of 2 leaves 1 and the way is still usable; a count of 3 uses it up.
    /// Without a daily status the difference is null, which fails the test, so the way counts as
    /// used up.
    /// </summary>
    private static bool IsUsedUp(GoStronger way) => way.times - DailySys.Instance.GetDailyStatusById(way.campaignID)?.m_totaltimes is not >= 1;

    private static int SortRightItem(GoStronger g1, GoStronger g2)
    {
        bool IsOpen(GoStronger way) => CombatValue.m_playerLv >= way.openlevel;
        if (!IsOpen(g1) || !IsOpen(g2))
        {
            // An open way goes before a locked one; of two locked ways, the one that opens at the
            // lower level comes first.
            return IsOpen(g1) ? -1 : IsOpen(g2) ? 1 : g1.openlevel.CompareTo(g2.openlevel);
        }
        // Ways with times 0 skip the daily count and are never used up. False sorts before true,
        // so usable ways lead, and among equals more stars win.
        var (isUsedUp1, isUsedUp2) = (g1.times > 0 && IsUsedUp(g1), g2.times > 0 && IsUsedUp(g2));
        return isUsedUp1 != isUsedUp2 ? isUsedUp1.CompareTo(isUsedUp2) : g2.stars.CompareTo(g1.stars);
    }

    private double WorthOf(GoStronger feature)
    {
        GetRightFixPingfen(feature.ID.right, out var percent);
        // Stars weighted by what is still lacking: 3 stars at 0.5 give 1.5 and beat 4 stars at
        // 0.75, which give 1. Above the reference the worth is negative.
        return feature.stars * (1 - percent);
    }

    private void InitUIData()
    {
        // A second run would append all rows again and shift the paid group's numbers once more.
        if (m_countList.Count > 0)
        {
            return;
        }
        foreach (var row in TableLoader.Instance.All<GoStronger>())
        {
            if (row.ID is { left: PaidGroup, sub: 0 } && !CSvrConfigSys.Instance.m_canPay)
            {
                // Its first way is to pay.
                if (row.ID.right == 0)
                {
                    continue;
                }
                // Closes the gap that the skipped row leaves: 1 becomes 0, 2 becomes 1. This
                // changes the table's row itself.
                row.ID.right--;
            }
            // A new group is appended, not placed by its number, so groups must appear in the
            // table in rising order without gaps, and so must the targets within them.
            if (row.ID.left >= m_countList.Count)
            {
                m_countList.Add(row.ID.sub + 1);
                m_list.Add([]);
            }
            else
            {
                m_countList[row.ID.left] = Math.Max(m_countList[row.ID.left], row.ID.sub + 1);
            }
            var targets = m_list[row.ID.left];
            if (row.ID.sub >= targets.Count)
            {
                targets.Add([]);
            }
            targets[row.ID.sub].Add(row);
        }
        if (m_countList.Count > 0)
        {
            // Cleared only after the loop, which counted group 0 like the others.
            m_countList[0] = 0;
        }
        rightNum = m_list.FirstOrDefault()?.FirstOrDefault()?.Count ?? 0;
        isAllRPShow = new bool[rightNum + 1];
    }

    private void InitVariable()
    {
        for (var i = 0; i < Limits; i++)
        {
            // Relies on the eleven limits having consecutive numbers in EnumConstants.
            m_limits[i] = ConstantsData.GetIntValue(EnumConstants.Strengthen_Zero_Limit + i);
        }
        (_shares[0], _shares[1]) = (ConstantsData.GetIntValue((int)EnumConstants.Strengthen_Zero_Level),
            ConstantsData.GetIntValue((int)EnumConstants.Strengthen_Entry_Level));
        (_shares[2], _shares[3]) = (ConstantsData.GetIntValue((int)EnumConstants.Strengthen_Common_Level),
            ConstantsData.GetIntValue((int)EnumConstants.Strengthen_Excellent_Level));
        (m_entry_level, m_common_level) =
            (ConstantsData.GetIntValue((int)EnumConstants.Strengthenmodel_Entry_Level),
                ConstantsData.GetIntValue((int)EnumConstants.Strengthenmodel_Common_Level));
        (m_middle_level, m_excellent_level) =
            (ConstantsData.GetIntValue((int)EnumConstants.Strengthenmodel_Middle_Level),
                ConstantsData.GetIntValue((int)EnumConstants.Strengthenmodel_Excellent_Level));
    }

    private void UpdateCombatQuJian()
    {
        // Runs before the reference total is read, so the borders rest on the figures it leaves.
        CombatValue.CaculateAttackCombatValue();
        m_combats[4] = CombatValue.m_rCG?.totalscore ?? 0;
        for (var i = 0; i < _shares.Length; i++)
        {
            // With a total of 50000 and a share of 600, the border is 30000. The product is taken
            // as long because 3000000 times 900 would already overflow an int.
            m_combats[i] = (int)((long)m_combats[4] * _shares[i] / 1000);
        }
    }

    private void SetGradeList(SCPackage package)
    {
        // An answer without the rewards leaves the former list and raises no event.
        if (package.body?.strengthenRewardsInfo is { } states)
        {
            m_grade_list = states.info;
            EventSys.Instance.AddEvent(Event.RedPoint_Strengthen_Grade);
        }
    }
}
