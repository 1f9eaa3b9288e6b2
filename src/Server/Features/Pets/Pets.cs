/*
 * Hatches, feeds and teaches a role's pets, keeps the fighting team in order and works out what
 * pets are worth to their master. All state is in the role's Kennel: Pets holds the pets
 * themselves, Team only their ids, which TeamOf looks up. A change that may alter which pet is
 * out, or its level, runs inside PetsAbroad.Change, which compares before and after and shows the
 * pet anew. A fallen pet rests until its Rested appointment comes due in Return.
 */
namespace Server;

/// <summary>Who owns which pets, how they grow, and which of them fight.</summary>
internal sealed class Pets(World world) : Feature
{
    /// <summary>
    /// The slot constants are five ids in a row, from 911745 to 911749.
    /// </summary>
    private const int FightBlock = 114, FirstSlotConstant = 911745, Slots = 5, RoomConstant = 911701, ShareConstant = 911704, KillConstant = 911705;
    /// <summary>
    /// The first three are values of a food's feedType, the last two are kinds of TitleCounts.
    /// </summary>
    private const int Experience = 1, Gift = 2, Growth = 3, LevelledPets = 28, SkilledPets = 36;

    private PetsAbroad Abroad => world.Get<PetsAbroad>();

    /// <summary>The pets that fight, in their order.</summary>
    public List<PetInfo> TeamOf(Role role) => [.. role.Get<Kennel>().Team.Select(role.Get<Kennel>().Find).OfType<PetInfo>()];

    public (string Name, int Value)[] AttributesOf(PetInfo pet) => PetStrength.Attributes(
        pet, world.Tables.Find<ResPetModel>(pet.level), world.Tables.Find<ResPetAwake>(pet.extract_level),
        world.Constant(PetStrength.OffsetConstant), world.Constant(PetStrength.DivisorConstant));

    /// <summary>
    /// Adds up attributes, each times the constant that its weight names, and skills. A pet whose
    /// kind is not in the table counts 0.
    /// </summary>
    public int PowerOf(PetInfo pet) => world.Tables.Find<ResPet>(pet.petID.id) is not { } row ? 0 : PetStrength.Score(
        row, AttributesOf(pet).Select(one => one.Value * world.Constant(Array.Find(PetStrength.Weights, weight => weight.Name == one.Name).Constant)),
        pet.inborn_skills.Select(id => world.Tables.Find<ResSkill>(id)), pet.random_skills.Select(id => world.Tables.Find<ResPetSkill>(id)));

    /// <summary>A pet has fallen, and rests.</summary>
    public void Fell(Role role, PetInfo pet)
    {
        SetDeath(role, pet, world.Now);
        // The key tells copies of a kind apart: copy 2 of kind 7 has 702. Fell does not show the
        // next pet itself, so its caller wraps it in Abroad.Change.
        role.Appoint(world.Now + (int)world.Constant(PetStrength.ReviveConstant), new Rested(pet.petID.id, pet.petID.idx),
            key: (pet.petID.id * 100) + pet.petID.idx);
    }

    public override void Stage(Role role, StagedHero hero)
    {
        const int Seasoned = 45;
        var rows = world.Tables.All<ResPet>();
        if (role.Level < Seasoned)
        {
            return;
        }
        // Those whom the server plays begin with different kinds, so that the town and the arena show several.
        var first = role.IsUnowned ? role.Name.Length : 0;
        for (var place = 0; place < (hero == StagedHero.Veteran ? 3 : 1); place++)
        {
            // The kind wraps round at the end of the table. The dice are seeded from the name's
            // length, so the same role rolls the same pets. The level replaces the one from Hatch:
            // a veteran of level 45 gets pets of 41, 32 and 23.
            Hatch(role, rows[(first + place) % rows.Length], new(role.Name.Length + place)).level = role.Level - 4 - (place * 9);
        }
        role.Give([(430011, 20), (430012, 10), (430013, 3)]);
    }

    /// <summary>Adds what pets lend their master: those that fight give him a share of what they have.</summary>
    public override void Sum(Role role, Attributes sum)
    {
        foreach (var pet in TeamOf(role))
        {
            // Were the constant half of Attributes.Whole, a pet would lend half of each value. The
            // names must be members of Stat, or Enum.Parse throws. Resting pets lend their share
            // too, since TeamOf does not look at dead_time.
            Array.ForEach(AttributesOf(pet), one => sum.Add(Enum.Parse<Stat>(one.Name), (long)(one.Value * world.Constant(ShareConstant) / Attributes.Whole)));
            sum.AddFight(FightBlock, PowerOf(pet));
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PET_INFO_REQ)]
    private Answer Describe(Role role)
    {
        var kennel = role.Get<Kennel>();
        PetsInfo info = new() { hole_info = new() { level = (int)world.Constant(RoomConstant) }, push_info = new() };
        info.pets.AddRange(kennel.Pets);
        info.team.AddRange(kennel.Team);
        return new SCPackageBody { petsInfo = info };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PET_SUMMON_REQ)]
    private Answer Summon(Role role, CSPetSummon wish)
    {
        var row = world.Tables.Find<ResPet>(wish.petID).OrRefuse(CS_ERRNO.ERRNO_PET_IS_NOT_EXISTS);
        Refuse.If(role.Level < row.limitLevel, CS_ERRNO.ERRNO_PET_LEVEL_BIGGER_THAN_ROLE);
        role.Take(row.callupitem, 1);
        PetInfo pet = null!;
        // Change runs the action at once, so pet is set when it returns. Hatching belongs inside
        // because the newcomer may join the team and be the one that is out.
        Abroad.Change(role, () => pet = Hatch(role, row, world.Chance));
        world.Tell(new PetHatched(role, row.ID));
        return new SCPackageBody { petInfo = pet, petsInfo = Describe(role).Body!.petsInfo };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PET_CHANGE_TEAM_REQ)]
    private void ChangeTeam(Role role, CSPackageBody request)
    {
        var kennel = role.Get<Kennel>();
        // Require refuses an id that the role does not own. The same id yields the same pet, so
        // naming it twice shows up in the count below. A missing team is taken as an empty one.
        var team = (request.petChangeTeam?.team ?? []).ConvertAll(kennel.Require);
        Refuse.If(team.Distinct().Count() < team.Count, CS_ERRNO.ERRNO_PET_ALREADY_IN_TEAM);
        Refuse.If(team.DistinctBy(SeriesOf).Count() < team.Count, CS_ERRNO.ERRNO_PET_SAME_SERIES_IN_TEAM);
        Refuse.If(team.Count > SlotsOf(role), CS_ERRNO.ERRNO_PET_HOLE_LESS);
        Abroad.Change(role, () => kennel.Team = team.ConvertAll(IdOf));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PET_FEED_REQ)]
    private Answer Feed(Role role, CSPetFeedReq wish)
    {
        var (pet, food) = (role.Get<Kennel>().Require(wish.pet), world.Tables.Find<ResPetItems>(wish.feed_id).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST));
        // The upper bound of Next is exclusive, hence the 1. The worth is rolled once and holds
        // for all portions of this request.
        var (worth, count) = (world.Chance.Next(food.feedNumMin, food.feedNumMax + 1), 1);
        SCPetFeedRsp answer = new();
        switch (food.feedType)
        {
            case Experience:
                Refuse.If(pet.level >= role.Level, CS_ERRNO.ERRNO_PET_LEVEL_BIGGER_THAN_ROLE);
                // What the pet needs to reach its master's level. From level 10 to 12, with 100
                // and 150 to leave the two levels and 30 saved, it lacks 220.
                var lacking = Enumerable.Range(pet.level, role.Level - pet.level).Sum(ToLeave) - pet.exp;
                // Rounds up: 220 lacking at 50 each takes 5 portions, or fewer if the role has
                // fewer, but at least 1.
                count = wish.add_max_exp ? (int)Math.Max(1, Math.Min(role.Count(food.ID), (lacking + worth - 1) / worth)) : 1;
                Teach(role, pet, count * worth);
                break;
            case Gift:
                var gift = answer.aptitude = pet.aptitude.Find(one => one.attributename == wish.attr).OrRefuse();
                Refuse.If(gift.cur >= gift.max, CS_ERRNO.ERRNO_PET_GROWTH_MAX);
                // What goes beyond the maximum is lost: 95 and 8 with a maximum of 100 give 100.
                gift.cur = Math.Min(gift.max, gift.cur + worth);
                Abroad.ShowGifts(role, pet);
                break;
            case Growth:
                // A kind that is not in the table has a maximum of 0, so its food is refused.
                var most = world.Tables.Find<ResPet>(pet.petID.id)?.growthmax ?? 0;
                Refuse.If(pet.growth >= most, CS_ERRNO.ERRNO_PET_GROWTH_MAX);
                answer.growth = pet.growth = Math.Min(most, pet.growth + worth);
                Abroad.ShowGifts(role, pet);
                break;
            default:
                throw new Refusal(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        }
        // Waits until the switch is through, because only there is the count of portions settled.
        role.Take(food.ID, count);
        world.Tell(new PetFed(role, food.ID, count));
        return new SCPackageBody { petFeedRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PET_QUERY_REQ)]
    private static Answer Query(Role role, CSPetQueryReq question) =>
        new SCPackageBody { petInfo = role.Zone.FindRole(question.rid).OrRefuse(CS_ERRNO.ERRNO_PET_IS_NOT_EXISTS).Get<Kennel>().Require(question.pet) };

    /// <summary>
    /// A new object, so that the team does not share the pet's own id.
    /// </summary>
    private static PetIDStruct IdOf(PetInfo pet) => new() { id = pet.petID.id, idx = pet.petID.idx };

    /// <summary>
    /// A time of 0 puts the pet on its feet again: PetsAbroad lets out the first of the team whose
    /// dead_time is 0.
    /// </summary>
    private static void SetDeath(Role role, PetInfo pet, int time)
    {
        pet.dead_time = time;
        role.Push(CS_CMD.SC_LOGIC_CMD_PET_DEAD_PUSH, new() { petDeadPush = new() { pet = pet.petID, time = time } });
    }

    /// <summary>
    /// Each constant is the level that opens one slot. Were they 10, 20, 30, 40 and 50, a role of
    /// level 35 would have 3.
    /// </summary>
    private int SlotsOf(Role role) => Enumerable.Range(FirstSlotConstant, Slots).Count(id => role.Level >= world.Constant(id));

    private int SeriesOf(PetInfo pet) => world.Tables.Find<ResPet>(pet.petID.id)?.petseries ?? 0;

    /// <summary>
    /// A level that is not in the table asks for int.MaxValue.
    /// </summary>
    private int ToLeave(int level) => world.Tables.Find<ResPetModel>(level)?.exp ?? int.MaxValue;

    /// <summary>Hatches a pet. It joins the team if there is a place for it.</summary>
    private PetInfo Hatch(Role role, ResPet row, Random dice)
    {
        var kennel = role.Get<Kennel>();
        Refuse.If(kennel.Pets.Count >= world.Constant(RoomConstant), CS_ERRNO.ERRNO_PET_HOLE_LESS);
        // The copy number counts on within a kind, so a third pet of one kind gets idx 3. Numbers
        // stay unique because nothing in this class takes a pet out of the kennel. The level
        // starts 8 below the limit, but not under 1.
        PetInfo pet = new()
        {
            petID = new() { id = row.ID, idx = kennel.Pets.Count(other => other.petID.id == row.ID) + 1 },
            name = row.name,
            level = Math.Max(1, row.limitLevel - 8),
            growth = row.growthmin,
            aptitude =
            {
                Roll("crit", row.critmin, row.critmax), Roll("max_hp", row.HPmin, row.HPmax), Roll("atk", row.attackmin, row.attackmax),
                Roll("def", row.defensemin, row.defensemax), Roll("magic_def", row.magicDefensemin, row.magicDefensemax),
            },
        };
        pet.inborn_skills.AddRange(world.Tables.Find<ResMonster>(row.monsterid)?.skill ?? []);
        // Skills are rolled in the order of the row, and Take stops once the pet has its full
        // number, so early ones have the better chance.
        pet.random_skills.AddRange(row.randomskill.Where(skill => dice.Next(Attributes.Whole) < skill.rate).Select(skill => skill.id).Take(row.skillnummax));
        // Keeps the rule that ChangeTeam enforces: no two of one series, and no more than there
        // are slots.
        if (kennel.Team.Count < SlotsOf(role) && !TeamOf(role).Exists(other => SeriesOf(other) == row.petseries))
        {
            kennel.Team.Add(IdOf(pet));
        }
        kennel.Pets.Add(pet);
        return pet;

        // Starts in the lower half and leaves the rest to feeding: 10 to 20 gives a cur from 10 to
        // 15 and a max of 20.
        PetAptitude Roll(string name, int least, int most) => new() { attributename = name, cur = dice.Next(least, ((least + most) / 2) + 1), max = most };
    }

    /// <summary>No pet outgrows its master: it saves up for one level at most.</summary>
    private void Teach(Role role, PetInfo pet, int experience)
    {
        var before = (pet.level, pet.exp);
        Abroad.Change(role, () =>
        {
            // With 100 to leave each level, a pet of level 11 whose master is 12 and who gains 250
            // rises to 12 with 150 left.
            for (pet.exp += experience; pet.level < role.Level && pet.exp >= ToLeave(pet.level); pet.level++)
            {
                pet.exp -= ToLeave(pet.level);
            }
            // Those 150 are cut to 100, which lifts the pet with its next gain after the master
            // has risen.
            pet.exp = Math.Min(pet.exp, ToLeave(pet.level));
        });
        // A pet that is full already gains nothing, and its owner is not told.
        if (before != (pet.level, pet.exp))
        {
            role.Push(CS_CMD.SC_LOGIC_CMD_PET_LEVEL_PUSH, new() { petLevelPush = new() { pet = pet.petID, level = pet.level, exp = pet.exp } });
        }
    }

    [Due]
    private void Return(Role role, Rested rested)
    {
        // The appointment holds only the id and the copy, so the pet is looked up again; if it is
        // not found, nothing happens.
        if (role.Get<Kennel>().Find(new() { id = rested.Id, idx = rested.Copy }) is { } pet)
        {
            Abroad.Change(role, () => SetDeath(role, pet, 0));
        }
    }

    /// <summary>
    /// Each pet of the team gets the full amount, resting ones too: 3 kills at 20 give 60 to each.
    /// </summary>
    [Hears]
    private void OnKill(Killed deed) => TeamOf(deed.Role).ForEach(pet => Teach(deed.Role, pet, (int)world.Constant(KillConstant) * deed.Count));

    [Hears]
    private void Tell(Viewed deed) => deed.Answer.team_pet_info.AddRange(TeamOf(deed.Role));

    [Hears]
    private void OnRanked(Ranked deed)
    {
        // The first ranking adds up the team, the second takes the strongest of all pets owned.
        // MaxBy gives null for an empty kennel, and then the entry stays as it is.
        if (deed.Kind == RankEnum.TYPE_PET_FIGHT)
        {
            deed.Info.pet_fight = TeamOf(deed.Role).Sum(PowerOf);
        }
        else if (deed.Kind == RankEnum.TYPE_FIGHT_PER_PET && deed.Role.Get<Kennel>().Pets.MaxBy(PowerOf) is { } best)
        {
            (deed.Info.pet, deed.Info.pet_name, deed.Info.pet_fight) = (best.petID, best.name, PowerOf(best));
        }
    }

    [Hears]
    private static void Count(TitleCounts question)
    {
        if (question.Kind is LevelledPets or SkilledPets)
        {
            question.Count = question.Role.Get<Kennel>().Pets
                .Count(pet => (question.Kind == LevelledPets ? pet.level : pet.inborn_skills.Count + pet.random_skills.Count) >= question.Least);
        }
    }

    /// <summary>
    /// Gives the item that Summon takes, not the pet itself. A number outside the table is refused.
    /// </summary>
    [Gm("pet", "gives the egg of a pet, 1 to 5")]
    private void Give(Role role, int kind = 1) => role.Give(world.Tables.All<ResPet>().ElementAtOrDefault(kind - 1).OrRefuse().callupitem, 1);

    [Gm("nopets", "takes all pets out of the team")]
    private void SendHome(Role role)
    {
        // Clearing inside Change makes the pet that is out vanish for all who see it.
        Abroad.Change(role, role.Get<Kennel>().Team.Clear);
        role.Push(CS_CMD.CS_LOGIC_CMD_PET_INFO_REQ, Describe(role).Body);
    }

    [Stored("pet-rested")]
    private sealed record Rested(int Id, int Copy);
}
