namespace Client;

/// <summary>What a list shows of a kind of pet.</summary>
public sealed class CPetInfoItem(ResPet row)
{
    public string name = row.name, head = row.head, describe = row.describe;
    public int quality = 1, level = 1, star_num = 1, score = row.score;
    public int maxHP, attack, defense, magicDefense, hit, dodge, crit;
}
