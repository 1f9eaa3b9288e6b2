namespace Client;

/// <summary>The combos of the hero and of others.</summary>
[Pending]
public sealed class CComboMgr : TSingleton<CComboMgr>
{
    public void RemoveOtherCombo() { }

    /// <summary>The first step of the combo that a button starts; null when the skill isn't learnt.</summary>
    public CCombo? GetComboByWeaponAndKey(
        List<PSkillSys.PSkillTree>? skill_tree_list, int weaponId, string pressedKey, float dis, string name, bool isInAssaultCD) => null;

    public CCombo? GetPreviewCombo(List<PSkillSys.PSkillTree> skill_tree_list, int weapon, string skillKey, int skillId, string name) => null;
}
