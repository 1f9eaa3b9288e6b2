using System.Reflection;

namespace Server;

/// <summary>A role's attributes and power. Each feature adds its block in <see cref="Feature.Sum"/>; all others only read.</summary>
public sealed class Attributes
{
    /// <summary>Factors count in thousandths.</summary>
    public const int Whole = 1000;

    private static readonly Stat[] s_all = Enum.GetValues<Stat>();
    private static readonly PropertyInfo[] s_fields = Array.ConvertAll(s_all, stat => typeof(Property).GetProperty(stat.ToString())!);

    private readonly long[] _values = new long[s_all.Length + 1];
    private readonly long[] _raises = new long[s_all.Length + 1];
    private readonly SortedDictionary<int, long> _blocks = [];
    private readonly Dictionary<(int Block, int Part), long> _parts = [];
    private readonly Dictionary<(int Block, int Part), string[]> _remarks = [];

    /// <summary>The power.</summary>
    public int Fight => (int)this[Stat.fight];

    /// <summary>Where the power comes from.</summary>
    public IReadOnlyDictionary<int, long> FightByBlock => _blocks;

    /// <summary>Where the power comes from, for the blocks that have parts.</summary>
    public IReadOnlyDictionary<(int Block, int Part), long> FightByPart => _parts;

    public long this[Stat stat] => Math.Clamp(_values[(int)stat] * (Whole + _raises[(int)stat]) / Whole, 0, int.MaxValue);

    public void Add(Stat stat, long amount) => _values[(int)stat] += amount;

    /// <summary>Adds what a table's row says from health to critical, in that order.</summary>
    public void AddBasics(params ReadOnlySpan<int> amounts)
    {
        for (var i = 0; i < amounts.Length; i++)
        {
            Add(Stat.max_hp + i, amounts[i]);
        }
    }

    /// <summary>Adds a table's pairs of property and amount.</summary>
    public void Add(IEnumerable<Item> properties)
    {
        foreach (var property in properties.Where(property => Enum.IsDefined((Stat)property.id)))
        {
            Add((Stat)property.id, property.num);
        }
    }

    /// <summary>Raises the total of all features by so many thousandths. Several raises add up.</summary>
    public void Raise(Stat stat, long thousandths) => _raises[(int)stat] += thousandths;

    /// <param name="block">The line under which it stands when two heroes are compared.</param>
    /// <param name="part">The line below that one; 0 for none. Each block and part has its row in the table of scores.</param>
    public void AddFight(int block, long amount, int part = 0)
    {
        if (part > 0)
        {
            _parts[(block, part)] = _parts.GetValueOrDefault((block, part)) + amount;
        }
        _blocks[block] = _blocks.GetValueOrDefault(block) + amount;
        Add(Stat.fight, amount);
    }

    /// <summary>Fills the gaps of what the comparison says beside a part.</summary>
    public void Remark(int block, int part, params object[] words) =>
        _remarks[(block, part)] = Array.ConvertAll(words, word => FormattableString.Invariant($"{word}"));

    public string[] RemarkOn(int block, int part) => _remarks.GetValueOrDefault((block, part), []);

    public IEnumerable<Stat> Differences(Attributes other) => s_all.Where(stat => this[stat] != other[stat]);

    public Property ToProperty()
    {
        var property = new Property();
        foreach (var (stat, field) in s_all.Zip(s_fields).Where(pair => this[pair.First] != 0))
        {
            field.SetValue(property, Convert.ChangeType(this[stat], field.PropertyType));
        }
        return property;
    }
}
