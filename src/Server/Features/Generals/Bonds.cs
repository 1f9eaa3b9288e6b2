/*
 * Turns a role's bonds, kept as a star for each bond id, into attributes and fight score. Raise
 * stores a star after checking the hero's level and the stars of the generals named by the bond,
 * and Sum reads the stars whenever attributes are added up.
 */
namespace Server;

/// <summary>Generals who belong together raise an attribute of the hero by a share of what his level gives.</summary>
internal sealed class Bonds(World world) : Feature
{
    private const int OathOfThePeachGarden = 425001;

    [Stored("bonds")]
    private sealed class Stars
    {
        public Dictionary<int, int> Of = [];
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran && world.Tables.Find<ResCardRelationItem>(OathOfThePeachGarden) != null)
        {
            role.Get<Stars>().Of[OathOfThePeachGarden] = 2;
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        if (world.Tables.Find<ResPlayer>(role.Level) is not { } hero)
        {
            return;
        }
        var basics = hero.Basics();
        var shares = new int[basics.Length];
        foreach (var (id, star) in role.Get<Stars>().Of)
        {
            if (world.Tables.Find<ResCardRelationItem>(id) is { } bond)
            {
                // Stars count from 1, the list from 0. Bonds on the same property add up first, so
                // rounding happens once per attribute.
                shares[bond.property] += bond.level[star - 1];
                // The score grows with the share: with shares of 100, 200 and 400 and a score of
                // 80, star 2 gives 80 * 200 / 400 = 40. A last share of 0 gives the whole score,
                // as it can't be divided by.
                sum.AddFight(Lineups.FightBlock, bond.level[^1] == 0 ? bond.score : bond.score * bond.level[star - 1] / bond.level[^1]);
            }
        }
        for (var i = 0; i < basics.Length; i++)
        {
            sum.Add(Stat.max_hp + i, (long)basics[i] * shares[i] / Attributes.Whole);
        }
    }

    private static SCFetterInfoRsp Describe(Role role)
    {
        SCFetterInfoRsp all = new();
        all.fetters.AddRange(role.Get<Stars>().Of.Select(bond => new FetterInfo { id = bond.Key, star = bond.Value }));
        return all;
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) => answer.fetterinfoRsp = Describe(role);

    [Hears]
    private static void Tell(Viewed deed) => deed.Detail.fetterInfo = Describe(deed.Role);

    [Answers(CS_CMD.CS_LOGIC_CMD_FETTER_ACTIVE)]
    private Answer Raise(Role role, CSFetterActiveReq request)
    {
        var wish = request.active_fetter.OrRefuse();
        var bond = world.Tables.Find<ResCardRelationItem>(wish.id).OrRefuse();
        Refuse.If(role.Level < bond.playerlevel, CS_ERRNO.ERROR_FETTER_LEVELLESS);
        // The general with the fewest stars sets the limit, and Owned refuses if one is missing.
        // Ids of 0 are empty entries.
        var least = bond.card.Where(id => id != 0).Min(id => Generals.Owned(role, id, CS_ERRNO.ERROR_FETTER_ISNOTOWN).Star);
        Refuse.If(wish.star > Math.Min(least, bond.level.Count), CS_ERRNO.ERROR_FETTER_STARLESS);
        // A bond only rises. One not yet raised counts as 0, so stars of 0 or less are refused
        // too, which keeps star - 1 a valid index in Sum.
        Refuse.If(wish.star <= role.Get<Stars>().Of.GetValueOrDefault(bond.ID));
        role.Get<Stars>().Of[bond.ID] = wish.star;
        return Answer.Done;
    }
}
