namespace Server;

// The gathering, and the melee.
internal sealed partial class Kings
{
    /// <summary>The seconds for which the felled stays out.</summary>
    private const int Recovery = 8;

    /// <summary>Residents strike more softly than players of their level.</summary>
    private const double Softness = 0.35;

    private void Advance(Cup cup)
    {
        const int Grace = 60;
        if (cup.Now <= Cup.Stage.Duels && world.Now >= cup.LastTurnEnds + Grace)
        {
            // The computer has slept, and nobody has fought.
            CallOff(cup);
        }
        else if (cup.Now == Cup.Stage.Gathering && world.Now >= cup.Times.SignUpEnd)
        {
            Begin(cup);
        }
        else if (cup.Now == Cup.Stage.Gathering)
        {
            Gather(cup);
        }
        else if (cup.Now == Cup.Stage.Melee)
        {
            FightOn(cup);
        }
        else
        {
            Duel(cup);
        }
    }

    /// <summary>Fills a cup with residents. They come one after the other until the last moment. A player who finds no place gets one of theirs.</summary>
    private void Gather(Cup cup)
    {
        const int Apart = 8;
        var free = (_field > 0 ? _field : cup.Times.MostOfARoom) - cup.Entrants.Count;
        if (free * Apart >= Math.Max(cup.Times.SignUpEnd - world.Now - 3, 1) && cup.Entrants is [var first, ..]
            && Muster(cup, first.Role.Level) is { } resident)
        {
            Add(cup, resident);
            Field(cup, resident);
        }
    }

    /// <summary>Finds a resident for a cup, with the weapon that it is about, if need be of lower level.</summary>
    private Role? Muster(Cup cup, int level)
    {
        const int Younger = 10;
        var (fighters, weapon) = (world.Get<Fighters>(), cup.Kind == OfWeapons ? cup.Series : 0);
        return fighters.Muster(cup.Zone, 1, level, weapon) is [var equal] ? equal : fighters.Muster(cup.Zone, 1, level - Younger, weapon).FirstOrDefault();
    }

    private void Begin(Cup cup)
    {
        const int WithoutMelee = 8;
        if (cup.Entrants.Count < 2)
        {
            CallOff(cup);
        }
        else if (cup.Entrants.Count <= WithoutMelee)
        {
            (cup.IsShort, cup.FirstDuels) = (true, (int)Math.Ceiling(Math.Log2(cup.Entrants.Count)));
            BeginDuels(cup);
        }
        else
        {
            BeginTurn(cup, 1);
        }
    }

    private void CallOff(Cup cup)
    {
        TellPlayers(cup, CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_ROLE_NUM_LESS_PUSH, new());
        End(cup);
    }

    /// <summary>Each turn has a room of its own, so that clients learn of it.</summary>
    private void BeginTurn(Cup cup, int turn)
    {
        MoveOn(cup, Cup.Stage.Melee, turn);
        cup.Room.Part<Contest>().AreEnemies = (one, other) => cup.Find(one.Role.Id) is { Camp: > 0, FelledUntil: 0 } own
            && cup.Find(other.Role.Id) is { Camp: > 0, FelledUntil: 0 } his && own.Camp != his.Camp;
        cup.Mixed = 0;
        TellPlayers(cup, CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_GROUP_MIX_PUSH, new() { weaponOfKingMixInfo = Describe(cup.Room) });
    }

    /// <summary>Residents go there at once; players are told where to go.</summary>
    private void MoveOn(Cup cup, Cup.Stage stage, int turn)
    {
        cup.Now = stage;
        cup.Turn = turn;
        cup.Since = world.Now;
        cup.Room = OpenRoom(cup.Zone, cup.Kind, stage);
        cup.Entrants.ForEach(entrant => (entrant.Camp, entrant.FelledUntil) = (0, 0));
        cup.Entrants.FindAll(entrant => entrant.Role.IsResident).ForEach(entrant => Field(cup, entrant.Role));
    }

    private void Field(Cup cup, Role resident)
    {
        var number = cup.Entrants.FindIndex(entrant => entrant.Role == resident);
        cup.Entrants[number].Orders = new() { Sight = 60, Strength = Softness };
        world.Get<Fighters>().Field(resident, cup.Room, Places.VisitorOf(resident)?.Position ?? PlaceFor(cup, number), cup.Entrants[number].Orders!);
    }

    /// <summary>Round one of the gates of the map.</summary>
    private Possition PlaceFor(Cup cup, int number)
    {
        var gates = cup.Room.Map.sceneTranID;
        var gate = world.Tables.Find<tarvo_resource.Restran>(gates[number % gates.Count]).OrRefuse();
        var (sin, cos) = MathF.SinCos(number * 2.4f);
        return new(new Vector3(gate.posX + (sin * 3), gate.posY, gate.posZ + (cos * 3)), cup.Room.Chance.Next(ushort.MaxValue));
    }

    private void FightOn(Cup cup)
    {
        var ends = cup.Times.MeleeTurnEnd(cup.Turn);
        if (world.Now >= ends && cup.Turn < cup.Times.MeleeTurns)
        {
            BeginTurn(cup, cup.Turn + 1);
        }
        else if (world.Now >= ends)
        {
            BeginDuels(cup);
        }
        else if (world.Now >= ends - cup.Times.MeleeFight)
        {
            foreach (var felled in cup.Entrants.Where(entrant => entrant.FelledUntil > 0 && world.Now >= entrant.FelledUntil))
            {
                Restore(cup, felled);
            }
            if (cup.Times.MixedBy(world.Now, ends) is var due && (due > cup.Mixed || cup.Entrants[0].Camp == 0))
            {
                Mix(cup, due);
            }
        }
    }

    private void Mix(Cup cup, int mixed)
    {
        var order = cup.Entrants.ToArray();
        cup.Room.Chance.Shuffle(order);
        foreach (var (index, entrant) in order.Index())
        {
            entrant.Camp = 1 + (index % 2);
        }
        cup.Mixed = mixed;
        cup.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_TEAM_CHANGE, new() { weaponOfKingTeamChange = new() { list = { RoomOf(cup) }, reset_times = mixed } });
    }

    private void Restore(Cup cup, Cup.Entrant felled)
    {
        felled.FelledUntil = 0;
        world.Get<Health>().Refill(felled.Role, cup.Room);
        cup.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_REVIVE_PUSH, new() { weaponOfKingRevivePush = new() { rid = (int)felled.Role.Id } });
    }

    private static WeaponOfKingGroupItem RoomOf(Cup cup)
    {
        const int InPlay = 1;
        WeaponOfKingGroupItem room = new() { group_id = 1 };
        room.members.AddRange(cup.Entrants.Select(entrant => new WeaponOfKingGroupMemberItem
        {
            rid = (int)entrant.Role.Id,
            team = entrant.Camp,
            state = entrant.FelledUntil == 0 ? InPlay : 0,
            name = entrant.Role.Name,
            avatar = entrant.Role.Show().model.avatar,
            next_revive = entrant.FelledUntil,
        }));
        return room;
    }

    private static WeaponOfKingRankItem RankOf(Cup cup, Cup.Entrant entrant) => new()
    {
        rank = cup.Ranking.IndexOf(entrant) + 1,
        score = entrant.Score,
        kill_num = entrant.Kills,
        rid = (int)entrant.Role.Id,
        name = entrant.Role.Name,
        guild_name = Guilds.Of(entrant.Role)?.Name ?? "",
        zname = "",
    };

    private SCWeaponOfKingEnter DescribeMelee(Cup cup, Role role) => new()
    {
        list = { RoomOf(cup) },
        turn = cup.Turn,
        start_time = cup.Times.Start,
        reset_times = cup.Mixed,
        in_wait = cup.Entrants[0].Camp == 0,
        my_rank_info = RankOf(cup, cup.Find(role.Id)!),
    };

    [Hears]
    private void OnWounded(Wounded deed)
    {
        if (_cups.Find(cup => cup.Room == deed.Visitor.Room) is { Now: Cup.Stage.Melee } cup && cup.Find(deed.Attacker) is { } attacker)
        {
            world.Keep(attacker).Harm += (double)deed.Loss / Health.Whole(deed.Visitor);
        }
    }

    [Hears]
    private void OnOutfought(Outfought deed)
    {
        var (role, now) = (deed.Role, world.Now);
        if (_cups.Find(cup => cup.Room == deed.Visitor.Room) is not { } cup || cup.Find(role.Id) is not { } felled)
        {
            return;
        }
        var victor = cup.Find(deed.Victor) is { } other && other != felled ? other : null;
        if (cup.Now == Cup.Stage.Duels)
        {
            Decide(cup, felled, victor);
        }
        else if (cup.Now == Cup.Stage.Melee && felled.FelledUntil == 0 && felled.Camp > 0)
        {
            world.Keep(felled).FelledUntil = now + Recovery;
            if (victor != null)
            {
                world.Keep(victor).Kills++;
            }
            TellKill(cup, felled, victor);
            cup.Entrants.FindAll(entrant => !entrant.Role.IsResident).ForEach(entrant => entrant.Role.Push(
                CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_MIX_RANK_UPDATE_PUSH, new() { weaponOfKingMixRankUpdatePush = RankOf(cup, entrant) }));
        }
    }

    /// <summary>Tells of a fall after the blow itself has been shown.</summary>
    private void TellKill(Cup cup, Cup.Entrant felled, Cup.Entrant? victor) =>
        world.Later(() => cup.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_UPDATE_PUSH, new()
        {
            weaponOfKingUpdatePush = new()
            {
                list = { new() { rid = (int)felled.Role.Id, killer_rid = (int)(victor ?? felled).Role.Id, has_killed = true, next_revive = felled.FelledUntil } },
            },
        }));

    [Answers(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_MIX_RANK_LIST)]
    private Answer TellRanks(Role role)
    {
        var cup = CupOf(role).OrRefuse(CS_ERRNO.ERROR_WEAPON_OF_KING_STATE_WRONG);
        SCWeaponOfKingMixRank ranks = new() { my_rank_info = RankOf(cup, cup.Find(role.Id)!) };
        ranks.list.AddRange(cup.Ranking.Select(entrant => RankOf(cup, entrant)));
        return new SCPackageBody { weaponOfKingMixRank = ranks };
    }
}
