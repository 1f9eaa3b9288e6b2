namespace Client;

/// <summary>A kind of module that the main screen has no use for: <see cref="BossRootModule"/> shows bosses.</summary>
public sealed class PlayBossModule : ModuleRoot;
