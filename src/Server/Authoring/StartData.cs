namespace Server;

/// <summary>
/// What the client asks for before it shows the first map, and with each feature's window. It waits for every answer and skips what an
/// answer lacks, but not the one record that an answer is about: until its feature exists, it is sent empty. Whoever
/// answers one of these removes its line.
/// </summary>
internal static class StartData
{
    private static readonly HashSet<CS_CMD> s_shared =
    [
        CS_CMD.CS_LOGIC_CMD_CWS_INFO, CS_CMD.CS_LOGIC_CMD_INFO_NEW, CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW, CS_CMD.CS_LOGIC_CMD_LUA_INFO_NEW,
        CS_CMD.CS_LOGIC_CMD_LUA_WEAK_INFO_NEW, CS_CMD.CS_LOGIC_CMD_GMACTIVITY_INFO,
    ];

    private static readonly Dictionary<CS_CMD, Action<SCPackageBody>> s_empty = new()
    {
        [CS_CMD.CS_LOGIC_CMD_GUILD_KHERO_RANK] = static body => body.guildKHeroRankAck ??= new(),
        [CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_INFO] = static body => body.legendWeaponInfo ??= new(),
        [CS_CMD.CS_LOGIC_CMD_TRAVEL_DATA] = static body => body.travelData ??= new(),
        [CS_CMD.CS_LOGIC_CMD_BREAK_STATE_DATA] = static body => body.breakStateData ??= new(),
    };

    public static bool Has(int command) => s_shared.Contains((CS_CMD)command) || s_empty.ContainsKey((CS_CMD)command);

    public static void Complete(int command, SCPackageBody body) => s_empty.GetValueOrDefault((CS_CMD)command)?.Invoke(body);
}
