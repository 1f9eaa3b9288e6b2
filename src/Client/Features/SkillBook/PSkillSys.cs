namespace Client;

/// <summary>The hero's skill book.</summary>
[Pending]
[RegisterSystem(typeof(PSkillSys), isInitNeed: false)]
public sealed class PSkillSys : TCoreSystem<PSkillSys>
{
    /// <summary>The button whose cooldown all assaults share.</summary>
    public const string ASSAULTCDKEY = "X_A";

    /// <summary>The hero's skills, a tree for each series of weapons.</summary>
    public List<PSkillTree> m_weaponList { get; } = [];

    public PSkillTree? GetPSkillTreeByID(int series) => m_weaponList.Find(tree => tree.m_id == series);

    /// <summary>The button that a combo's key is cast with.</summary>
    public static string SwitchComboKeyToBtnKey(string comboKey, SceneActor actor) => comboKey;

    /// <summary>Adds the skills of a series of weapons, as the server lists them.</summary>
    public void InitSkillWithSkillList(List<PSkillTree> trees, List<SkillInfo> skills, int set) => trees.Add(new() { m_id = set });

    /// <summary>The skills of one series of weapons.</summary>
    public sealed class PSkillTree
    {
        public int m_id { get; init; }

        /// <summary>The slots of the first plan.</summary>
        public PPSkill[] m_skillList { get; } = [.. Enumerable.Range(0, 8).Select(_ => new PPSkill())];
    }

    /// <summary>A slot of a tree.</summary>
    public sealed class PPSkill
    {
        public PSkill? data { get; set; }
    }

    /// <summary>A skill as the hero has learnt it.</summary>
    public sealed class PSkill
    {
        public string m_icon = "";
    }

    public void CbkInitPSkill(SCPackage answer) { }

    public void InitPSkill(SCPackage answer, bool isLogin) { }

    public void InitSkillPoint(SCPackage answer) { }

    public int m_remainSkillPoint { get; set; }
}
