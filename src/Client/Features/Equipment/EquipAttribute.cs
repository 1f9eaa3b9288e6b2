namespace Client;

/// <summary>A block of attribute values. Strength and stars raise the first seven; the last six come from polishing only.</summary>
public sealed class EquipAttribute
{
    public EquipAttribute() { }

    public EquipAttribute(EquipAttribute other) => Take(other);

    public int hp { get; set; }

    public int attack { get; set; }

    public int defense { get; set; }

    public int magicDefense { get; set; }

    public int crit { get; set; }

    public int hit { get; set; }

    public int dodge { get; set; }

    public int hitRate { get; set; }

    public int dodgeRate { get; set; }

    public int critRate { get; set; }

    public int critValueRate { get; set; }

    public int addDamage { get; set; }

    public int reduceDamage { get; set; }

    public void Init() => Take(new());

    public void Reset() => Take(new());

    /// <summary>A value by the code that polishing knows it by, 1 to 13.</summary>
    public int this[int code]
    {
        get => code switch
        {
            1 => attack,
            2 => hp,
            3 => defense,
            4 => magicDefense,
            5 => hit,
            6 => dodge,
            7 => crit,
            8 => critRate,
            9 => hitRate,
            10 => dodgeRate,
            11 => critValueRate,
            12 => addDamage,
            13 => reduceDamage,
            _ => 0,
        };
        set
        {
            switch (code)
            {
                case 1: attack = value; break;
                case 2: hp = value; break;
                case 3: defense = value; break;
                case 4: magicDefense = value; break;
                case 5: hit = value; break;
                case 6: dodge = value; break;
                case 7: crit = value; break;
                case 8: critRate = value; break;
                case 9: hitRate = value; break;
                case 10: dodgeRate = value; break;
                case 11: critValueRate = value; break;
                case 12: addDamage = value; break;
                case 13: reduceDamage = value; break;
            }
        }
    }

    private void Take(EquipAttribute other)
    {
        hp = other.hp;
        attack = other.attack;
        defense = other.defense;
        magicDefense = other.magicDefense;
        crit = other.crit;
        hit = other.hit;
        dodge = other.dodge;
        hitRate = other.hitRate;
        dodgeRate = other.dodgeRate;
        critRate = other.critRate;
        critValueRate = other.critValueRate;
        addDamage = other.addDamage;
        reduceDamage = other.reduceDamage;
    }
}
