namespace Client;

/// <summary>A block of attribute values. Strength and stars raise the first seven; the last six come from polishing only.</summary>
public sealed class EquipAttribute
{
    private readonly int[] _values = new int[14];

    public EquipAttribute() { }

    public EquipAttribute(EquipAttribute other) => other._values.CopyTo(_values, 0);

    public int hp { get => _values[2]; set => _values[2] = value; }

    public int attack { get => _values[1]; set => _values[1] = value; }

    public int defense { get => _values[3]; set => _values[3] = value; }

    public int magicDefense { get => _values[4]; set => _values[4] = value; }

    public int crit { get => _values[7]; set => _values[7] = value; }

    public int hit { get => _values[5]; set => _values[5] = value; }

    public int dodge { get => _values[6]; set => _values[6] = value; }

    public int hitRate { get => _values[9]; set => _values[9] = value; }

    public int dodgeRate { get => _values[10]; set => _values[10] = value; }

    public int critRate { get => _values[8]; set => _values[8] = value; }

    public int critValueRate { get => _values[11]; set => _values[11] = value; }

    public int addDamage { get => _values[12]; set => _values[12] = value; }

    public int reduceDamage { get => _values[13]; set => _values[13] = value; }

    public void Init() => Reset();

    public void Reset() => Array.Clear(_values);

    /// <summary>A value by the code that polishing knows it by, 1 to 13.</summary>
    public int this[int code]
    {
        get => code > 0 ? _values.ElementAtOrDefault(code) : 0;
        set
        {
            if (code > 0 && code < _values.Length)
            {
                _values[code] = value;
            }
        }
    }

    /// <summary>Takes the values from health to critical, as the tables have them.</summary>
    public void TakeBasics(IEnumerable<int> values)
    {
        foreach (var (i, value) in values.Index())
        {
            _values[i < 2 ? 2 - i : i + 1] = value;
        }
    }
}
