/*
 * Holds one epic part: what the server told of it, and the numbers worked out from the tables.
 * Initialize stores the server's fields, finds the row of the level, and from it sets the
 * experience inside the level, the attributes and the score. These agree with each other as long
 * as changes come through Initialize or Refresh, which skips the work if nothing is new. A lookup
 * gives null where the table has no row, which means no attributes or no next level.
 */
namespace Client;

/// <summary>One of the eight epic parts, as the server last told of it.</summary>
public sealed class EpicEquip
{
    private const int Function = 423000;

    /// <summary>The texts that name its attributes.</summary>
    private static readonly int[] s_names = [2660001, 2660000, 2660002, 2660003, 2660006, 2660004, 2660005, 2660017, 2660018];

    public int ID, level;

    /// <summary>Inside the level, out of <see cref="needExp"/>.</summary>
    public int levelExp;

    public bool active;
    public int refine;
    public EpicEquipAttributeSet attr = new();

    /// <summary>The power of the part's level, without its grade.</summary>
    public int score;

    public int needExp;

    private int _totalExp;

    public EpicEquip(EpicEquipPartInfo info)
        : this(info.part, info.adv, info.exp_num, info.is_open, info.refine) { }

    public EpicEquip(int id, int level, int totalExp, bool active, int refine) => Initialize(id, level, totalExp, active, refine);

    public ResEpicEquip? config => TableLoader.Instance.Find<ResEpicEquip>(ID);

    public ResEpicEquipUpgrade? upgradeConfig => LevelRow(level);

    public bool isMaterialEnough => config is { } row && PackSys.Instance.GetSPItemCountByID(row.unlockcostID) >= row.unlockcostNum;

    public bool canActive => isMaterialEnough && !active && OpenFunctionAdvanceSys.Instance.CheckConditionFitById(Function);

    public float expPercent => (float)levelExp / needExp;

    public ResEpicEquipUpgrade? LevelRow(int at) => TableLoader.Instance.Find<ResEpicEquipUpgrade>(new EpicEquipUpgradeID { type = ID, level = at });

    public ResEpicEquipRefine? GradeRow(int at) => TableLoader.Instance.Find<ResEpicEquipRefine>(new EpicEquipRefineID { type = ID, refine = at });

    public void Initialize(int id, int level, int totalExp, bool active, int refine)
    {
        ID = id;
        this.level = level;
        _totalExp = totalExp;
        this.active = active;
        this.refine = refine;
        // Experience is counted from the start, not per level. With 1000 in the previous row, 1500
        // in this one and a total of 1200, levelExp is 200 and needExp is 500. Without a row for
        // the level both are 0. ID must be set by now, because the lookup uses it.
        var before = LevelRow(level - 1)?.expNum ?? 0;
        (levelExp, needExp) = upgradeConfig is { } row ? (totalExp - before, row.expNum - before) : default;
        SetAttr();
    }

    public void Refresh(EpicEquipPartInfo info)
    {
        if ((info.part, info.adv, info.exp_num, info.is_open, info.refine) != (ID, level, _totalExp, active, refine))
        {
            Initialize(info.part, info.adv, info.exp_num, info.is_open, info.refine);
        }
    }

    public void SetAttr() => (attr, score) = upgradeConfig is { } row ? (new EpicEquipAttributeSet(row, GradeRow(refine)), row.score) : (new(), 0);

    public EpicEquipAttributeSet? GetNextAttr() => LevelRow(level + 1) is { } row ? new(row, GradeRow(refine)) : null;

    /// <summary>The attributes that it has, by name: now, and as they would be at another grade.</summary>
    public List<(string Name, int Now, int Then)> CompareWithGrade(ResEpicEquipRefine? other)
    {
        // Swaps the bonus of one grade for that of the other: with 150 now, 30 of it from the own
        // grade, and 20 from the other, Then is 140. Names are found by index, so s_names must
        // keep the order of Values.
        int[] own = new EpicEquipAttributeSet(GradeRow(refine)).Values, then = new EpicEquipAttributeSet(other).Values;
        return [.. attr.Values.Select((now, i) => (Name: TextData.GetText(s_names[i]) + ":", Now: now, Then: now + then[i] - own[i]))
            .Where(line => line.Now > 0)];
    }
}
