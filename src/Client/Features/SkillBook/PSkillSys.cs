namespace Client;

/// <summary>
/// The hero's skill book: what he has learnt, and for each series of weapons a tree that says which skill sits on which button in each of three
/// plans. Series count from 1 and stand in their order. The same routines build the trees of other players.
/// </summary>
[RegisterSystem(typeof(PSkillSys), isInitNeed: false)]
public sealed partial class PSkillSys : TCoreSystem<PSkillSys>, IInitializeable, IResetable
{
    /// <summary>The button whose cooldown all assaults share.</summary>
    public const string ASSAULTCDKEY = "X_A";

    /// <summary>The place of the peerless skill in <see cref="skill_unlock_level"/>.</summary>
    public const int PEERLESS_INDEX = 9;

    /// <summary>Buttons that nobody has to learn.</summary>
    public const string default_skill_keys = "5,9,Z,0";

    private const int Plans = 3, MenuGraph = 1;
    internal const string SkillMap = "skill_weapon_map", KeyMap = "weapon_key_map", WeaponMap = "weapon_map";

    /// <summary>The button of each slot of a plan.</summary>
    public static readonly string[] index_to_key = ["X", "1", "2", "3", "4", "6", "5", "Z"];

    public static readonly Dictionary<int, SkillKeyInfo> m_skillKeyDic = [];

    /// <summary>The hero's level at which the skill of each column of the level table can first be had.</summary>
    public readonly int[] skill_unlock_level = [.. Enumerable.Repeat(int.MaxValue, PEERLESS_INDEX + 1)];

    /// <summary>The plan that the window edits.</summary>
    public readonly List<PSkill> m_tempEquipedSkill = [];

    /// <summary>The series on each tab of the window.</summary>
    public readonly Dictionary<int, int> m_DicSkillIndex = [];

    public int skill_max_level = -1;
    public int m_remainSkillPoint;

    /// <summary>When the next point comes, in the server's seconds.</summary>
    public long m_addPointTime;

    /// <summary>How often points were bought today.</summary>
    public int m_buyTimes;

    /// <summary>What the hero has learnt, as the server last said.</summary>
    public List<SkillInfo> m_ListWeaponSkillInfo = [];

    /// <summary>The hero's trees.</summary>
    public List<PSkillTree> m_weaponList = [];

    public PSkillTree? m_currentTree;

    /// <summary>The skills on the buttons 1 to 4 in each plan, series by series.</summary>
    public List<skillKeyInfo> m_skillChangeInfo = [];

    private bool is_get_unlock_level;
    private bool m_initOrHasUnlockedSkill;

    /// <summary>The slot of a button; -1 for none.</summary>
    public static int KeyToIndex(string key) => Array.IndexOf(index_to_key, key);

    public void Init()
    {
        var (events, dots) = (EventSys.Instance, RedPointSys.Instance);
        events.AddHandler(Event.SysResetEvt5AM, Reset5AM);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_INFO_NEW, InitSkillPoint);
        GetUnlockLevel();
        foreach (var (index, key) in index_to_key.Index())
        {
            m_skillKeyDic[index] = new(index, key, skill_unlock_level[key == SkillKey.Peerless ? PEERLESS_INDEX : index]);
        }
        dots.SetGraphNodeFunc(MenuGraph, "xiangqing", ShouldShowMainCitySkillRedPoint);
        dots.SetGraphNodeFunc(MenuGraph, "zhuangpei", ShouldShowZhuangpeiRedPoint);
        dots.SetGraphNodeFunc(MenuGraph, "ico_skill", () => CheckCanUnlockVIPSkill() && Array.Exists(TableLoader.Instance.All<SkillDetail>(), CanTakeAsPatron));
        events.AddHandler(Event.EnterMainCityAfterLogin, () => events.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.skill));
    }

    public void Reset()
    {
        m_weaponList.Clear();
        m_tempEquipedSkill.Clear();
        m_skillChangeInfo = [];
        m_ListWeaponSkillInfo = [];
        m_currentTree = null;
        m_initOrHasUnlockedSkill = false;
        (m_remainSkillPoint, m_addPointTime, m_buyTimes) = (0, 0, 0);
        CComboMgr.RemoveComboByName(CComboMgr.Self);
        NewSkillDetailWindow.SetWeaponSkillType(0);
    }

    public void Reset5AM() => m_buyTimes = 0;

    /// <summary>Reads from the level table when each skill can be had, and how high skills go.</summary>
    public void GetUnlockLevel()
    {
        if (is_get_unlock_level)
        {
            return;
        }
        is_get_unlock_level = true;
        var highest = 0;
        foreach (var row in TableLoader.Instance.All<PlayerSkillLevelUp>())
        {
            foreach (var (slot, needs) in row.skill.Take(skill_unlock_level.Length).Index())
            {
                skill_unlock_level[slot] = needs.level == 0 ? skill_unlock_level[slot] : Math.Min(skill_unlock_level[slot], needs.level);
                (highest, skill_max_level) = needs.level >= highest ? (needs.level, row.ID) : (highest, skill_max_level);
            }
        }
    }

    /// <summary>The server tells of new or changed skills.</summary>
    public void CbkInitPSkill(SCPackage package) => InitPSkill(package, false);

    /// <param name="package">With all that the hero has learnt.</param>
    /// <param name="is_first">It is the answer at sign-in, which also has the buttons.</param>
    public void InitPSkill(SCPackage? package, bool is_first)
    {
        if ((is_first ? package?.body?.SkillDataRsp?.skill_data_Rsp : package?.body?.skillnewRsp?.new_skill_Rsp) is not { } learnt)
        {
            Log.Error("InitPSkill msg or something in msg is null!!!");
            return;
        }
        if (is_first && package?.body?.SkillDataRsp is { } login)
        {
            (m_buyTimes, m_skillChangeInfo) = (login.point_buycount, login.key_info?.type ?? []);
        }
        (m_ListWeaponSkillInfo, m_initOrHasUnlockedSkill) = (learnt, false);
        GetUnlockLevel();
        foreach (int series in Indexed.GetKeysFromMap(WeaponMap) ?? [])
        {
            InitSkillWithSkillList(m_weaponList, learnt, series);
        }
        foreach (var (tree, keys) in m_weaponList.Zip(m_skillChangeInfo))
        {
            tree.m_way = tree.m_usingWay = keys.skill_way;
        }
        RefreshData(m_weaponList, null, -1);
        if (m_initOrHasUnlockedSkill)
        {
            CComboMgr.RefreshData(m_weaponList);
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshSecondSkillWindow);
    }

    /// <summary>Fills the tree of a series from what somebody has learnt. The buttons are laid out as the hero's.</summary>
    public void InitSkillWithSkillList(List<PSkillTree> trees, List<SkillInfo>? skills, int series, bool isSkipped = false)
    {
        var keys = m_skillChangeInfo.ElementAtOrDefault(series - 1);
        foreach (var (slot, key) in index_to_key.Index())
        {
            if (Candidates(series, key) is not [var first, ..] candidates)
            {
                continue;
            }
            // A plan that names nothing useful keeps the skill of the plan before.
            var chosen = key is SkillKey.Dodge or SkillKey.ChangeWeapon1 ? new SkillInfo { id = first } : null;
            for (var plan = 1; plan <= Plans; plan++)
            {
                var named = slot is >= 1 and <= 4 && keys != null
                    ? (plan == 1 ? keys.skillId : plan == 2 ? keys.skillId2 : keys.skillId3).ElementAtOrDefault(slot - 1)
                    : 0;
                if (named >= 1)
                {
                    // Others needn't have learnt what the hero has laid there.
                    chosen = Learnt(named) ?? chosen ?? candidates.Select(Learnt).FirstOrDefault(skill => skill != null);
                }
                else if (keys != null || m_skillChangeInfo.Count == 0)
                {
                    chosen = candidates.Select(Learnt).FirstOrDefault(skill => skill != null) ?? new() { id = first };
                }
                if (chosen is { id: not 0 })
                {
                    AddSkill(trees, chosen.id, chosen.lev, chosen.adv, key, plan);
                }
            }
        }
        if ((m_weaponList.ElementAtOrDefault(series - 1)?.m_usingWay ?? keys?.skill_way) is { } way)
        {
            trees.Find(tree => tree.m_id == series)?.m_usingWay = way;
        }

        SkillInfo? Learnt(int id) => skills?.Find(skill => skill.id == id);
    }

    public void AddSkill(List<PSkillTree> trees, int id, int level, int adv, string key, int plan)
    {
        if (Indexed.GetEntryFromMap(SkillMap, id) is not ResCombo row)
        {
            return;
        }
        var slot = KeyToIndex(key);
        if (!trees.Exists(tree => tree.m_id == row.NeedWeapon))
        {
            m_initOrHasUnlockedSkill = true;
            if (new PSkillTree(row.NeedWeapon) is { m_available: true } grown)
            {
                trees.Add(grown);
            }
        }
        foreach (var tree in trees.Where(tree => tree.m_id == row.NeedWeapon))
        {
            m_initOrHasUnlockedSkill |= tree.m_skillList[slot].data is not { m_level: >= 1 };
            (tree.PlanOf(plan) ?? tree.m_skillList3)[slot].data = new(id, level, slot, adv);
        }
    }

    /// <summary>The skills of the hero of the prologue, who has no book yet.</summary>
    public List<PSkillTree> GenTutorialSkills(int series, List<PSkillTree>? trees)
    {
        const int Slots = 6, LevelRow = 60;
        List<SkillInfo> skills = [];
        for (var slot = 0; slot < Slots; slot++)
        {
            if (Candidates(series, index_to_key[slot]).DefaultIfEmpty().Min() is not 0 and var id)
            {
                skills.Add(new() { id = id, lev = GetSkillLevelUpData(LevelRow)?.skill.ElementAtOrDefault(slot)?.level ?? 1 });
            }
        }
        InitSkillWithSkillList(trees ??= [], skills, series);
        return trees;
    }

    /// <summary>Takes new levels into a tree, or without any reckons its totals anew, and tells the hero.</summary>
    /// <param name="trees">Where the tree is.</param>
    /// <param name="skills">The skills that have changed.</param>
    /// <param name="series">-1 for that of the weapon in hand.</param>
    public void RefreshData(List<PSkillTree> trees, List<SkillInfo>? skills, int series)
    {
        series = series == -1 ? EquipSys.Instance.GetCurMainWeaponSet() : series;
        if (trees.Find(tree => tree.m_id == series) is { } found)
        {
            if (skills != null)
            {
                RefreshSKillTreeLev(found, skills);
            }
            else
            {
                found.UpdateData();
            }
        }
        if (GameActorManager.ThisInstance.GetHero() is { } hero)
        {
            hero.attributeComponent.creatureData.m_skill_tree_list = m_weaponList;
            hero.SendActorComponentEvent(default(ActorRefreshSkillEvent));
        }
    }

    public void RefreshSKillTreeLev(PSkillTree tree, List<SkillInfo> skills)
    {
        for (var plan = 1; plan <= Plans; plan++)
        {
            skills.ForEach(skill => RefreshSkillListLev(tree.PlanOf(plan)!, skill));
        }
    }

    public void RefreshSkillListLev(PPSkill[] slots, SkillInfo record)
    {
        if (Array.Find(slots, slot => slot.data?.m_id == record.id)?.data is { } skill)
        {
            (skill.m_adv, skill.m_level) = (record.adv > 0 ? record.adv : skill.m_adv, record.lev > 0 ? record.lev : skill.m_level);
        }
    }

    /// <summary>The series that the hero has come first.</summary>
    public void SortSkillTreeList() => m_weaponList.Sort((one, other) =>
        (!EquipSys.Instance.CheckHasUnlockWeapon(one.m_id), one.m_id).CompareTo((!EquipSys.Instance.CheckHasUnlockWeapon(other.m_id), other.m_id)));

    /// <summary>The tables, with the indexes over the combos.</summary>
    internal static TableLoader Indexed
    {
        get
        {
            var tables = TableLoader.Instance;
            if (tables.GetKeysFromMap(WeaponMap) == null)
            {
                tables.GenMap<ResComBoList>(SkillMap, nameof(ResCombo.SkillID));
                tables.GenMap<ResComBoList>(KeyMap, nameof(ResCombo.NeedWeapon), nameof(ResCombo.Key));
                tables.GenMap<ResComBoList>(WeaponMap, nameof(ResCombo.NeedWeapon));
            }
            return tables;
        }
    }

    /// <summary>The skills of all steps of a button.</summary>
    private static List<int> Candidates(int series, string key) =>
        Indexed.GetListFromMap(KeyMap, series, key)?.ConvertAll(id => ((ResCombo)TableLoader.Instance.GetEntry<ResComBoList>(id)!).SkillID) ?? [];
}
