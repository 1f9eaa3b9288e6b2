/*
 * Schedules wild bosses for a zone, keeps track of who may fight the challengeable kind, and pays
 * those who struck a boss when he falls. The hourly timer leads to a warning, then after a delay
 * to the spawn, which Troops carries out in the zone's shared room. The monster objects held by
 * Troops carry the shared state: Owner decides who may fight, while Foes and LeftAt decide who is
 * paid. Step and the challenge handler keep Owner current, the leave handler fills LeftAt, and the
 * fall handler reads Foes and LeftAt.
 */
namespace Server;

/// <summary>
/// Every hour the next boss comes to his place in the open and is announced. All who have struck him share his fall.
/// One kind fights only the hero who has challenged him, and that hero's team.
/// </summary>
internal sealed class WildBosses(World world) : Feature
{
    /// <summary>
    /// The row type for which Monster.Fights demands an owner, so such a boss neither hunts nor
    /// takes blows until somebody challenges him.
    /// </summary>
    public const int Owned = 3;

    /// <summary>
    /// WarningMinutes is both the time told to clients and the real delay before the spawn, so the
    /// two stay in step.
    /// </summary>
    private const int BornTitle = 2602022, WarningMinutes = 3;

    public override void Start(Zone zone) => world.Every(TimeSpan.FromHours(1), () =>
    {
        if (zone.Online.Any() && world.Tables.All<ResWildBoss>() is { Length: > 0 } bosses)
        {
            // The clock picks the boss, with no counter to keep: at hour 500000 with 3 rows,
            // 500000 % 3 = 2 gives the third. The length check above also prevents a division by
            // zero.
            Announce(zone, bosses[world.Now / 3600 % bosses.Length]);
        }
    });

    /// <summary>A boss whose challenger has gone is free again. Who joins the challenger's team fights along, and who leaves it doesn't.</summary>
    public override void Step(Room room)
    {
        foreach (var monster in Troops.Of(room))
        {
            if (monster is { Wild: not null, Owner: { } owner })
            {
                var challenger = room.Present.Find(visitor => visitor.Role.Id == owner.rid)?.Role;
                // Owner holds a copy of the team id, which Monster.Fights compares, so a change of
                // team must be copied again. An absent challenger is null here, and SetOwner then
                // clears the owner.
                if (challenger == null || TeamOf(challenger) != owner.team_id)
                {
                    SetOwner(room, monster, challenger);
                }
            }
        }
    }

    private static int TeamOf(Role role) => Teams.Of(role)?.Id ?? 0;

    private static void SetOwner(Room room, Troops.Monster boss, Role? challenger)
    {
        boss.Owner = challenger == null ? null : new() { rid = challenger.Id, name = challenger.Name, team_id = TeamOf(challenger) };
        room.Push(CS_CMD.SC_AREA_CMD_AIMONSTER_ASCRIPTION_CHANGE, new() { ascriptionChange = new() { seq = boss.Seq, owner = boss.Owner } });
    }

    /// <summary>Nobody is warned of one who still stands there. Should he fall meanwhile, the next comes all the same.</summary>
    private void Announce(Zone zone, ResWildBoss boss)
    {
        if (!IsAlive(zone, boss))
        {
            foreach (var role in zone.Online)
            {
                role.Push(CS_CMD.SC_LOGIC_CMD_WILD_BOSS_PRE_REFRESH,
                    new() { wildBossPreRefresh = new() { boss_id = boss.monsterID, place_id = boss.ID, time = WarningMinutes } });
            }
        }
        // Set even when no warning was sent; Call checks again whether the boss still stands.
        world.After(TimeSpan.FromMinutes(WarningMinutes), () => Call(zone, boss));
    }

    [Answers(CS_CMD.CS_AREA_CMD_AIMONSTER_SNATCH_ASCRIPTION)]
    private Answer Challenge(Role role, CSAImonsterSnatchAscription wish)
    {
        var room = world.Get<Places>().VisitorOf(role).OrRefuse().Room;
        var boss = Troops.Of(room).Find(monster => monster.Seq == wish.seq && monster.Wild?.type == Owned).OrRefuse(CS_ERRNO.ERRNO_MONSTER_NO_EXIST);
        Refuse.If(boss.Owner != null);
        SetOwner(room, boss, role);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_REQ_WILD_BOSS_ALIVE)]
    private Answer TellOf(Role role, CSReqWildBossAlive wish)
    {
        var boss = Array.Find(world.Tables.All<ResWildBoss>(), row => row.monsterID == wish.boss_id);
        return new SCPackageBody { reqWildBossAlive = new() { boss_id = wish.boss_id, is_alive = boss != null && IsAlive(role.Zone, boss) } };
    }

    /// <summary>
    /// A boss without a place row counts as not alive, so Call gets past this check and refuses at
    /// its own lookup of the place.
    /// </summary>
    private bool IsAlive(Zone zone, ResWildBoss boss) => world.Tables.Find<ResWildBossPlace>(boss.ID) is { } place
        && Troops.Of(world.Get<Places>().Shared(zone, place.zoneType)).Exists(monster => monster.Row.ID == boss.monsterID);

    private void Call(Zone zone, ResWildBoss boss)
    {
        if (IsAlive(zone, boss))
        {
            return;
        }
        var place = world.Tables.Find<ResWildBossPlace>(boss.ID).OrRefuse();
        var room = world.Get<Places>().Shared(zone, place.zoneType);
        // Table positions are divided by 100 to get the metres that Troops expects, so 12345
        // becomes 123.45; the notice below sends the undivided numbers. Passing the row sets Wild,
        // on which leash and ownership depend.
        var born = world.Get<Troops>()
            .Call(room, boss.level, boss.difficulty, [(boss.monsterID, new Vector3(place.pos.x, place.pos.y, place.pos.z) / 100)], boss).Single();
        SCWildBossNotice notice = new()
        {
            text_id = BornTitle,
            boss_name = born.Row.name,
            scene_id = room.Map.ID,
            map_name = room.Map.mapName,
            pos = new() { x = (int)place.pos.x, y = (int)place.pos.y, z = (int)place.pos.z },
        };
        foreach (var role in zone.Listeners)
        {
            role.Push(CS_CMD.SC_LOGIC_CMD_WILD_BOSS_NOTICE_PUSH, new() { wildBossNotice = notice });
        }
    }

    [Hears]
    private void OnFell(MonsterFell deed)
    {
        if (!deed.Visitor.Room.IsInstance && Array.Find(world.Tables.All<ResWildBoss>(), row => row.monsterID == deed.Monster.Row.ID) is { } boss)
        {
            // Also those who have fallen, or lost their line, a moment too soon; but nobody who has long gone elsewhere.
            foreach (var foe in deed.Monster.Foes.Where(IsNear).Select(deed.Role.Zone.FindRole).OfType<Role>())
            {
                world.Get<Dungeons>().Pay(foe, boss.dropID);
            }
        }

        // A foe with no noted departure gets 0, which makes the elapsed time huge, so he counts as
        // near just while present.
        bool IsNear(long foe) => deed.Visitor.Room.Present.Exists(visitor => visitor.Role.Id == foe)
            || world.Now - deed.Monster.LeftAt.GetValueOrDefault(foe) <= Told.Patience.TotalSeconds;
    }

    [Hears]
    private void OnLeft(RoomLeft deed)
    {
        foreach (var monster in Troops.Of(deed.Visitor.Room))
        {
            if (monster.Wild != null && monster.Foes.Contains(deed.Role.Id))
            {
                monster.LeftAt[deed.Role.Id] = world.Now;
            }
        }
    }

    [Gm("boss", "calls a wild boss, 1 to 3")]
    private void Summon(Role role, int boss = 1) => Call(role.Zone, world.Tables.Find<ResWildBoss>(boss).OrRefuse());
}
