/*
 * Gives a hero his first weapon, outfits staged heroes, and turns worn pieces into looks,
 * attributes and fight power. Show and Sum work from the role's Outfit at each call, so a change
 * of Worn counts from the next call on. Goods given or taken through IGoods only move the counts
 * in Plain, while pieces with attributes are built by Make and Polish. The request handlers change
 * Worn first and then call Dressed or ShowWeapons, which send the new looks out.
 */
namespace Server;

/// <summary>Keeps the pieces of equipment, and adds what is worn to a hero's looks, attributes and power.</summary>
internal sealed partial class Equipment(World world) : Feature, IGoods
{
    /// <summary>
    /// The two blocks are the headings under which Sum enters fight power. List and Page share
    /// PageSize, so the first answer matches page 0.
    /// </summary>
    private const int PieceBlock = 102, SuitBlock = 103, PageSize = 200, MostOfAKind = 1000;

    /// <summary>By how many thousandths each star of the suit raises health and attack.</summary>
    private const int SuitRaise = 10;

    /// <summary>An id counts up by these for each ten levels and for each quality.</summary>
    private const int BandStep = 100, QualityStep = 20;

    /// <summary>What polishing raises, by its codes from 1.</summary>
    private static readonly Stat[] s_polished =
    [
        Stat.atk, Stat.max_hp, Stat.def, Stat.magic_def, Stat.hit, Stat.dodge, Stat.crit, Stat.crit_rate, Stat.hit_rate, Stat.dodge_rate, Stat.critdmg,
        Stat.alldmg_add_mul, Stat.alldmg_def_mul,
    ];

    public override void Create(Role role)
    {
        // Both rows must be found, else the hero stays as he is. The weapon's set is entered as a
        // learnt series, because Wear refuses weapons of a series that is not in the list.
        if (world.Tables.Find<ResCharacterCreate>(role.Get<Hero>().Character) is { } way && world.Tables.Find<ResItem>(way.equipId) is { } weapon)
        {
            role.Get<Outfit>().Worn[Outfit.MainHand] = Make(weapon.ID);
            role.Get<Outfit>().Series.Add(weapon.set);
        }
    }

    /// <summary>Heroes of the time before there was equipment have empty hands.</summary>
    public override void Enter(Role role)
    {
        // Only an empty main hand leads to Create, so a weapon that the hero already has is not
        // replaced.
        if (!role.Get<Outfit>().Worn.ContainsKey(Outfit.MainHand))
        {
            Create(role);
        }
    }

    public override void Stage(Role role, StagedHero hero)
    {
        const int FirstHat = 811000, SlotStep = 10000, Bow = 894000, Staff = 892000, BowToken = 42003;
        var outfit = role.Get<Outfit>();
        // A new hero keeps what Create gave him. Without a row for the bow, these ids are not in
        // the tables and nothing is staged.
        if (hero == StagedHero.New || !Keeps(Bow))
        {
            return;
        }
        var isVeteran = hero == StagedHero.Veteran;
        // The part of an id that hangs on level and quality: at level 45 a veteran has 4 * 100 + 2
        // * 20 = 440, another hero 420.
        var grade = (hero.Level / 10 * BandStep) + ((isVeteran ? 2 : 1) * QualityStep);
        for (var slot = 1; slot <= Outfit.ArmourSlots; slot++)
        {
            // Slots lie 10000 apart: slot 3 with grade 440 is 811000 + 20000 + 440 = 831440.
            var id = FirstHat + ((slot - 1) * SlotStep) + grade;
            // A veteran's strength runs from 7 to 14 and his stars go 3, 4, 2 in turn, so his suit
            // has 2 stars.
            outfit.Worn[slot] = isVeteran ? Make(id, 6 + slot, 2 + (slot % 3)) : Make(id);
            // One plain spare for each slot: a quality better in slots 4 and 8, a quality worse in
            // the others. So the bag holds both pieces worth wearing and pieces to sell.
            outfit.Plain[id + ((slot % 4 == 0 ? 1 : -1) * QualityStep)] = 1;
        }
        // The grade is added to the id of the weapon in hand, so Create must have filled the main
        // hand, and a second staging would add it twice.
        outfit.Worn[Outfit.MainHand] = Make(outfit.Worn[Outfit.MainHand].id + grade, isVeteran ? 13 : 0, isVeteran ? 7 : 0);
        outfit.Plain[Bow + grade] = outfit.Plain[Staff + grade] = 1;
        if (isVeteran)
        {
            outfit.Series = [1, 3, 4, 5];
            outfit.Worn[Outfit.SecondHand] = Make(Bow + grade, 10, 4);
        }
        else
        {
            role.Give(BowToken, 1);
        }
        // Set here because the slots were filled directly, without Dressed, which otherwise raises
        // it.
        outfit.BestSuit = outfit.Suit();
    }

    public override void Show(Role role, UnitDetailInfo unit)
    {
        var (outfit, model) = (role.Get<Outfit>(), unit.model);
        // An empty main hand leaves the model's own weapon as it is, while an empty second hand
        // shows as 0.
        var (main, second) = (outfit.Worn.GetValueOrDefault(Outfit.MainHand), outfit.Worn.GetValueOrDefault(Outfit.SecondHand));
        (model.weapon, model.mainweapon_star) = (main?.id ?? model.weapon, main?.star ?? 0);
        (model.assis_weapon, model.secondaryweapon, model.suit) = (second?.id ?? 0, second?.star ?? 0, SuitOf(outfit));
        // Looks up the suit by the stars that were put into the model just above, so it must come
        // after them. A prefab of 0 means that the suit has no looks of its own.
        if (world.Tables.Find<ResEquipSuitBuff>(model.suit.star) is { prefab: not 0 } suit)
        {
            model.avatar = HeroLooks.In(model.avatar, world.Tables.Find<ResAvatar>(model.avatar)?.sex == 2 ? suit.prefabFemale : suit.prefab);
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        var outfit = role.Get<Outfit>();
        foreach (var piece in outfit.Worn.Values)
        {
            // A piece counts only if its item, strength and star rows are all there; otherwise it
            // adds neither attributes nor power.
            if (world.Tables.Find<ResItem>(piece.id) is not { } row || world.Tables.Find<EquipUpgrade>(piece.strength_level) is not { } step
                || world.Tables.Find<EquipAwake>(new EquipAwakeID { awakeID = row.awakeID, star = piece.star }) is not { } star)
            {
                continue;
            }
            sum.AddBasics(star.BasicsOf(row, step));
            // A piece not yet identified has no attributes to sum, so its power is reckoned at the
            // lowest: 3 attributes with a lower limit of 50 count as 150. An identified one starts
            // from 0 and gains by what it has.
            var polish = !piece.has_exattr && world.Tables.Find<EquipXilian>(piece.id) is { } range ? range.amount * range.lowerlimit : 0;
            foreach (var attribute in piece.extraAttr)
            {
                if (world.Tables.Find<ResEquipxilianshuxing>(attribute.index) is { } kind)
                {
                    // Codes start at 1 and the array at 0, so code 1 is atk. The order of
                    // s_polished must therefore stay as it is.
                    sum.Add(s_polished[kind.attribute - 1], attribute.value);
                    polish += kind.PowerOf(attribute.value);
                }
            }
            sum.AddFight(PieceBlock, polish + star.PowerOf(row, step));
        }
        // Goes by the stars worn now, not by BestSuit. A suit with ID 5 raises health and attack
        // by 50 thousandths, which is 5 percent.
        if (world.Tables.Find<ResEquipSuitBuff>(outfit.Suit()) is { } suit)
        {
            sum.Raise(Stat.max_hp, suit.ID * SuitRaise);
            sum.Raise(Stat.atk, suit.ID * SuitRaise);
            sum.AddFight(SuitBlock, suit.score);
        }
    }

    /// <summary>
    /// An id without a row is not kept either, which GiveStarred relies on.
    /// </summary>
    public bool Keeps(int id) => world.Tables.Find<ResItem>(id) is { type: (int)ITEM_TYPE.TYPE_Weapon };

    /// <summary>Only plain pieces can be paid with.</summary>
    public long Count(Role role, int id) => role.Get<Outfit>().Plain.GetValueOrDefault(id);

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var (plain, push) = (role.Get<Outfit>().Plain, new SCEquipGetPush { isNew = true });
        foreach (var (id, count) in lots)
        {
            // Too many are refused, not cut down: 990 and 10 more pass, 990 and 11 do not. The sum
            // is a long, so a huge count is stopped before the cast to int.
            Refuse.If(plain.GetValueOrDefault(id) + count > MostOfAKind, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
            plain[id] = plain.GetValueOrDefault(id) + (int)count;
            push.items.Add(new() { id = id, num = (int)count, source = source });
        }
        role.Push(CS_CMD.SC_LOGIC_CMD_EQUIP_GET_PUSH, new() { equipGetPush = push });
    }

    void IGoods.Remove(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var push = new SCEquipDelPush();
        foreach (var (id, count) in lots)
        {
            // The same id in two lots draws on one stack twice, and the second is measured against
            // what the first has left.
            TakePlain(role.Get<Outfit>(), id, (int)count);
            push.items.Add(new() { id = id, num = (int)count, source = source });
        }
        role.Push(CS_CMD.SC_LOGIC_CMD_EQUIP_DEL_PUSH, new() { equipDelPush = push });
    }

    private static void TakePlain(Outfit outfit, int id, int count)
    {
        // A count below 1 is refused, as a negative one would add to the stack. What passes has a
        // stack, so the key below is there.
        Refuse.If(count < 1 || outfit.Plain.GetValueOrDefault(id) < count, CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);
        // Used-up stacks are removed, so that List does not send them with a number of 0.
        if ((outfit.Plain[id] -= count) == 0)
        {
            outfit.Plain.Remove(id);
        }
    }

    /// <summary>
    /// The level is the lowest among the armour: seven pieces of level 60 and one of 40 give 40.
    /// One empty slot makes both level and stars 0.
    /// </summary>
    private SCEquipSuitChangeRsp SuitOf(Outfit outfit) => new()
    {
        star = outfit.Suit(),
        level = Enumerable.Range(1, Outfit.ArmourSlots)
            .Min(slot => outfit.Worn.TryGetValue(slot, out var piece) ? world.Tables.Find<ResItem>(piece.id)?.equiplevel ?? 0 : 0),
    };

    /// <summary>An identified piece of middling luck.</summary>
    private UEquip Make(int id, int strength = 0, int stars = 0) =>
        Polish(new() { id = id, strength_level = strength, star = stars }, (least, most) => (least + most) / 2);

    /// <param name="piece">It gets its polish attributes.</param>
    /// <param name="roll">Gives a number between two, both included.</param>
    private UEquip Polish(UEquip piece, Func<int, int, int> roll)
    {
        // Set even when the piece has no row to polish by, so that Identify does not try it again.
        piece.has_exattr = true;
        if (world.Tables.Find<EquipXilian>(piece.id) is not { } row)
        {
            return piece;
        }
        // FindAll gives a list of its own, so taking kinds out below leaves the table row whole.
        // Kinds with score 0 are dropped because the score is a divisor.
        var kinds = row.attribute.FindAll(kind => kind.score > 0);
        while (piece.extraAttr.Count < row.amount && kinds.Count > 0)
        {
            // With the middling roll of Make this is the middle kind, so the same id gets the same
            // attributes each time.
            var kind = kinds[roll(0, kinds.Count - 1)];
            // A kind is taken out once drawn, so a piece does not get it twice, and too few kinds
            // end the loop early.
            kinds.Remove(kind);
            // The roll is in points and the score is what one unit costs: 30 points at 2.5 give
            // 12. One point gives 0.4, which rounds to 0 and is lifted to 1.
            piece.extraAttr.Add(new() { index = kind.type, value = Math.Max((int)MathF.Round(roll(row.minscore, row.maxscore) / kind.score), 1) });
        }
        return piece;
    }

    /// <summary>Tells the others what the hero looks like now, and gives the answer that tells himself.</summary>
    private SCPackageBody Dressed(Role role)
    {
        var outfit = role.Get<Outfit>();
        // Only ever raised, so taking a piece off does not lower it.
        outfit.BestSuit = Math.Max(outfit.BestSuit, outfit.Suit());
        world.Get<Places>().ShowAnew(role);
        return new() { equipSuitChangeRsp = SuitOf(outfit) };
    }

    private void ShowWeapons(Role role, int swapType = 2)
    {
        // The news is read from the hero's model, so Worn must be changed before this method is
        // called.
        var model = role.Show().model;
        var news = new SCAreaUpdateWeapon
        {
            rid = role.Id,
            weapon = model.weapon,
            assis_weapon = model.assis_weapon,
            main_weapon_star = model.mainweapon_star,
            second_weapon_star = model.secondaryweapon,
            swap_type = swapType,
        };
        news.mainweaponSkills.AddRange(model.mainweaponSkills);
        news.secondaryweaponSkills.AddRange(model.secondaryweaponSkills);
        // A hero who is in no place has nobody to tell, and the news is dropped.
        world.Get<Places>().VisitorOf(role)?.PushToOthers(CS_CMD.SC_AREA_CMD_UPDATE_WEAPON, new() { areaUpdateWeapon = news });
    }

    [Gm("starred", "gives a piece of equipment with stars, to be put on")]
    private void GiveStarred(Role role, int id, int stars = 1)
    {
        // Keeps comes first, so the row is known to be there when its starmax is read.
        Refuse.Unless(Keeps(id) && stars >= 0 && stars <= world.Tables.Find<ResItem>(id)!.starmax);
        PutAway(role, Make(id, 0, stars));
    }
}
