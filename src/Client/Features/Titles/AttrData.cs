/*
 * Keeps a set of integer attributes in one array, where each named property reads and writes a
 * fixed slot. The operators work slot by slot and return a new object, so sums can be built
 * without changing their operands.
 */
namespace Client;

/// <summary>Attributes that titles and runes add up.</summary>
public sealed class AttrData()
{
    /// <summary>
    /// The length must exceed the highest slot that a property uses, now 17. A new property needs a
    /// longer array, and is then copied and added without further code.
    /// </summary>
    private readonly int[] _values = new int[18];

    public AttrData(AttrData copy)
        : this(i => copy._values[i]) { }

    /// <summary>
    /// The parameterless constructor runs first and makes the zeroed array; here only its length
    /// matters, to call the function once for each slot.
    /// </summary>
    private AttrData(Func<int, int> value)
        : this() => _values = [.. _values.Select((_, i) => value(i))];

    public int m_maxHP { get => _values[0]; set => _values[0] = value; }
    public int m_attack { get => _values[1]; set => _values[1] = value; }
    public int m_defense { get => _values[2]; set => _values[2] = value; }
    public int m_magicDefense { get => _values[3]; set => _values[3] = value; }
    public int m_crit { get => _values[4]; set => _values[4] = value; }
    public int m_hit { get => _values[5]; set => _values[5] = value; }
    public int m_dodge { get => _values[6]; set => _values[6] = value; }
    public int m_score { get => _values[7]; set => _values[7] = value; }
    public int m_CritPerc { get => _values[8]; set => _values[8] = value; }
    public int m_HitPerc { get => _values[9]; set => _values[9] = value; }
    public int m_DodgePerc { get => _values[10]; set => _values[10] = value; }
    public int m_CritDamage { get => _values[11]; set => _values[11] = value; }
    public int m_EnDmg { get => _values[12]; set => _values[12] = value; }
    public int m_WkDmg { get => _values[13]; set => _values[13] = value; }
    public int m_pvpAttack { get => _values[14]; set => _values[14] = value; }
    public int m_pvpDef { get => _values[15]; set => _values[15] = value; }
    public int m_speed { get => _values[16]; set => _values[16] = value; }
    public int m_move { get => _values[17]; set => _values[17] = value; }

    public static AttrData operator +(AttrData a, AttrData b) => new(i => a._values[i] + b._values[i]);

    public static AttrData operator -(AttrData a, AttrData b) => new(i => a._values[i] - b._values[i]);

    /// <summary>
    /// The cast cuts toward zero in each slot: 15 * 0.5 gives 7, and -15 * 0.5 gives -7. Scaling a
    /// sum can therefore give more than summing scaled parts: 1 and 1 at 0.5 give 1 together, but 0
    /// apart.
    /// </summary>
    public static AttrData operator *(AttrData a, float factor) => new(i => (int)(a._values[i] * factor));
}
