namespace Server;

/// <summary>What a hero has learnt, and where he keeps it.</summary>
[Stored("skills")]
public sealed class Skills
{
    public List<SkillInfo> Learnt = [];

    /// <summary>The three plans of each series of weapons, in their order. 0 leaves a button with the skill that it has at first.</summary>
    public List<skillKeyInfo> Keys = [];

    public int PointsBought;
}
