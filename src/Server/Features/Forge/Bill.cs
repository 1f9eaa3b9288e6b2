namespace Server;

/// <summary>Adds up what a smith's work costs. Missing materials are composed of lesser ones, for the fee of their recipe.</summary>
internal sealed class Bill(Role role, TableSource tables)
{
    private const int DeepestRecipe = 10;

    private Dictionary<int, long> _owed = [];

    /// <summary>What was short when something could not be added.</summary>
    public CS_ERRNO Lack { get; private set; }

    /// <summary>Adds all of it, or nothing if the role can't afford it.</summary>
    public bool TryAdd(IEnumerable<Lot> lots)
    {
        Dictionary<int, long> before = new(_owed);
        var isCovered = lots.All(lot => Cover(lot.Id, lot.Count, DeepestRecipe));
        _owed = isCovered ? _owed : before;
        return isCovered;
    }

    public void Pay(params IEnumerable<Lot> more)
    {
        var isCovered = TryAdd(more);
        Refuse.Unless(isCovered, Lack);
        role.Take(_owed.Select(line => new Lot(line.Key, line.Value)));
    }

    private bool Cover(int id, long count, int depth)
    {
        var taken = Math.Min(count, role.Count(id) - _owed.GetValueOrDefault(id));
        _owed[id] = _owed.GetValueOrDefault(id) + taken;
        if (taken < count && depth > 0 && tables.Find<Compose>(id) is { cost.Count: > 1 } recipe)
        {
            return recipe.cost.TrueForAll(line => Cover(line.id, line.num * (count - taken), depth - 1));
        }
        Lack = taken < count ? Items.Lack(id) : Lack;
        return taken == count;
    }
}
