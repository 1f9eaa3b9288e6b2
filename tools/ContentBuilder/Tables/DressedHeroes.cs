/*
 * Pairs each body look that character creation offers with each look of the same sex that it
 * doesn't offer, and yields a copy of the latter under an ID made from both.
 */
using Protocol;
using tarvo_resource;

namespace ContentBuilder;

/// <summary>Adds the looks of each hero in each costume and suit of armour: that row, with his model, picture and portrait.</summary>
internal static class DressedHeroes
{
    private const int Body = 1;

    public static IEnumerable<SourceRow> Of(IEnumerable<SourceRow> looks, IEnumerable<SourceRow> ways, IReadOnlySet<string> figures)
    {
        HashSet<int> offered = [.. ways.Select(way => way.Row).Cast<ResCharacterCreate>().SelectMany(way => way.maleAvatarId.Concat(way.femaleAvatarId))];
        var bodies = looks.Where(look => look.Row is ResAvatar { is_fashion: <= Body }).ToLookup(look => offered.Contains(((ResAvatar)look.Row).ID));
        foreach (var hero in bodies[true].Select(look => (ResAvatar)look.Row))
        {
            foreach (var (row, place) in bodies[false].Where(look => ((ResAvatar)look.Row).sex == hero.sex))
            {
                var dressed = Wire.Copy((ResAvatar)row);
                dressed.ID = HeroLooks.In(hero.ID, dressed.ID);
                // Only a costume modelled for this hero changes the names; otherwise the copy
                // keeps the shared ones. The tuple reads the old prefeb before any assignment, so
                // Replace still finds it in icon.
                if (Costumes.NameOn(hero.prefeb, dressed.prefeb) is var own && figures.Contains(Costumes.Folder + own))
                {
                    (dressed.prefeb, dressed.icon, dressed.head, dressed.head1) = (own, dressed.icon.Replace(dressed.prefeb, own), "head_" + own,
                        "head_" + own);
                }
                yield return new(dressed, place);
            }
        }
    }
}
