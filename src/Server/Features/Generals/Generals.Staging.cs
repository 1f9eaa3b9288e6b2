/*
 * Equips a staged hero, unless he is new, with generals, a lineup and items, and a veteran also
 * with worn gear and runes. The generals are given first, because Owned refuses one who isn't
 * there yet.
 */
namespace Server;

internal sealed partial class Generals
{
    private const int ZhaoYun = 119, GuanYu = 116, ZhangFei = 118, CraneGear = 425560, TigerGear = 425620, FirstRune = 425700;

    /// <summary>Comes before the features that put generals somewhere.</summary>
    public override int Order => -10;

    public override void Stage(Role role, StagedHero hero)
    {
        // Tables without this general end the staging here, before SetByCommand would refuse his
        // id.
        if (hero == StagedHero.New || !Keeps(ZhaoYun))
        {
            return;
        }
        var isVeteran = hero == StagedHero.Veteran;
        (int Id, int Star, int Grade)[] staff = isVeteran
            ? [(GuanYu, 5, 1), (ZhaoYun, 5, 0), (ZhangFei, 4, 0), (126, 3, 0), (111, 2, 0), (113, 2, 0), (117, 3, 0), (120, 2, 0), (121, 1, 0), (122, 1, 0),
                (123, 3, 0), (127, 2, 0)]
            : [(ZhaoYun, 2, 0), (ZhangFei, 1, 0), (130, 1, 0)];
        foreach (var (id, star, grade) in staff)
        {
            // The level follows the star: for a hero of level 60, five stars give 60 - 15 + 10 =
            // 55. SetByCommand clamps it between 1 and the hero's level.
            SetByCommand(role, id, star, hero.Level - 15 + (2 * star), grade);
        }
        world.Get<Lineups>().Fill(role, staff.Select(member => member.Id));
        role.Give([(425002, 20), (425021, 20), (425022, 20), (425023, 20), (425024, 20), (425125, 10)]);
        if (!isVeteran)
        {
            return;
        }
        role.Give([(425001, 60), (425002, 180), (425003, 3), (425004, 120), (425005, 8), (425006, 12), (425007, 4), (425112, 25), (425116, 40), (425118, 45),
            (425119, 25)]);
        role.Give([(425500, 2), (425550, 2), (425680, 1), (TigerGear, 1), (FirstRune + 2, 1), (FirstRune + 10, 1), (FirstRune + 41, 1)]);
        for (var slot = 0; slot < 6; slot++)
        {
            // Ids lie 10 apart per slot, here from 425562 to 425612.
            Armoury.Dress(role, GuanYu, CraneGear + (10 * slot) + 2);
        }
        for (var slot = 0; slot < 5; slot++)
        {
            // Slots count from 1 and ids lie 20 apart, from 425703 to 425783. Written straight to
            // the general, so no rune leaves the bag.
            Owned(role, GuanYu).Runes[slot + 1] = FirstRune + (20 * slot) + 3;
        }
    }
}
