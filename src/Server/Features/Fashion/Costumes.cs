/*
 * Keeps track of the costumes, dyes, weapon looks and artifacts that a hero owns and wears, both
 * held in his Wardrobe. Activate, the Gm command and the staged veteran all go through Grant,
 * which sets the end in Owned and appoints a RunsOut for it. When that falls due, End removes the
 * entry and takes off what can't be worn without it. Wear changes only what is shown. Attributes
 * come from what is owned, so changing clothes leaves the result of Sum alone.
 */
namespace Server;

/// <summary>Keeps costumes and their dyes, lets them run out, and dresses heroes in them.</summary>
internal sealed class Costumes(World world) : Feature
{
    /// <summary>
    /// Body, Weapon and Artifact are values of is_fashion, and also of the type that a client sends
    /// to Wear. Rows below FirstCostume are no costumes here: All and RowOf both leave them out.
    /// </summary>
    private const int FightBlock = 111, FirstCostume = 8000, CostumeShop = 4, Body = 1, Weapon = 2, Artifact = 3;

    [Stored("costume-runs-out")]
    private sealed record RunsOut(int Id);

    /// <summary>A costume hides the suit.</summary>
    public override int Order => 1;

    public override void Stage(Role role, StagedHero hero)
    {
        const int Dye = 428900, BladeCostume = 8200;
        if (hero == StagedHero.New)
        {
            return;
        }
        // Only a row that is its own oriclothID heads a family, so dyes are left out. The offsets
        // below rely on how the table numbers the rows after such a head, and the veteran needs at
        // least three families that fit him.
        var families = All().Where(row => row is { is_fashion: Body } && row.ID == row.oriclothID && Fits(role, row)).ToList();
        role.Give(RowOf(families[1].ID + 1).itemid, 1);
        if (hero == StagedHero.Veteran)
        {
            // One for good with a dye, and one for a month.
            Array.ForEach([families[0].ID, families[0].ID + 3, families[2].ID + 2, BladeCostume], id => Grant(role, id));
            role.Give(Dye, 4);
        }
    }

    /// <summary>Gives the costume or dye of a row, or makes it last longer. Nothing changes for one who has it for good.</summary>
    public void Grant(Role role, int id)
    {
        var (row, owned) = (RowOf(id), role.Get<Wardrobe>().Owned);
        Refuse.Unless(Fits(role, row), CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG);
        // A missing entry also leaves end at 0, the number that means for good, so the result of
        // TryGetValue has to be asked as well.
        if (owned.TryGetValue(row.destId, out var end) && end == 0)
        {
            return;
        }
        // Time that is left is kept: at 1000, an end of 1600 and a limit of 600 give 2200, while a
        // first grant gives 1600. The sum is made in long and capped, for an int could overflow
        // into the past.
        owned[row.destId] = end = row.timelimit == 0 ? 0 : (int)Math.Min((long)Math.Max(end, world.Now) + row.timelimit, int.MaxValue);
        // The old appointment has to go, or End would come at the former time and take away a
        // costume that was prolonged or is now owned for good.
        role.Cancel<RunsOut>(row.destId);
        if (end != 0)
        {
            role.Appoint(end, new RunsOut(row.destId), row.destId);
        }
        TellOwned(role, row.destId);
        world.Tell(new CostumeWon(role, id));
    }

    /// <summary>How many costumes for the body a hero has for good.</summary>
    public int CountForGood(Role role) =>
        role.Get<Wardrobe>().Owned.Count(costume => costume.Value == 0 && world.Tables.Find<ResAvatar>(costume.Key) is { is_fashion: Body, iforigin: 1 });

    public override void Show(Role role, UnitDetailInfo unit)
    {
        var wardrobe = role.Get<Wardrobe>();
        unit.model.fabao_id = wardrobe.Artifact;
        // With nothing worn on the body, the avatar that the unit already has stays.
        if (wardrobe.Body != 0)
        {
            unit.model.avatar = HeroLooks.In(role.Get<Hero>().Model, wardrobe.Body);
        }
        unit.model.avatar_weapons.AddRange(WeaponsOf(wardrobe));
    }

    public override void Sum(Role role, Attributes sum)
    {
        var wardrobe = role.Get<Wardrobe>();
        // What is owned counts whether worn or not, but a dye without its costume adds nothing.
        // OfType drops entries whose row is no longer in the table.
        foreach (var row in wardrobe.Owned.Keys.Select(id => world.Tables.Find<ResAvatar>(id)).OfType<ResAvatar>().Where(row => CanWear(wardrobe, row)))
        {
            sum.AddBasics(row.Basics());
            sum.AddFight(FightBlock, row.score, row.is_fashion);
        }
    }

    /// <summary>A dye is of use only while its costume is owned.</summary>
    private static bool CanWear(Wardrobe wardrobe, ResAvatar row) => wardrobe.Owned.ContainsKey(row.destId) && wardrobe.Owned.ContainsKey(row.oriclothID);

    private static IEnumerable<AvatarWeapon> WeaponsOf(Wardrobe wardrobe) =>
        wardrobe.Weapons.Select(worn => new AvatarWeapon { set = worn.Key, id = worn.Value });

    private static void TellOwned(Role role, int id) =>
        role.Push(CS_CMD.CS_LOGIC_CMD_AVATAR_NOTIFY_GET, new() { avatarNotifygetRsp = new() { id = id, timeout = role.Get<Wardrobe>().Owned[id] } });

    private static void TellGone(Role role, IEnumerable<int> ids)
    {
        SCAvatarExpirePush push = new();
        push.id.AddRange(ids);
        role.Push(CS_CMD.SC_LOGIC_CMD_AVATAR_EXPIRE_PUSH, new() { avatarExpirePush = push });
    }

    private static void Dress(Wardrobe wardrobe, int kind, int series, int id)
    {
        (wardrobe.Body, wardrobe.Artifact) = (kind == Body ? id : wardrobe.Body, kind == Artifact ? id : wardrobe.Artifact);
        if (kind == Weapon)
        {
            // TryAdd doesn't overwrite, so the old entry is removed first. With an id of 0 none is
            // added, and the series is left bare.
            wardrobe.Weapons.Remove(series);
            _ = id != 0 && wardrobe.Weapons.TryAdd(series, id);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var wardrobe = role.Get<Wardrobe>();
        answer.avatarGetRsp = new() { avatar = wardrobe.Body, fabao_id = wardrobe.Artifact };
        answer.avatarGetRsp.own.AddRange(wardrobe.Owned.Select(costume => new avatarOwn { id = costume.Key, timeout = costume.Value }));
        answer.avatarGetRsp.avatar_weapons.AddRange(WeaponsOf(wardrobe));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_AVATAR_GET)]
    private static Answer Get(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    private IEnumerable<ResAvatar> All() => world.Tables.All<ResAvatar>().Where(row => row.ID >= FirstCostume && !HeroLooks.IsDressed(row.ID));

    private ResAvatar RowOf(int id) =>
        (id >= FirstCostume && !HeroLooks.IsDressed(id) ? world.Tables.Find<ResAvatar>(id) : null).OrRefuse(CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG);

    /// <summary>
    /// Sex 0 fits everyone. If the hero's model has no row, the comparison is with null, and
    /// nothing but sex 0 fits.
    /// </summary>
    private bool Fits(Role role, ResAvatar row) => row.sex == 0 || row.sex == world.Tables.Find<ResAvatar>(role.Get<Hero>().Model)?.sex;

    [Answers(CS_CMD.CS_LOGIC_CMD_AVATAR_ACTIVE)]
    private void Activate(Role role, CSAvatarActionReq wish)
    {
        var (row, owned) = (RowOf(wish.avatar), role.Get<Wardrobe>().Owned);
        var isDye = row.iforigin != 1;
        // The default of -1 keeps "not owned" apart from 0, "for good". A costume whose time still
        // runs passes, and Grant prolongs it.
        Refuse.If(owned.GetValueOrDefault(row.destId, -1) == 0, CS_ERRNO.ERRNO_AVATAR_ALREADY_BUY);
        Refuse.If(isDye && !owned.ContainsKey(row.oriclothID), CS_ERRNO.ERRNO_AVATAR_NOT_BUY);
        Refuse.If(isDye && row.ifextracondition == 1, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        Refuse.If(row.is_fashion == Weapon && !role.Get<Outfit>().Series.Contains(row.weapon_set), CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG);
        var (item, count) = isDye ? (row.costID, row.costnum) : (row.itemid, row.itemnum);
        Refuse.If(item == 0 || count < 1, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        // Only the shortfall is bought: if 5 are needed and he has 2, he pays the shop for 3 and
        // gives his own 2. Without need_buy all 5 are taken from him.
        var bought = wish.need_buy ? Math.Max(count - role.Count(item), 0) : 0;
        if (bought > 0)
        {
            var offer = world.Tables.All<ResMall>().FirstOrDefault(each => each.type == CostumeShop && each.item_id == item)
                .OrRefuse(CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST);
            role.Take(offer.coinid, offer.value * bought);
        }
        if (bought < count)
        {
            role.Take(item, count - bought);
        }
        Grant(role, row.ID);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_AVATAR_SET)]
    private void Wear(Role role, CSAvatarSetReq wish)
    {
        var wardrobe = role.Get<Wardrobe>();
        Refuse.Unless(wish.type is Body or Weapon or Artifact, CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG);
        // An avatar of 0 takes off what is worn of that type, so there is no row to check.
        if (wish.avatar != 0)
        {
            var row = RowOf(wish.avatar);
            // Owned is keyed by destId, so a row that merely leads to another one can't be worn
            // itself.
            Refuse.Unless(row.ID == row.destId && CanWear(wardrobe, row), CS_ERRNO.ERRNO_AVATAR_NOT_BUY);
            // The set has to be the weapon row's own, because Dress files the look under the set
            // that the client sent.
            Refuse.Unless(row.is_fashion == wish.type && (wish.type != Weapon || row.weapon_set == wish.set) && Fits(role, row),
                CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG);
        }
        Dress(wardrobe, wish.type, wish.set, wish.avatar);
        ShowAnew(role);
    }

    private void ShowAnew(Role role)
    {
        world.Get<Places>().ShowAnew(role);
        world.Tell(new Dressed(role));
    }

    /// <summary>Nobody pays for what he can't wear, or has for good.</summary>
    [Hears]
    private void Check(Bought deed)
    {
        var (role, costume) = (deed.Role, world.Tables.Find<ResItem>(deed.Item)?.avatarID ?? 0);
        if (costume >= FirstCostume)
        {
            var row = RowOf(costume);
            Refuse.Unless(Fits(role, row), CS_ERRNO.ERRNO_AVATAR_TYPE_WRONG);
            // For a costume without a time limit, holding more than one of the item is refused,
            // since a second would add nothing. Items with a limit may pile up, as each adds time.
            Refuse.If(role.Get<Wardrobe>().Owned.GetValueOrDefault(row.destId, -1) == 0 || (row.timelimit == 0 && role.Count(deed.Item) > 1),
                CS_ERRNO.ERRNO_AVATAR_ALREADY_BUY);
        }
    }

    [Due]
    private void End(Role role, RunsOut what)
    {
        var wardrobe = role.Get<Wardrobe>();
        wardrobe.Owned.Remove(what.Id);
        // This finds either the costume that has ended or a worn dye whose oriclothID it was.
        var worn = wardrobe.Weapons.Values.Append(wardrobe.Body).Append(wardrobe.Artifact)
            .Select(id => world.Tables.Find<ResAvatar>(id)).FirstOrDefault(row => row != null && !CanWear(wardrobe, row));
        // A dye comes off with its costume, and is kept for the next time.
        var dye = worn != null && worn.ID != what.Id ? worn.ID : 0;
        // If costume 8001 ends while its dye 8002 is worn, both are told as gone. The dye is then
        // told as owned again, for it is still in Owned.
        TellGone(role, dye == 0 ? [what.Id] : [what.Id, dye]);
        if (dye != 0)
        {
            TellOwned(role, dye);
        }
        if (worn != null)
        {
            Dress(wardrobe, worn.is_fashion, worn.weapon_set, 0);
            ShowAnew(role);
        }
    }

    [Gm("costume", "gives the costume or dye of a row")]
    private void Give(Role role, int id) => Grant(role, id);
}
