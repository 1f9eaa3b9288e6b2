namespace Client;

/// <summary>An ornament at one level.</summary>
[Pending]
public sealed class Weapon
{
    public string name = "", icon = "", describ = "";
    public int equiplevel, qualityid, score;
    public int hp, attack, defense, magicDefense, hit, dodge, crit, magicalPiercing, physicalPiercing, resilience, critResister;

    /// <summary>The same ornament a level higher; none at its last.</summary>
    public Weapon? NextLevel() => null;
}
