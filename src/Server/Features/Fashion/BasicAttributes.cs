namespace Server;

internal static class BasicAttributes
{
    /// <summary>Adds the seven attributes that costumes, ornaments and titles have columns for.</summary>
    public static void AddBasics(this Attributes sum, int health, int attack, int defence, int magicDefence, int hit, int dodge, int crit)
    {
        sum.Add(Stat.max_hp, health);
        sum.Add(Stat.atk, attack);
        sum.Add(Stat.def, defence);
        sum.Add(Stat.magic_def, magicDefence);
        sum.Add(Stat.hit, hit);
        sum.Add(Stat.dodge, dodge);
        sum.Add(Stat.crit, crit);
    }
}
