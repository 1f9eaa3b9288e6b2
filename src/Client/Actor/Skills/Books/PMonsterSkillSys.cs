using PPSkill = Client.PSkillSys.PPSkill;
using PSkill = Client.PSkillSys.PSkill;
using PSkillTree = Client.PSkillSys.PSkillTree;

namespace Client;

/// <summary>A creature's skill book: for each series of weapons a tree like the hero's.</summary>
public sealed class PMonsterSkillSys
{
    public const int PEERLESS_INDEX = 4, PASSIVE_INDEX = 5, QTE_INDEX = 6, DODGE_INDEX = 7;

    /// <summary>The button of each slot. The last two belong to no weapon.</summary>
    public static readonly string[] index_to_key = ["X", "1", "2", "3", "6", "7", "8", "5"];

    public readonly string[] weapon_nameIcon = ["tittle_skill_dd", "tittle_skill_ys", "tittle_skill_sr"];
    public readonly string[] weapon_icon = ["ico_skill_dd", "ico_skill_ys", "ico_skill_sr"];

    /// <summary>For each slot of a tree, the level at which it opens and how far its skill grows.</summary>
    public readonly int[] skill_unlock_level = [-1, -1, -1, -1, -1, -1], skill_max_level = [-1, -1, -1, -1, -1, -1];

    public readonly int[] qte_dodge_unlock_lv = [0, 0];
    public readonly PPSkill m_qteSkill = new(), m_dodgeSkill = new();

    public int m_remainSkillPoint, m_buyTimes;

    /// <summary>When the next point comes, in the server's seconds.</summary>
    public long m_addPointTime;

    public List<PSkillTree> m_weaponList = [];

    /// <summary>The tree of the weapon in hand; at first the first one.</summary>
    public PSkillTree? m_currentTree;

    private bool is_get_unlock_level;
    private int m_justLvlUpedSkillId;

    public static int KeyToIndex(string key) => Array.IndexOf(index_to_key, key, 0, QTE_INDEX);

    /// <summary>Shares the trees of somebody's data, or else grows them from what the server says is learnt.</summary>
    public void InitPSkill(List<SkillInfo> skills, bool is_first, PlayerData? playerData)
    {
        if (playerData != null)
        {
            m_weaponList = playerData.m_skill_tree_list ?? [];
        }
        else
        {
            GetUnlockLevel();
            foreach (var (place, weapon) in TableLoader.Instance.All<ResCombo>().Select(row => row.NeedWeapon).Distinct().Index())
            {
                for (var slot = 0; slot <= (place == 0 ? DODGE_INDEX : PASSIVE_INDEX); slot++)
                {
                    Fill(slot == QTE_INDEX ? 0 : weapon, slot, skills);
                }
            }
        }
        m_currentTree = m_weaponList.FirstOrDefault();
        RefreshData();
    }

    public void AddSkill(int skill_id, int skill_level, string key)
    {
        var slot = Array.IndexOf(index_to_key, key);
        if (slot >= QTE_INDEX)
        {
            (slot == QTE_INDEX ? m_qteSkill : m_dodgeSkill).data = new(skill_id,
                CAccMgr.Instance.Level >= qte_dodge_unlock_lv[slot - QTE_INDEX] ? 1 : 0, slot, 0);
        }
        else if (slot >= 0 && ComboOf(skill_id) is { NeedWeapon: var weapon })
        {
            if (!m_weaponList.Exists(tree => tree.m_id == weapon) && new PSkillTree(weapon) is { m_available: true } grown)
            {
                m_weaponList.Add(grown);
            }
            m_weaponList.FindAll(tree => tree.m_id == weapon).ForEach(tree => tree.m_skillList[slot].data = new(skill_id, skill_level, slot, 0));
        }
    }

    public void GetUnlockLevel()
    {
        if (is_get_unlock_level)
        {
            return;
        }
        is_get_unlock_level = true;
        var rows = TableLoader.Instance.All<PlayerSkillLevelUp>();
        for (var slot = 0; slot <= PASSIVE_INDEX; slot++)
        {
            skill_unlock_level[slot] = rows.FirstOrDefault(row => row.skill.ElementAtOrDefault(slot)?.level > 0)?.ID ?? -1;
            skill_max_level[slot] = rows.MaxBy(row => row.ID)?.skill.ElementAtOrDefault(slot)?.level ?? -1;
        }
    }

    public void RefreshData() => m_weaponList.ForEach(tree => tree.UpdateData());

    /// <summary>Slots behind an empty one don't count.</summary>
    public PSkill? GetSkillByWeaponAndKey(int weapon, string key) => m_weaponList.Where(tree => tree.m_id == weapon).SelectMany(tree => tree.m_skillList)
        .FirstOrDefault(slot => slot.data == null || slot.data.m_key == key)?.data;

    public int GetWeaponLevelById(int id) => m_weaponList.Find(tree => tree.m_id == id)?.m_level ?? 0;

    /// <summary>Any step of a chain has the level of the skill on its button.</summary>
    public int GetSkillLvById(int id)
    {
        var series = EquipSys.Instance.GetCurMainWeaponSet();
        if (m_weaponList.FindLast(tree => tree.m_id == series) is not { } inHand)
        {
            return Lacks($"[SKILL SYS] can't get skill tree by weapon id {series}");
        }
        return SlotOf(inHand, id)?.data!.m_level ?? (ComboOf(id) is { } row
            ? GetSkillByWeaponAndKey(row.NeedWeapon, row.Key)?.m_level ?? Lacks($"[SKILL SYS] can't get skill by weapon {row.NeedWeapon} and key{row.Key} ")
            : Lacks($"[SKILL SYS] can't get skill by id {id}"));

        static int Lacks(string what)
        {
            Log.Error(what);
            return 0;
        }
    }

    public PSkill? GetSkillById(int id) => SlotOf(m_currentTree, id)?.data;

    public void SkillLevelUp(SCLevupSkillRsp reply)
    {
        if (reply.info is [var raised, ..] && SlotOf(m_currentTree, raised.id) is { } slot)
        {
            m_justLvlUpedSkillId = raised.id;
            slot.data = new(raised.id, raised.lev, Array.IndexOf(m_currentTree!.m_skillList, slot), 0);
            SendGetSkillpointMsg();
        }
    }

    /// <summary>Tells it once.</summary>
    public int GetJustLvlUpedSkillId()
    {
        (var id, m_justLvlUpedSkillId) = (m_justLvlUpedSkillId, 0);
        return id;
    }

    public void SendGetSkillpointMsg() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_SKILL_UPDATAUI, new(), OnSkillPoints);

    public void SetPoint(SCSkillUpdataUIRsp answer) =>
        (m_remainSkillPoint, m_addPointTime) = (answer.skillpoint, answer.nextaddsecs + (long)TimerSys.Instance.GetCurrentDateTime());

    private static ResCombo? ComboOf(int skill) => PSkillSys.Indexed.GetEntryFromMap(PSkillSys.SkillMap, skill) as ResCombo;

    private static PPSkill? SlotOf(PSkillTree? tree, int id) => tree?.m_skillList.FirstOrDefault(slot => slot.data?.m_id == id);

    /// <summary>Fills a slot with the first of a button's skills that is learnt, else with its lowest at level 0.</summary>
    private void Fill(int weapon, int slot, List<SkillInfo> skills)
    {
        List<int> ids = [.. TableLoader.Instance.All<ResCombo>().Where(row => row.NeedWeapon == weapon && row.Key == index_to_key[slot])
            .Select(row => row.SkillID).Take(slot >= QTE_INDEX ? 1 : int.MaxValue)];
        if (ids.Count > 0)
        {
            var learnt = ids.Select(id => skills.Find(skill => skill.id == id)).FirstOrDefault(skill => skill != null);
            AddSkill(learnt?.id ?? ids.Min(), learnt?.lev ?? 0, index_to_key[slot]);
        }
    }

    private void OnSkillPoints(SCPackage package)
    {
        if (package.body?.SkillUpdataUIRsp is { } answer)
        {
            SetPoint(answer);
        }
        else
        {
            Log.Error("CS_LOGIC_CMD_SKILL_UPDATAUI receive null");
        }
    }
}
