using tools.MapData;

namespace Server;

/// <summary>Dungeons for one: who may enter, what drops, and which stars a hero has. Stamina and the day's attempt go with the victory.</summary>
internal sealed class Dungeons(World world) : Feature
{
    private const int Draws = 3, Won = 1, NewStar = 1, OldStar = 2;

    [Stored("dungeons")]
    private sealed class Progress
    {
        /// <summary>The conditions that were ever met, by dungeon.</summary>
        public Dictionary<int, List<int>> Stars = [];

        public Dictionary<int, int> WonToday = [];
    }

    public override void NewDay(Role role) => role.Get<Progress>().WonToday.Clear();

    public override void Stage(Role role, StagedHero hero)
    {
        foreach (var row in world.Tables.All<map>().Where(row => row.valueDrop != 0 && row.maplevel < hero.Level))
        {
            role.Get<Progress>().Stars[row.ID] = [.. row.condition.Take(1 + ((hero.Level - row.maplevel) / 15)).Select(condition => condition.ID)];
        }
    }

    /// <summary>Rolls the drops for a hero who may enter.</summary>
    public List<CSItem> Admit(Role role, int dungeon)
    {
        var row = world.Tables.Find<map>(dungeon).OrRefuse();
        Refuse.If(world.Tables.All<ResMystery>().Any(layer => layer.mystery.Exists(place => place.map == dungeon)));
        Refuse.If(role.Level < row.maplevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(row.time > 0 && role.Get<Progress>().WonToday.GetValueOrDefault(dungeon) >= row.time, CS_ERRNO.ERRNO_PWORLD_CHALLENGETIMES_LIMIT);
        Refuse.If(role.Count(Items.Stamina) < row.consume, CS_ERRNO.ERRNO_POWER_LESS);
        return Roll(row.valueDrop, opensBags: true);
    }

    /// <summary>What a row of drops gives: the lines without a weight, and three of the others.</summary>
    /// <param name="row">The row.</param>
    /// <param name="opensBags">Of a surprise bag that always falls comes what it holds. One that luck has brought stays closed.</param>
    public List<CSItem> Roll(int row, bool opensBags = false)
    {
        if (world.Tables.Find<ValueDrop>(row) is not { } drops)
        {
            return [];
        }
        var sure = drops.items.Where(line => line.weight == 0).SelectMany(line => opensBags ? Unpack(line) : [new(line.id, line.num)]);
        return Lot.Merge([.. sure, .. world.Chance.Draw(drops, Draws)]).ConvertAll(lot => lot.ToItem());
    }

    /// <summary>Gives somebody what a row of drops has for him.</summary>
    public void Pay(Role role, int row) => Pay(role, row, Roll(row), 0);

    /// <summary>What is sure needs no opening. Gear for generals stays in its crate: a full armoury would refuse it, and the victory with it.</summary>
    private IEnumerable<Lot> Unpack(ValueDropItem line) =>
        world.Tables.Find<ResItem>(line.id) is { type: (int)ITEM_TYPE.TYPE_RandomBag, attr: [var row, ..] } && world.Tables.Find<ValueDrop>(row) is { } bag
            && !bag.items.Exists(content => world.Get<Armoury>().Keeps(content.id))
            ? world.Chance.Draw(bag, line.num) : [new(line.id, line.num)];

    /// <summary>Nobody has won before he can have come within reach of the last wave.</summary>
    private static float LeastSeconds(ReqMap file)
    {
        const int Monsters = 1, Start = 2;
        const float Reach = 20, FasterThanAnybody = 15;
        var way = file.m_mapItemList.Find(item => item.m_pointType == Start) is not { } start ? 0
            : file.m_mapItemList.Where(item => item.m_pointType == Monsters).GroupBy(item => (item.m_pass, item.m_batch)).MaxBy(wave => wave.Key)
                ?.Min(item => new Vector2(item.m_position.x - start.m_position.x, item.m_position.z - start.m_position.z).Length()) ?? 0;
        return (way - Reach) / FasterThanAnybody;
    }

    private static bool IsMet(Condition condition, CSPworldFinishReq report)
    {
        _ = int.TryParse(condition.value, out var limit);
        return condition.ID switch
        {
            1 => true,
            2 => report.hp >= limit,
            3 => report.hit <= limit,
            4 => report.used_time <= limit,
            9 => report.unique == 1,
            11 => report.boss == 2,
            18 => report.cardNum < limit,
            _ => false,
        };
    }

    private void Pay(Role role, int row, List<CSItem> rolled, int source)
    {
        List<Lot> gains = [.. rolled.Select(drop => new Lot(drop.id, drop.num))];
        role.Give(gains, source);
        if (world.Tables.Find<ValueDrop>(row) is { } drops)
        {
            world.Get<Finds>().Announce(role, Finds.Found, drops, gains);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PWORLD_FINISH)]
    private Answer Finish(Role role, CSPworldFinishReq report)
    {
        var row = world.Tables.Find<map>(report.mapID).OrRefuse();
        SCPworldFinishRsp answer = new() { mapID = row.ID };
        if (report.status != Won)
        {
            // He may yet get up.
            return new SCPackageBody { pworldFinishRsp = answer };
        }
        var run = Runs.End(role, enPworldMapType.enPworldMapType_SingleFuben, row.ID);
        var (drops, file) = (run.Drops, world.Get<Places>().FileOf(row.mapname));
        Refuse.If(world.Now - run.Began < LeastSeconds(file), CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED);
        foreach (var (monster, kills) in report.killMonsterIDs.CountBy(id => id))
        {
            // Clients let one more pass than the map places.
            var placed = file.m_mapItemList.Count(item => item.m_id == monster);
            Refuse.If(placed == 0 || kills > placed + 1, CS_ERRNO.ERRNO_PWORLD_FINISH_CHECK_FAILED);
            world.Tell(new Killed(role, monster, Math.Min(kills, placed)));
        }
        // Who got up by his own strength may have less left than he came with.
        role.Take(Items.Stamina, Math.Min(row.consume, role.Count(Items.Stamina)));
        var progress = role.Get<Progress>();
        progress.WonToday[row.ID] = progress.WonToday.GetValueOrDefault(row.ID) + 1;
        var stars = progress.Stars[row.ID] = progress.Stars.GetValueOrDefault(row.ID) ?? [];
        foreach (var condition in row.condition)
        {
            starReward star = new() { typeID = condition.ID, curr = IsMet(condition, report) ? 1 : 0, status = stars.Contains(condition.ID) ? OldStar : 0 };
            if (star is { curr: 1, status: 0 })
            {
                var prize = Unpack(new() { id = condition.id, num = 1 }).Single() * condition.num;
                (star.status, star.items) = (NewStar, world.Get<Levels>().Told(role, [prize.ToItem()]).Single());
                stars.Add(condition.ID);
                role.Give([prize], Role.ShownByWindow);
            }
            answer.starCond.Add(star);
        }
        List<CSItem> told = [.. world.Get<Levels>().Told(role, drops)];
        answer.exp = told.Find(drop => drop.id == Items.Experience)?.num ?? 0;
        Pay(role, row.valueDrop, drops, Role.ShownByWindow);
        answer.mapDropItem.AddRange(told.Where(drop => drop.id != Items.Experience));
        world.Tell(new DungeonWon(role, row.ID, answer.starCond.Sum(star => star.curr)));
        return new SCPackageBody { pworldFinishRsp = answer };
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_PWORLD_DATA)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var (progress, chapter) = (role.Get<Progress>(), new PworldData { chapterID = 1 });
        foreach (var (id, stars) in progress.Stars)
        {
            Map dungeon = new() { mapID = id, status = Won, time = progress.WonToday.GetValueOrDefault(id) };
            dungeon.star.AddRange(stars.Select(star => new StarType { typeID = star, status = OldStar }));
            chapter.maps.Add(dungeon);
        }
        (answer.pworldDataRsp ??= new()).pworld.Add(chapter);
    }
}
