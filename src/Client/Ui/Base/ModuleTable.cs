namespace Client;

/// <summary>What runs each kind of module.</summary>
internal static class ModuleTable
{
    /// <summary>Kinds whose class is not called like the kind without "Type" at its end.</summary>
    private static readonly Dictionary<ModuleType, string> s_classes = new()
    {
        [ModuleType.topBarRoot] = "TopbarModule",
        [ModuleType.EmailModule] = "EmailSecWindow",
        [ModuleType.PowerUpModule] = "PowerUpBuffModule",
        [ModuleType.WeaponTransMogrify] = "WeaponTransMogrifyModule",
    };

    private static readonly Dictionary<ModuleType, string> s_scripts = new()
    {
        [ModuleType.weapon_cardType] = "weapon_card_module",
        [ModuleType.PrimaryMenuModuleType] = "PrimaryMenuModule",
        [ModuleType.PrimaryBuffModuleType] = "PrimaryBuffModule",
        [ModuleType.PrimaryNextFunctionModuleType] = "PrimaryNextFunctionModule",
        [ModuleType.PrimaryCampaignModuleType] = "PrimaryCampaignModule",
        [ModuleType.PrimaryDamageRankModle] = "PrimaryDamageRankModle",
        [ModuleType.PrimaryPvpMatchingModule] = "PrimaryPvpMatchingModule",
        [ModuleType.PrimaryRandBattleMatchingModule] = "PrimaryRandBattleMatchingModule",
        [ModuleType.PrimaryTopRightModule] = "PrimaryTopModuleModule",
        [ModuleType.DemolisherChargeModule] = "DemolisherChargeModule",
        [ModuleType.GuoGuanScoreModule] = "GuoGuanScoreModule",
        [ModuleType.MysteryScoreModule] = "MysteryScoreModule",
        [ModuleType.CalculatorModule] = "CalculatorModule",
    };

    public static ModuleInfo NewInfo(ModuleType type)
    {
        if (s_scripts.TryGetValue(type, out var script))
        {
            return new(type, script, true);
        }
        var name = type.ToString();
        return new(type, s_classes.GetValueOrDefault(type) ?? (name.EndsWith("Type", StringComparison.Ordinal) ? name[..^4] : name), false);
    }
}
