namespace Server;

// The duels, and the prizes.
internal sealed partial class Kings
{
    /// <summary>Seconds in which the end of a duel is seen.</summary>
    private const int EndPause = 3;

    private void BeginDuels(Cup cup)
    {
        var fighters = cup.Ranking.Take(Bracket.PairsOf(cup.FirstDuels) * 2).ToList();
        var left = cup.Entrants.FindAll(entrant => entrant.Role.IsResident && !fighters.Contains(entrant));
        left.ForEach(entrant => cup.Entrants.Remove(entrant));
        Dismiss(left);
        cup.Bracket.Draw(cup.FirstDuels, fighters);
        MoveOn(cup, Cup.Stage.Duels, cup.FirstDuels);
        cup.Room.Part<Contest>().AreEnemies = (one, other) => world.Now >= cup.FightBegins && cup.Now == Cup.Stage.Duels
            && cup.Bracket.Of(cup.Turn).Exists(pair => !pair.IsFought
                && ((pair.One!.Role == one.Role && pair.Other!.Role == other.Role) || (pair.One.Role == other.Role && pair.Other!.Role == one.Role)));
        TellPlayers(cup, CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_GROUP_DUEL_PUSH, new() { weaponOfKingDuelInfo = Describe(cup.Room) });
        TellOut(cup);
    }

    /// <summary>Who is elsewhere may still be thinking about coming back.</summary>
    private void TellOut(Cup cup) => cup.Entrants.FindAll(entrant => !entrant.Role.IsResident && IsOut(entrant.Role))
        .ForEach(entrant => entrant.Role.Push(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, new()));

    private void Duel(Cup cup)
    {
        if (cup.Now == Cup.Stage.Over && world.Now >= cup.ResultsAt + cup.Times.Farewell)
        {
            End(cup);
        }
        else if (cup.Now == Cup.Stage.Decided && world.Now >= cup.ResultsAt)
        {
            Reward(cup);
        }
        else if (cup.Now == Cup.Stage.Duels && world.Now >= cup.TurnEnds)
        {
            EndTurn(cup);
        }
        else if (cup.Now == Cup.Stage.Duels && world.Now >= cup.FightBegins - cup.Times.StepUp)
        {
            StepUp(cup);
        }
    }

    /// <summary>Players go to their stages by themselves. The final does not wait for one who has left for good.</summary>
    private void StepUp(Cup cup)
    {
        foreach (var pair in cup.Bracket.Of(cup.Turn).Where(pair => !pair.IsFought))
        {
            if (cup.Turn == 1 && Array.Find(pair.Fighters, fighter => fighter.HasGone) is { } absent)
            {
                Decide(cup, absent, null);
                continue;
            }

            (Vector3 Place, int Turn)? CornerOf(int team) =>
                world.Tables.Find<Restran>(cup.Times.PointOf(pair.Group, team)) is { } point ? (new(point.posX, point.posY, point.posZ), point.rotY) : null;

            foreach (var fighter in pair.Fighters.Where(fighter => fighter.Role.IsResident))
            {
                if (fighter.Camp == 0 && Places.VisitorOf(fighter.Role) is { } body && CornerOf(pair.TeamOf(fighter)) is var (corner, turn))
                {
                    fighter.Camp = pair.TeamOf(fighter);
                    // The ropes stand more than two metres beyond the corners.
                    var middle = (corner + (CornerOf(3 - fighter.Camp)?.Place ?? corner)) / 2;
                    fighter.Orders?.Ground = (middle, Vector3.Distance(middle, corner) + 2);
                    Places.Move(body, new(corner, turn), 0);
                }
            }
        }
    }

    private void Decide(Cup cup, Cup.Entrant felled, Cup.Entrant? victor)
    {
        if (cup.Bracket.Of(cup.Turn).Find(pair => !pair.IsFought && pair.Fighters.Contains(felled)) is not { } pair || world.Now < cup.FightBegins)
        {
            return;
        }
        victor ??= felled == pair.One ? pair.Other! : pair.One!;
        world.Keep(pair).Winner = victor;
        TellKill(cup, felled, victor);
        world.After(TimeSpan.FromSeconds(EndPause), () =>
        {
            world.Keep(cup);
            Array.ForEach(pair.Fighters, fighter => StepDown(cup, fighter, fighter.Role.IsResident));
            // Clients reckon by the clock when a turn ends, but of the last one they are told.
            if (cup.Now == Cup.Stage.Duels && cup.Turn == 1 && cup.Bracket.Of(1).Contains(pair))
            {
                EndTurn(cup);
            }
        });
    }

    /// <param name="isMoved">It stands on its stage still; players go by themselves.</param>
    private void StepDown(Cup cup, Cup.Entrant fighter, bool isMoved)
    {
        fighter.Camp = 0;
        fighter.Orders?.Ground = null;
        if (cup.Now is Cup.Stage.Duels or Cup.Stage.Decided)
        {
            world.Get<Health>().Refill(fighter.Role, cup.Room);
            if (isMoved && Places.VisitorOf(fighter.Role) is { } body && body.Room == cup.Room)
            {
                Places.Move(body, PlaceFor(cup, cup.Entrants.IndexOf(fighter)), 0);
                body.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_DOWN_ARENA_PUSH, new() { weaponOfKingDownArenaPush = new() { rid = (int)fighter.Role.Id } });
            }
        }
    }

    private void EndTurn(Cup cup)
    {
        foreach (var pair in cup.Bracket.Of(cup.Turn).Where(pair => !pair.IsFought))
        {
            pair.Winner = Share(pair.One!) >= Share(pair.Other!) ? pair.One : pair.Other;
            var loser = Array.Find(pair.Fighters, fighter => fighter != pair.Winner)!;
            foreach (var fighter in pair.Fighters.Where(fighter => !fighter.HasGone))
            {
                fighter.Role.Push(CS_CMD.SC_LOGIC_CMD_WEAPON_OF_KING_DUEL_END_PUSH, new()
                {
                    weaponOfKingDuelEndPush = new() { win = (int)pair.Winner!.Role.Id, lose = (int)loser.Role.Id },
                });
                StepDown(cup, fighter, fighter.Role.IsResident);
            }
        }
        cup.Since = world.Now;
        if (cup.Turn > 1)
        {
            cup.Bracket.DrawNext(--cup.Turn);
            SCWeaponOfKingTeamChange pairs = new();
            pairs.list.AddRange(PairsOf(cup));
            cup.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_TEAM_CHANGE, new() { weaponOfKingTeamChange = pairs });
        }
        else
        {
            cup.Now = Cup.Stage.Decided;
            cup.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_END_PUSH, new());
        }
        TellOut(cup);

        // Who is away has lost.
        double Share(Cup.Entrant fighter) =>
            Places.VisitorOf(fighter.Role) is { } body && body.Room == cup.Room ? (double)Health.Of(body) / Health.Whole(body) : 0;
    }

    /// <summary>A duel that is decided comes without names: clients take whoever is named for one who still has to fight.</summary>
    private static IEnumerable<WeaponOfKingGroupItem> PairsOf(Cup cup) => cup.Bracket.Of(cup.Turn).Where(pair => pair.Fighters.Length > 0).Select(pair =>
    {
        WeaponOfKingGroupItem group = new() { group_id = pair.Group, type = cup.Turn };
        group.members.AddRange((pair is { Winner: not null, Fighters.Length: 2 } ? [] : pair.Fighters).Select(fighter => new WeaponOfKingGroupMemberItem
        {
            rid = (int)fighter.Role.Id,
            team = pair.TeamOf(fighter),
            name = fighter.Role.Name,
            avatar = fighter.Role.Show().model.avatar,
        }));
        return group;
    });

    private static SCWeaponOfKingEnter DescribeDuels(Cup cup)
    {
        SCWeaponOfKingEnter enter = new() { start_time = cup.Times.Start, is_jump = cup.IsShort, turn = cup.IsShort ? cup.FirstDuels : 0 };
        if (cup.Now == Cup.Stage.Duels)
        {
            enter.list.AddRange(PairsOf(cup));
        }
        return enter;
    }

    /// <summary>Letters bring a rank of 1 to 5: the king, the second, and the last four, eight and sixteen.</summary>
    private void Reward(Cup cup)
    {
        const int WeaponsLetter = 93, GeneralsLetter = 132, NewKing = 305, NewChampion = 335;
        cup.Now = Cup.Stage.Over;
        var prize = Array.Find(world.Tables.All<ResWeaponOfKing>(), row => (row.Idtype, row.weapon) == (cup.Kind, cup.Series)).OrRefuse();
        SCWeaponOfKingEndPush results = new() { series_id = cup.Series, king_type = cup.Kind };
        foreach (var (entrant, rank) in Placed(cup))
        {
            var (chest, title) = rank switch
            {
                1 => (prize.goldenReward, prize.goldenTitle),
                2 => (prize.silverReward, prize.silverTitle),
                3 => (prize.fourReward, prize.fourTitle),
                4 => (prize.eightReward, prize.eightTitle),
                _ => (prize.sixteenReward, prize.sixteenTitle),
            };
            results.list.Add(new()
            {
                type = rank,
                rid = (int)entrant.Role.Id,
                name = entrant.Role.Name,
                level = entrant.Role.Level,
                guild_name = Guilds.Of(entrant.Role)?.Name ?? "",
                avatar = entrant.Role.Show().model.avatar,
                title_id = title,
            });
            if (rank == 1)
            {
                world.Get<Chat>().Announce(cup.Zone, cup.Kind == OfWeapons ? NewKing : NewChampion, entrant.Role.Name, $"{cup.Series}");
            }
            if (!entrant.Role.IsResident)
            {
                Lot[] tokens = cup.Kind == OfWeapons ? [] : [new(world.Tables.Find<CardState>(cup.Series).OrRefuse().itermid, 2 * (6 - rank))];
                world.Get<Mail>().Send(entrant.Role, cup.Kind == OfWeapons ? WeaponsLetter : GeneralsLetter, [cup.Series, rank], [new(chest, 1), .. tokens]);
                world.Get<Titles>().Grant(entrant.Role, title);
            }
        }
        cup.Entrants.FindAll(entrant => !entrant.Role.IsResident).ForEach(entrant => world.Get<Dailies>().Count(entrant.Role, ActivityOf(cup.Kind)));
        cup.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_END_PUSH, new() { weaponOfKingEndPush = results });
        // Who is elsewhere may still be thinking about coming back.
        TellPlayers(cup, CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_PWORLD_INFO, new());
    }

    /// <summary>All who have fought a duel, the best first.</summary>
    private static IEnumerable<(Cup.Entrant Entrant, int Rank)> Placed(Cup cup)
    {
        var final = cup.Bracket.Of(1)[0];
        return final.Winner is not { } king ? [] : Enumerable.Range(1, cup.FirstDuels)
            .SelectMany(turn => cup.Bracket.Of(turn)
                .SelectMany(pair => pair.Fighters.Where(fighter => fighter != pair.Winner).Select(fighter => (fighter, turn + 1))))
            .Prepend((king, 1));
    }

    /// <summary>Tells the turns that are drawn, and no others: a client takes the first without its hero for his defeat.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_DUEL_LIST)]
    private Answer TellBracket(Role role, CSPackageBody request)
    {
        SCWeaponOfKingDuelList bracket = new();
        if (_cups.FindLast(cup => cup.Find(role.Id) != null) is { } cup)
        {
            foreach (var (turn, list) in ((int, List<WeaponOfKingDuelItem>)[])[(4, bracket.role_16), (3, bracket.role_8), (2, bracket.role_4),
                (1, bracket.role_2)])
            {
                list.AddRange(cup.Bracket.Of(turn).Select(pair => new WeaponOfKingDuelItem
                {
                    rid = (int)(pair.One?.Role.Id ?? 0),
                    name = pair.One?.Role.Name ?? "",
                    opponent = (int)(pair.Other?.Role.Id ?? 0),
                    opponet_name = pair.Other?.Role.Name ?? "",
                    is_win = pair.Winner == null ? 0 : pair.TeamOf(pair.Winner),
                    group_id = pair.Group,
                    src_group_id = pair.From,
                    opponent_src_group_id = pair.OtherFrom,
                }));
            }
            (bracket.winner, bracket.winner_name) = cup.Bracket.Of(1) is [{ Winner.Role: { } king }] ? ((int)king.Id, king.Name) : (0, "");
        }
        return new SCPackageBody { weaponOfKingDuelList = bracket };
    }

    /// <summary>A second before the end of a turn he says that he is there still. The room knows it anyway.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_WEAPON_OF_KING_UP_ARENA)]
    private static Answer Confirm(Role role) => Answer.Done;

    [Answers(CS_CMD.CS_AREA_CMD_WEAPON_OF_KING_DOWN_ARENA)]
    private Answer StepDown(Role role)
    {
        Places.VisitorOf(role)?.Room.Push(CS_CMD.SC_AREA_CMD_WEAPON_OF_KING_DOWN_ARENA_PUSH,
            new() { weaponOfKingDownArenaPush = new() { rid = (int)role.Id } });
        return Answer.Done;
    }
}
