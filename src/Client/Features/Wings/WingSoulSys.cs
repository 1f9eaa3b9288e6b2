namespace Client;

/// <summary>The souls of wings: one for each grade, with five attributes whose levels open the skills of the series.</summary>
[RegisterSystem(typeof(WingSoulSys), isInitNeed: false)]
public sealed class WingSoulSys : TCoreSystem<WingSoulSys>, IInitializeable, IResetable
{
    public const int Attributes = 5, Skills = 5;

    private const string Dot = "wingsoul";

    /// <summary>The one that is worn.</summary>
    public WingSoulSkill? m_wingSoulSkill;

    private readonly List<ResWingRune> m_wingSoulList = [];
    private readonly List<WingRuneSkill> m_wingSoulSkillList = [];
    private readonly Dictionary<int, List<WingSoul>> m_wingSoulDic = [];
    private readonly Dictionary<int, List<int>> m_wingSoulSkillDic = [];

    public enum WingSoulState
    {
        Locked,
        UnlockEnable,
        Unlocked,
    }

    public static int TopLevel => ConstantsData.GetIntValue(970010);

    public static int Grades => ConstantsData.GetIntValue(970012);

    private static int SkillLevels => ConstantsData.GetIntValue(970011);

    public void Init()
    {
        m_wingSoulList.Clear();
        m_wingSoulList.AddRange(TableLoader.Instance.All<ResWingRune>());
        m_wingSoulSkillList.Clear();
        m_wingSoulSkillList.AddRange(TableLoader.Instance.All<WingRuneSkill>());
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckRedPoint);
    }

    public void Reset()
    {
        m_wingSoulDic.Clear();
        m_wingSoulSkillDic.Clear();
        m_wingSoulSkill = null;
    }

    public void InitWingSoulData(List<WingInfo>? wingInfo, WingSoulSkill? skillInfo)
    {
        m_wingSoulSkill = skillInfo;
        if (wingInfo is { Count: > 0 })
        {
            wingInfo.ForEach(wing => (m_wingSoulDic[wing.wing_id], m_wingSoulSkillDic[wing.wing_id]) = (wing.wing_soul, wing.wing_soul_skills));
            RefreshRedPoint();
        }
    }

    public ResWingRune? GetGetWingSoulCfg(int idType, int idGrade, int level) =>
        m_wingSoulList.Find(row => (row.ID.type, row.ID.grade, row.ID.level) == (idType, idGrade, level));

    public WingRuneSkill? GetWingSoulSkillCfg(int wingId, int skillId, int level) =>
        m_wingSoulSkillList.Find(row => (row.ID.type, row.ID.skillId, row.ID.skillLv) == (wingId, skillId, level));

    public List<WingSoul>? GetWingSoulDataByIdType(int idType) => m_wingSoulDic.GetValueOrDefault(idType);

    public List<WingSoul> GetActiveWingSoulData(int idType) => GetWingSoulDataByIdType(idType)?.FindAll(soul => soul.if_activate) ?? [];

    /// <summary>Each attribute's levels over all souls of the series.</summary>
    public List<int> GetAttrLvList(int wingId) =>
        [.. Enumerable.Range(0, Attributes).Select(i => GetWingSoulDataByIdType(wingId)?.Sum(soul => soul.attr_level.ElementAtOrDefault(i)) ?? 0)];

    public WingSoulState GetWingSoulState(int idType, int idGrade) =>
        WingSys.Instance.GetWingByType(idType) is not { m_star: not 0 } wing || !(wing.m_grade >= GetGetWingSoulCfg(idType, idGrade, 1)?.unlockGrade)
            ? WingSoulState.Locked
        : GetWingSoulDataByIdType(idType) is not { Count: > 0 } souls || souls.Exists(soul => !soul.if_activate && soul.adv == idGrade)
        ? WingSoulState.UnlockEnable
        : WingSoulState.Unlocked;

    /// <summary>0 while the needs of the first level are not met.</summary>
    public int GetCurWingSoulSkillLevel(int wingId, int skillId)
    {
        var levels = GetAttrLvList(wingId);
        return Enumerable.Range(1, SkillLevels).TakeWhile(level => GetWingSoulSkillCfg(wingId, skillId, level)?.IsReachedBy(levels) == true).Count();
    }

    public WingSoulSkillState GetCurWingSoulSkillState(int wingId, int skillId) =>
        m_wingSoulSkillDic.GetValueOrDefault(wingId)?.Contains(skillId) == true ? WingSoulSkillState.Unlocked
        : GetCurWingSoulSkillLevel(wingId, skillId) > 0 ? WingSoulSkillState.UnlockEnable : WingSoulSkillState.Locked;

    public bool CheckWingSoulCanActiveByWingId(int wingId) =>
        Enumerable.Range(1, Grades).Any(grade => GetWingSoulState(wingId, grade) == WingSoulState.UnlockEnable);

    public bool CheckWingSoulSkillCanActiveByWingId(int wingId) =>
        Enumerable.Range(1, Skills).Any(skill => GetCurWingSoulSkillState(wingId, skill) == WingSoulSkillState.UnlockEnable);

    public bool CheckWingSoulCanActive() => WingSys.Instance.GetWingSeriesList().Exists(CheckWingSoulCanActiveByWingId);

    public bool CheckWingSoulSkillCanActive() => WingSys.Instance.GetWingSeriesList().Exists(CheckWingSoulSkillCanActiveByWingId);

    public bool CheckRedPoint() => CheckWingSoulCanActive() || CheckWingSoulSkillCanActive();

    public void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    public void ReqActiveWingSoul(int idType, int idGrade) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_WING_SOUL_ACTIVATE, new() { wingSoulActivateSlot = new() { wing_id = idType, wing_slot = idGrade } }, answer =>
        {
            answer.body?.haveWingInfo?.wing_list.ForEach(wing => m_wingSoulDic[wing.wing_id] = wing.wing_soul);
            EventSys.Instance.AddEvent(Event.RefreshWingSoulUI);
            RefreshRedPoint();
        });

    /// <param name="idType">The series.</param>
    /// <param name="idGrade">The soul.</param>
    /// <param name="useItemNum">More items make success likelier.</param>
    /// <param name="isSpecial">The attribute is chosen, at a price.</param>
    /// <param name="attrIndex">Which, from 1 on.</param>
    public void ReqStrengthenWingSoul(int idType, int idGrade, int useItemNum, bool isSpecial, int attrIndex) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_WING_SOUL_STRENGTHEN,
        new() { wingSoulStrengthen = new() { wing_id = idType, wing_slot = idGrade, use_item_num = useItemNum, is_special = isSpecial, attr_num = attrIndex } },
        answer =>
        {
            const int Miss = 0, Success = 1;
            if (answer.body?.wingSoulStrengthen is not { } result)
            {
                return;
            }
            if (result.adv == Success)
            {
                var (index, before) = (result.attr_num - 1, 0);
                if (GetWingSoulDataByIdType(idType)?.Find(soul => soul.adv == idGrade)?.attr_level is { } levels && index >= 0 && index < levels.Count)
                {
                    (before, levels[index]) = (levels[index], result.all_adv);
                }
                EventSys.Instance.AddEvent(Event.WingSoulStrengthSucc, new WingSoulStrength(idType, idGrade, attrIndex, result, before));
            }
            else if (result.adv == Miss)
            {
                EventSys.Instance.AddEvent(Event.WingSoulStrengthFail);
            }
            if (result.adv is Miss or Success)
            {
                EventSys.Instance.AddEvent(Event.RefreshWingSoulUI);
            }
            RefreshRedPoint();
        });

    /// <summary>Wears a skill.</summary>
    public void ReqWingSoulSkill(int idType, int skillId) => SendSkill(CS_CMD.CS_LOGIC_CMD_WING_SOUL_SKILL_WEAR, idType, skillId, () =>
    {
        m_wingSoulSkill = new() { wing_id = idType, skill_id = skillId };
        EventSys.Instance.AddEvent(Event.RefreshWingSoulSkillUI);
    });

    public void ReqWingSoulSkillActive(int idType, int skillId, Action? callback) =>
        SendSkill(CS_CMD.CS_LOGIC_CMD_WING_SOUL_SKILL_ACTIVATE, idType, skillId, () =>
    {
        m_wingSoulSkillDic[idType] = [.. (m_wingSoulSkillDic.GetValueOrDefault(idType) ?? []).Union([skillId])];
        EventSys.Instance.AddEvent(Event.RefreshWingSoulSkillUI);
        callback?.Invoke();
        RefreshRedPoint();
    });

    private static void SendSkill(CS_CMD command, int idType, int skillId, Action done) =>
        CNetSys.Instance.SendNetMsg(command, new() { wingSoulSkill = new() { wing_id = idType, skill_id = skillId } }, _ => done());
}
