/*
 * Works out which ornaments a hero has, raises their levels and adds their attributes to his.
 * Ownership is stored nowhere: Owned derives it from his level and realm at each call, and Grown
 * keeps just the levels. StepOf joins a level to its form and its row of growth, and Sum and
 * Strengthen both rest on it. Clients learn the levels from Of, by way of Tell, Get and Present.
 */
namespace Server;

/// <summary>The ornaments, which a hero has as soon as his level and realm allow, and their levels.</summary>
internal sealed class Ornaments(World world) : Feature
{
    private const int FightBlock = 108;

    [Stored("ornaments")]
    private sealed class Grown
    {
        /// <summary>The level of each set of ornaments.</summary>
        public Dictionary<int, int> Levels = [];
    }

    public override void Stage(Role role, StagedHero hero)
    {
        const int JadeRings = 100195, Cord = 428901, Pearl = 428902;
        if (hero == StagedHero.Veteran)
        {
            // Among them one before its next form, and one at its end.
            role.Get<Grown>().Levels = new() { [1] = 23, [2] = 29, [3] = 50, [4] = 12, [5] = 9, [6] = 5 };
            role.Give([(JadeRings, 60), (Cord, 12), (Pearl, 2)]);
        }
    }

    /// <summary>The ornaments that a hero has.</summary>
    public List<sp_Info> Of(Role role) => [.. Owned(role).Select(first => new sp_Info { id = first.ID.equip, lev = LevelOf(role, first) })];

    /// <summary>Fractions are cut off where the client cuts them.</summary>
    public override void Sum(Role role, Attributes sum)
    {
        foreach (var ornament in Of(role))
        {
            // A level that the tables don't know gives no attributes, and the other ornaments
            // still count.
            if (StepOf(ornament.id, ornament.lev) is not var (form, step))
            {
                continue;
            }
            // Each product is cut by itself: 150 times 1.25 is 187.5 and adds 187.
            sum.AddBasics([.. form.Basics().Zip(step.Basics(), (own, growth) => (int)(own * growth))]);
            sum.Add(Stat.physical_piercing, (int)(form.physicalPiercing * step.physicalPiercing));
            sum.Add(Stat.magical_piercing, (int)(form.magicalPiercing * step.magicalPiercing));
            sum.Add(Stat.resilience, (int)(form.resilience * step.resilience));
            sum.Add(Stat.crit_resister, (int)(form.critResister * step.critResister));
            sum.AddFight(FightBlock, (int)(form.score * step.score));
        }
    }

    /// <summary>
    /// An ornament that was never raised has no entry and so stands at 0.
    /// </summary>
    private static int LevelOf(Role role, ResWeapon form) => role.Get<Grown>().Levels.GetValueOrDefault(form.set);

    /// <summary>
    /// Only the first material of a step is charged, beside the gold. Empty lots are dropped, so
    /// Has and Take get real amounts only.
    /// </summary>
    private static List<Lot> PriceOf(ResWeaponStrong step) =>
        [.. step.item.Take(1).Select(material => new Lot(material.id, material.num)).Append(new(Items.Gold, (int)step.cost)).Where(lot => lot.Count > 0)];

    /// <summary>The first form of each.</summary>
    private IEnumerable<ResWeapon> Owned(Role role) =>
        world.Tables.All<ResWeapon>()
            .Where(row => row.ID.level == 0 && role.Level >= row.level && (row.breakState == 0 || row.breakState <= TitleConditions.RealmOf(role)));

    /// <summary>The form and the row of a level; null beyond the last.</summary>
    private (ResWeapon Form, ResWeaponStrong Step)? StepOf(int id, int level)
    {
        // The key leaves its level at 0 and so finds the first form, from which FormAt goes on to
        // the form for this level.
        var form = world.Tables.Find<ResWeapon>(new WeaponId { equip = id })?.FormAt(world.Tables, level);
        return form != null && world.Tables.Find<ResWeaponStrong>(new ResWeaponStrongId { type = form.type, id = level }) is { } step ? (form, step) : null;
    }

    [Hears]
    private void Present(Viewed deed) => deed.Detail.shipin.AddRange(Of(deed.Role));

    [AddsTo(CS_CMD.CS_LOGIC_CMD_CWS_INFO)]
    private void Tell(Role role, SCPackageBody answer)
    {
        answer.shipin_Info = new();
        answer.shipin_Info.infos.AddRange(Of(role));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_SHIPIN_INFO)]
    private Answer Get(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    /// <summary>One level, or with one key all that can be paid up to the next form.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SHIPIN_STRENGT)]
    private Answer Strengthen(Role role, CSShiPinStrengthReq wish)
    {
        var first = Owned(role).FirstOrDefault(row => row.ID.equip == wish.id).OrRefuse(CS_ERRNO.ERRNO_SHIPIN_NOT_OWN);
        var (before, level) = (LevelOf(role, first), LevelOf(role, first));
        // At the last level there is no next step, so the loop doesn't run and the refusal after
        // it gives the answer.
        while (StepOf(wish.id, level) is var (form, step) && StepOf(wish.id, level + 1) is var (next, _))
        {
            // The first pass skips this test; later ones stop quietly and keep what was gained. If
            // a form ends at 19, one key takes an ornament from 17 to 19, and the step to 20 needs
            // its own request.
            if (level > before && (!wish.onekeystreng || next != form || !role.Has(PriceOf(step))))
            {
                break;
            }
            // This can refuse on the first pass only, since later passes stay within the form
            // whose level was checked then.
            Refuse.If(role.Level < next.level, CS_ERRNO.ERRNO_LEVEL_LESS);
            role.Take(PriceOf(step));
            level++;
            if (next != form)
            {
                // Entering a new form costs the materials of the old one on top of the price of
                // the step.
                PayAdvance(role, form, wish.use_diamond);
                break;
            }
        }
        Refuse.If(level == before, CS_ERRNO.ERRNO_EQUIP_LEVEL_MAX);
        role.Get<Grown>().Levels[first.set] = level;
        world.Tell(new OrnamentGrown(role, wish.id, level, level - before));
        return new SCPackageBody { sp_strengthRsp = new() { infos = new() { id = wish.id, lev = level } } };
    }

    private void PayAdvance(Role role, ResWeapon form, bool withDiamonds)
    {
        var (price, diamonds) = (new List<Lot>(), 0f);
        foreach (var material in form.item)
        {
            var worth = world.Tables.Find<ResItem>(material.id)?.value ?? 0;
            // If 10 are needed and 7 held, 7 are taken and 3 are paid in diamonds. A material
            // without a value can't be replaced, so its full number stays in the price.
            var missing = withDiamonds && worth > 0 ? Math.Max(material.num - role.Count(material.id), 0) : 0;
            price.Add(new(material.id, material.num - missing));
            diamonds += missing * worth;
        }
        // Rounding up comes once, after adding up the materials: 1.5 diamonds cost 2.
        role.Take(price.Append(new(Items.BoundDiamonds, (long)MathF.Ceiling(diamonds))).Where(lot => lot.Count > 0));
    }

    /// <summary>
    /// A level without a row is refused. Ownership isn't asked, so the level waits until Owned lets
    /// the ornament in.
    /// </summary>
    [Gm("ornament", "sets the level of an ornament; its window shows it when it opens next")]
    private void Set(Role role, int id, int level) => role.Get<Grown>().Levels[(StepOf(id, level)?.Form).OrRefuse().set] = Math.Max(level, 0);
}
