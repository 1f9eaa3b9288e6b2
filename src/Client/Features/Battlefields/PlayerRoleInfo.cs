namespace Client;

/// <summary>The level of a fighter, and the name of his portrait.</summary>
[ScriptVisible]
public sealed record PlayerRoleInfo(int level, string icon)
{
    public static PlayerRoleInfo Of(int level, int avatar) => new(level, TableLoader.Instance.Find<ResAvatar>(avatar)?.head1 ?? "icon_hero1");
}
