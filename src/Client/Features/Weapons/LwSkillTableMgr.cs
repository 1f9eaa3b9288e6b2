namespace Client;

/// <summary>The skills that a collection of legend weapons teaches: several lines, each with its levels.</summary>
public sealed class LwSkillTableMgr
{
    private readonly Dictionary<int, Dictionary<int, LegendWeaponSkill>> _skillDic = [];
    private readonly List<int> _typeList = [];

    public LwSkillTableMgr()
    {
        foreach (var line in TableLoader.Instance.All<LegendWeaponSkill>().GroupBy(row => row.type))
        {
            _typeList.Add(line.Key);
            _skillDic[line.Key] = line.DistinctBy(row => row.level).ToDictionary(row => row.level);
        }
        SkillCount = _typeList.Count;
    }

    public int SkillCount { get; set; }

    public LegendWeaponSkill? GetInfo(int id) => TableLoader.Instance.Find<LegendWeaponSkill>(id);

    public LegendWeaponSkill? GetInfo(int type, int level) => GetDicByType(type)?.GetValueOrDefault(level);

    public List<int> GetTypeList() => _typeList;

    public Dictionary<int, LegendWeaponSkill>? GetDicByType(int type) => _skillDic.GetValueOrDefault(type);

    /// <summary>The number of a skill's next level; at its top level its own.</summary>
    public int GetNextLevelSkillId(int currSkillId) => GetNextLevelSkill(currSkillId)?.ID ?? currSkillId;

    public LegendWeaponSkill? GetNextLevelSkill(int currSkillId) =>
        GetInfo(currSkillId) is { } row ? GetInfo(row.type, row.level + 1) ?? GetInfo(row.type, row.level) : null;
}
