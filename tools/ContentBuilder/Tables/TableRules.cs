/*
 * Checks the indexed tables for rows that are missing, incomplete or at odds with each other.
 * Check first tests the ranges of IDs through Complete and Present, then single rows through Each,
 * and last what takes several rows or tables together. The checks add to the shared FaultList and
 * go on, so one run finds all their faults. Lookups by key use tables; sources serves where a
 * fault should name the line of a row.
 */
using Protocol;
using tarvo_resource;

namespace ContentBuilder;

/// <summary>What the readers of the tables take for granted. A table without rows is not checked: its feature has no content yet.</summary>
internal sealed class TableRules(
    IReadOnlyDictionary<string, Table> tables, IReadOnlyDictionary<string, List<SourceRow>> sources, IReadOnlySet<string> figures, FaultList faults)
{
    /// <summary>Where the models of monsters lie, by the number that a row gives.</summary>
    private static readonly Dictionary<int, string> s_folders = new() { [1] = "Pet/", [2] = "mount/" };

    public void Check()
    {
        // The number of role rows is taken as the highest level. With the rows 1, 2 and 4 it is 3,
        // and the first check then asks for row 3.
        var levels = Table<ResRoleList>().Count;
        Complete<ResRoleList>(1, levels);
        Complete<ResPlayerList>(1, levels);
        Complete<ResLevelFunction>(1, levels);
        Complete<ResScoreSuppressList>(1, levels);
        Complete<ResCombatGradeList>(1, levels);
        Complete<ResCardModelList>(1, levels);
        // Runs through zero to both sides: with 60 levels, from -59 to 59.
        Complete<ResLevelCorrectList>(1 - levels, levels - 1);

        // Drawn, listed or stepped through by number.
        Complete<ResLoadingTextList>(1, Table<ResLoadingTextList>().Count);
        Complete<ResVIPList>(0, Table<ResVIPList>().Count - 1);
        Complete<ResGuildList>(1, Table<ResGuildList>().Count);
        Complete<ResCangbaogeLevelList>(1, Table<ResCangbaogeLevelList>().Count);
        Complete<ResPhalanxList>(1, 15);

        // Asked for by number: gold, stamina, diamonds, the usual way to revive.
        Present<ResItemsList>(100000, 100010, 100030);
        Present<ResReviveList>(1);

        Each<ResDamageList, ResDamage>(r => r.param.Count == 2 && r.param.All(p => p.coef.Count == 2), "param needs two entries of two coef each");
        Each<ResWeaponSeriesList, ResWeaponSeries>(r => r.items.Count == 2, "items needs two prices");
        Each<ResCardStateList, CardState>(r => r.cost.Count == 2, "cost needs two entries: the token and the coins");
        // A map with a levelLimit above 998 may do without the point.
        Each<ResSceneMapList, ResSceneMap>(r => r.sceneTranID.Count > 0 || r.levelLimit > 998, "sceneTranID needs the point where players arrive");
        Each<ResRandomNameRuleList, ResRandomNameRule>(r => r.element.Count == 3, "element needs three columns, 0 for none");
        // Rows with is_fashion above 1 need no figure here. The looks that DressedHeroes added are
        // in the table by now and are tested as well.
        Each<ResAvatarList, ResAvatar>(r => r.is_fashion > 1 || figures.Contains("Player/Hero/" + r.prefeb),
            "content/figures has no hero of the name in prefeb");
        Each<ResMonsterList, ResMonster>(r => figures.Contains(s_folders.GetValueOrDefault(r.modelPathType, "monster/") + r.modelPath),
            "content/figures has no figure of the name in modelPath");
        // No row is right, so the table has to stay empty.
        Each<ResDiamondBackList, ResDiamondBack>(_ => false, "the table would show payments of other players: take the row out");
        Each<ResRouteList, ResRoute>(r => Follows<ResRouteList>(r.ID), "its route has a gap: orders run from 1");
        Each<ResPVERouteList, ResPVERoute>(r => Follows<ResPVERouteList>(r.ID), "its route has a gap: orders run from 1");
        // Takes follows the recipes of the materials down. The last entry of cost is left out of
        // the search, and seen, new for each row, ends it where materials form a loop without this
        // item.
        Each<ResComposeList, Compose>(r => !Takes(r, r.ID, []), "it would be made of itself: take a material out");
        CheckMonsterLevels(levels);
        CheckLevelRewards(levels);
        CheckPictures();
    }

    /// <summary>Each kind of goods has a picture of its own. What is worn comes in grades, and a costume for a week "(7 days)" is the same costume.</summary>
    private void CheckPictures()
    {
        foreach (var goods in Table<ResItemsList>().Rows.Cast<ResItem>().Where(item => item.icon.Length > 0 && item.type != (int)Client.ITEM_TYPE.TYPE_Weapon)
            .GroupBy(item => item.icon))
        {
            if (goods.Select(item => item.name.Split(" (")[0]).Distinct().ToArray() is { Length: > 1 } names)
            {
                faults.Add("content/tables/ResItemsList.txt",
                    $"{string.Join(", ", names)} share the picture {goods.Key}: draw one for each (Icons in the builder)");
            }
        }
    }

    /// <summary>Whether an item goes into this recipe, or into those of its materials.</summary>
    private bool Takes(Compose recipe, int item, HashSet<int> seen) => recipe.cost.SkipLast(1).Any(cost =>
        cost.id == item || (seen.Add(cost.id) && Table<ResComposeList>().Find(cost.id) is Compose next && Takes(next, item, seen)));

    /// <summary>
    /// A point asks only for the one before it; applied to each point, this leaves no gap. Of the
    /// orders 1, 2 and 4, the last fails.
    /// </summary>
    private bool Follows<T>(ResRouteID point) =>
        point.order == 1 || tables[typeof(T).Name].Find(new ResRouteID { route = point.route, order = point.order - 1 }) != null;

    /// <summary>Monsters take their strength from the row of their grade, level and difficulty.</summary>
    private void CheckMonsterLevels(int levels)
    {
        var models = Table<ResMonsterModelList>();
        // Only grades that some monster has and difficulties that some model row names are asked
        // for: 2 grades, 3 difficulties and 60 levels make 360 rows. Without model rows there are
        // no difficulties, and nothing is reported.
        var difficulties = models.Rows.Cast<ResMonsterModel>().Select(m => m.ID.mainlandDifficulty).Distinct().ToArray();
        foreach (var grade in Table<ResMonsterList>().Rows.Cast<ResMonster>().Select(m => m.quality).Distinct().Order())
        {
            foreach (var difficulty in difficulties)
            {
                var missing = Enumerable.Range(1, levels).Where(level => models.Find(new ResMosterModelID(level, grade, difficulty)) == null).ToArray();
                Report<ResMonsterModelList>(missing, $"with quality {grade} and mainlandDifficulty {difficulty} for the levels");
            }
        }
    }

    /// <summary>What pays a hero of some level pays him at every later one, too.</summary>
    private void CheckLevelRewards(int levels)
    {
        // The fault needs the place of a row, which sources has. Rows without an ID are passed
        // over, as TableBuilder.Index has reported them already.
        var rewards = sources[nameof(ResLevelRewardList)].Select(source => ((source.Row as ResLevelReward)?.ID, source.Place));
        foreach (var kind in rewards.Where(reward => reward.ID != null).GroupBy(reward => reward.ID!.type))
        {
            var paid = kind.Select(reward => reward.ID!.level).ToHashSet();
            // Levels before the first paid one may be missing. With 5 levels and pay at 2 and 3,
            // it asks for 4 and 5.
            int[] missing = [.. Enumerable.Range(1, levels).Where(level => level > paid.Min()).Except(paid)];
            if (missing.Length > 0)
            {
                faults.Add(kind.Last().Place, $"the type {kind.Key} pays up to the last level: add rows for {Listed(missing)}");
            }
        }
    }

    private void Complete<T>(int first, int last)
    {
        if (Table<T>() is { Count: > 0 } table)
        {
            // Range throws on a negative count, which can come up when there are no levels: from 1
            // to -1 makes -1, raised to 0 here.
            Report<T>([.. Enumerable.Range(first, Math.Max(0, last - first + 1)).Where(id => table.Find(id) == null)], "with the ID");
        }
    }

    private void Present<T>(params int[] ids)
    {
        if (Table<T>() is { Count: > 0 } table)
        {
            Report<T>([.. ids.Where(id => table.Find(id) == null)], "with the ID");
        }
    }

    private void Report<T>(int[] missing, string what)
    {
        if (missing.Length > 0)
        {
            faults.Add($"content/tables/{typeof(T).Name}.txt", $"add the missing rows {what} {Listed(missing)}");
        }
    }

    private static string Listed(int[] numbers) => string.Join(", ", numbers.Take(10)) + (numbers.Length > 10 ? " and more" : "");

    /// <summary>
    /// TRow must be the row type of T, or the cast throws; the compiler doesn't tie the two
    /// together.
    /// </summary>
    private void Each<T, TRow>(Func<TRow, bool> isRight, string remedy) where TRow : WireRecord
    {
        foreach (var (key, row) in Table<T>())
        {
            if (!isRight((TRow)row))
            {
                faults.Add($"content/tables/{typeof(T).Name}.txt", $"row {key}: {remedy}");
            }
        }
    }

    /// <summary>
    /// T is a container such as ResItemsList, whose name is the key; one that TableCatalog lacks
    /// would throw.
    /// </summary>
    private Table Table<T>() => tables[typeof(T).Name];
}
