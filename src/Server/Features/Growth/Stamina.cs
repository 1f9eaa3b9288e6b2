namespace Server;

/// <summary>Stamina is an item of the bag that comes back by the clock, also while the player is away, and with each level.</summary>
internal sealed class Stamina(World world) : Feature
{
    private const int Item = 100010, SecondsForPoint = 360, AboveLevel = 99;

    [Stored("stamina")]
    private sealed class Rest
    {
        /// <summary>When the point that is growing now was begun; 0 while nothing is lacking.</summary>
        public int Since;
    }

    [Stored("stamina-point")]
    private sealed record PointGrown;

    public override void Create(Role role)
    {
        if (world.Get<Bag>().Keeps(Item))
        {
            role.Give(Item, Most(role));
        }
    }

    private static int Most(Role role) => AboveLevel + role.Level;

    [Hears]
    private void OnSpent(Spent deed) => Grow(deed.Role);

    /// <summary>Lifted to its limit, it stops growing. What is lacking later grows anew, as the client reckons.</summary>
    [Hears]
    private static void OnGained(Gained deed)
    {
        if (deed.Id == Item && deed.Role.Count(Item) >= Most(deed.Role))
        {
            deed.Role.Get<Rest>().Since = 0;
            deed.Role.Cancel<PointGrown>();
        }
    }

    /// <summary>The player reads of it once, however many levels he has gained.</summary>
    [Hears]
    private void OnLevel(LevelReached deed)
    {
        if (deed.Level == deed.Role.Level && world.Get<Bag>().Keeps(Item))
        {
            deed.Role.Give(Item,
                Enumerable.Range(deed.Before, deed.Level - deed.Before).Sum(level => world.Tables.Find<tarvo_resource.Role>(level)?.physical ?? 0));
            Grow(deed.Role);
        }
    }

    private void Grow(Role role)
    {
        if (role.Get<Rest>().Since == 0 && world.Get<Bag>().Keeps(Item) && role.Count(Item) < Most(role))
        {
            role.Get<Rest>().Since = world.Now;
            role.Appoint(world.Now + SecondsForPoint, new PointGrown());
        }
    }

    [Due]
    private void AddPoints(Role role, PointGrown what)
    {
        var rest = role.Get<Rest>();
        var points = (world.Now - rest.Since) / SecondsForPoint;
        role.Give(Item, Math.Clamp(Most(role) - role.Count(Item), 0, points), Role.ShownByWindow);
        rest.Since = role.Count(Item) < Most(role) ? rest.Since + (points * SecondsForPoint) : 0;
        if (rest.Since != 0)
        {
            role.Appoint(rest.Since + SecondsForPoint, new PointGrown());
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_PWORLD_DATA)]
    private void Tell(Role role, SCPackageBody answer) => (answer.pworldDataRsp ??= new()).power = new()
    {
        num = (int)role.Count(Item),
        maxNum = Most(role),
        nexttime = role.Get<Rest>().Since is > 0 and var since ? (world.Now - since) * 1000 : 0,
    };
}
