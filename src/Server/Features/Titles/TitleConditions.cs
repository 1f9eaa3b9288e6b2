namespace Server;

/// <summary>Checks what a title takes, by the kinds of its table. A kind that no feature counts is never met.</summary>
internal static class TitleConditions
{
    private const int ItemUsedUp = 1, Series = 4, Level = 8, StarredArmour = 14, GrownOrnaments = 15, StrongArmour = 16, Power = 17, CostumesForGood = 20,
        ItemHeld = 23;
    private const int AdvancedMounts = 22, Realm = 42;

    /// <summary>The stage of the realm that a hero has broken through to.</summary>
    public static long RealmOf(Role role) => Count(role, Realm, 0) ?? 0;

    /// <summary>Refuses unless all conditions are met, and takes what they use up.</summary>
    public static void Fulfil(Role role, ResChengHao row)
    {
        Refuse.Unless(row.type.TrueForAll(condition =>
            Count(role, condition.Id, condition.Param1) >= (condition.Id == Realm ? condition.Param1 : condition.Param2)),
            CS_ERRNO.ERRNO_TITLE_ACTIVE_CONDITION_FAILED);
        role.Take(row.type.Where(condition => condition.Id == ItemUsedUp).Select(condition => new Lot(condition.Param1, condition.Param2)));
    }

    private static long? Count(Role role, int kind, int least)
    {
        var (world, outfit) = (role.World, role.Get<Outfit>());
        var armour = outfit.Worn.Where(worn => worn.Key <= Outfit.ArmourSlots).Select(worn => worn.Value);
        return kind switch
        {
            ItemUsedUp or ItemHeld => role.Count(least),
            Series => outfit.Series.Count,
            Level => role.Level,
            StarredArmour => armour.Count(piece => piece.star >= least),
            StrongArmour => armour.Count(piece => world.Tables.Find<EquipUpgrade>(piece.strength_level)?.equip_level >= least),
            GrownOrnaments => world.Get<Ornaments>().Of(role).Count(ornament => ornament.lev >= least),
            Power => role.Attributes.Fight,
            CostumesForGood => world.Get<Costumes>().CountForGood(role),
            AdvancedMounts => role.Get<Stable>().Mounts.Count(mount => mount.adv >= least),
            _ => Ask(new(role, kind, least)),
        };
    }

    private static long? Ask(TitleCounts question)
    {
        question.Role.World.Tell(question);
        return question.Count;
    }
}
