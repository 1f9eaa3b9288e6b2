namespace Server;

/// <summary>The bad name of those who fell the innocent. It weakens their blows, and fades with time spent in the game or by atoning.</summary>
internal sealed class Evil(World world) : Feature
{
    public const int OfMurder = 20;

    private const int Most = 999, Atonement = 27, OutlawColour = 2;

    [Stored("evil")]
    private sealed class Name
    {
        public int Evil;
    }

    public static int Of(Role role) => role.Get<Name>().Evil;

    /// <summary>A letter takes some of the evil away, where other provisions give something.</summary>
    public static bool IsLetter(ResItem item) => item is { type: (int)ITEM_TYPE.TYPE_EvilChange, attr: [Atonement, ..] };

    /// <summary>How many letters leave the role nothing to atone for.</summary>
    public static int LettersFor(Role role) => (Of(role) + OfMurder - 1) / OfMurder;

    /// <summary>Everybody may strike him.</summary>
    public bool IsOutlaw(Role role) => GradeOf(role)?.nameColor >= OutlawColour;

    /// <summary>A negative amount takes away.</summary>
    public void Add(Role role, int amount)
    {
        var (name, before) = (role.Get<Name>(), GradeOf(role));
        name.Evil = (int)Math.Clamp((long)name.Evil + amount, 0, Most);
        role.Push(CS_CMD.SC_LOGIC_CMD_WILD_PVP_CHANGE_EVIL, new() { wildPvpChangeEvil = new() { evil = name.Evil } });
        if (GradeOf(role) != before && world.Get<Places>().VisitorOf(role) is { } visitor)
        {
            world.Get<Places>().ShowAnew(role);
            world.Get<Buffs>().Stop(visitor, before?.bufferID ?? 0);
            Burden(visitor);
        }
    }

    public override void Start(Zone zone) =>
        world.Every(TimeSpan.FromMinutes(1), () => zone.Online.FindAll(role => !role.IsResident && Of(role) > 0).ForEach(role => Add(role, -1)));

    public override void Show(Role role, UnitDetailInfo unit) => unit.model.wild_pvp_evil_id = GradeOf(role)?.ID ?? 0;

    private ResWildPvpEvil? GradeOf(Role role) => Of(role) is var evil ? Array.FindLast(world.Tables.All<ResWildPvpEvil>(), row => row.evil <= evil) : null;

    private void Burden(Visitor visitor)
    {
        visitor.Part<Mark>().IsShown = true;
        if (GradeOf(visitor.Role) is { } grade)
        {
            world.Get<Buffs>().Start(visitor, grade.bufferID, visitor.Role.Id, 0);
        }
    }

    /// <summary>Gives the outlaw's buff with the first move: only a client that has arrived can take one.</summary>
    [Hears]
    private void OnMoved(Moved deed)
    {
        if (!deed.Role.IsResident && !deed.Visitor.Part<Mark>().IsShown)
        {
            Burden(deed.Visitor);
        }
    }

    [Hears]
    private static void OnRose(Rose deed) => deed.Visitor.Part<Mark>().IsShown = false;

    [Hears]
    private void OnUsed(ItemUsed deed)
    {
        if (IsLetter(deed.Item) && Of(deed.Role) > 0)
        {
            Add(deed.Role, -OfMurder * deed.Count);
            deed.HasEffect = true;
        }
    }

    [Gm("evil", "sets the hero's evil value")]
    private void Set(Role role, int value = 60) => Add(role, Math.Clamp(value, 0, Most) - Of(role));

    private sealed class Mark
    {
        public bool IsShown;
    }
}
