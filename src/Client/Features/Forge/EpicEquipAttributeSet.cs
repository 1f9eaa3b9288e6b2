/*
 * Keeps nine attribute numbers in one array, so that sets can be added and compared by index,
 * while the named properties read and write the same places. A set starts with zeros, takes a
 * level row plus a grade row, or takes a grade row alone. The enum, both row lists and the
 * property indexes must keep the same order.
 */
namespace Client;

/// <summary>The nine attributes of an epic part.</summary>
public sealed class EpicEquipAttributeSet()
{
    private readonly int[] m_values = new int[(int)EpicEquipAttributeTpye.Count];

    /// <summary>The attributes of a level, with those of a grade.</summary>
    public EpicEquipAttributeSet(ResEpicEquipUpgrade up, ResEpicEquipRefine? refine)
        : this()
    {
        m_values = [up.hp, up.attack, up.defense, up.magicDefense, up.crit, up.hit, up.dodge, up.strength, up.toughness];
        // A missing grade row gives a set of zeros, so the level's numbers stay as they are.
        Add(new(refine));
    }

    /// <summary>The attributes of a grade alone.</summary>
    internal EpicEquipAttributeSet(ResEpicEquipRefine? row)
        : this() => m_values = row == null ? m_values
            : [row.hp, row.attack, row.defense, row.magicDefense, row.crit, row.hit, row.dodge, row.strength, row.toughness];

    public enum EpicEquipAttributeTpye
    {
        hp,
        attack,
        defense,
        magicDefense,
        crit,
        hit,
        dodge,
        strength,
        toughness,
        Count,
    }

    /// <summary>
    /// Hands out the array itself, so writing to it changes the set.
    /// </summary>
    public int[] Values => m_values;

    public int hp { get => m_values[0]; set => m_values[0] = value; }

    public int attack { get => m_values[1]; set => m_values[1] = value; }

    public int defense { get => m_values[2]; set => m_values[2] = value; }

    public int magicDefense { get => m_values[3]; set => m_values[3] = value; }

    public int crit { get => m_values[4]; set => m_values[4] = value; }

    public int hit { get => m_values[5]; set => m_values[5] = value; }

    public int dodge { get => m_values[6]; set => m_values[6] = value; }

    public int strength { get => m_values[7]; set => m_values[7] = value; }

    public int toughness { get => m_values[8]; set => m_values[8] = value; }

    /// <summary>
    /// Changes this set and leaves the other as it was.
    /// </summary>
    public void Add(EpicEquipAttributeSet other)
    {
        for (var i = 0; i < m_values.Length; i++)
        {
            m_values[i] += other.m_values[i];
        }
    }
}
