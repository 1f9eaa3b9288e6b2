namespace Client;

/// <summary>The keys by which the table of combos knows the buttons.</summary>
public static class SkillKey
{
    public const string Skill01 = "1", Skill02 = "2", Skill03 = "3", Skill04 = "4";
    public const string Dodge = "5", Peerless = "6", Passive = "7", Resurrect = "9", NormalAttack = "X", CallCard = "0";
    public const string ChangeWeapon1 = "Z", Collect = "C", SpecificCollect = "V", Transport = "R", GuildXiwu = "T";

    /// <summary>The keys of artifacts' attacks begin with it.</summary>
    public const string ShenqiAttackHead = "Y";

    public const string None = "";
}
