using static Client.GuildLogType;

namespace Client;

/// <summary>What has happened in the guild, the latest first.</summary>
public sealed partial class GuildSys
{
    private static Dictionary<GuildLogType, int> m_logTextMap = [];

    private bool _hasWholeLog;

    /// <summary>Lines that were pushed before the first pull are not all that there is.</summary>
    public bool HasWholeLog => _hasWholeLog;

    public static string GetLogLine(GuildLog line)
    {
        const int WarForCityText = 4035542, WithdrawnText = 4035543;
        if (!m_logTextMap.TryGetValue((GuildLogType)line.op, out var id))
        {
            return "";
        }
        var (text, first, second) = (TextData.GetText(id), line.names.ElementAtOrDefault(0) ?? "", line.names.ElementAtOrDefault(1) ?? "");
        return (GuildLogType)line.op switch
        {
            beguildWar when second != "" => TextData.GetText(WarForCityText, line.names),
            guildCityBattleCancelDeclareSuc when second != "" => TextData.GetText(WithdrawnText, line.names),
            quit or be_kick => first + text,
            transferLeader or dice_3 or dice_4 or log15 => (first + text).Replace("#STR0#", "[48b4f2]" + second),
            pworld_pass_city or pworld_pass_map or log14 or transfer_auto or guildCityBattleOccupyCity or guildCityBattleLoseCity =>
                text.Replace("#STR0#", first),
            log16 or digGoldMine => text.Replace("#STR0#", first).Replace("#STR1#", second),
            digMineColorFull => text,
            _ => TextData.GetText(id, line.names),
        };
    }

    public void PullGuildLog(NetMsgCallBack? onSend) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_READ_LOG, new(), answer =>
    {
        (m_data.m_guildLogs, _hasWholeLog) = (answer.body?.guildReadLogRsp?.logs ?? [], true);
        onSend?.Invoke(answer);
    });

    public void AddGuildLog(GuildLog line) => (m_data.m_guildLogs ??= []).Insert(0, line);

    private static void InitLogTextMap() => m_logTextMap = new()
    {
        [quit] = 100329,
        [be_kick] = 100330,
        [newer] = 100331,
        [promote_up] = 100332,
        [promote_down] = 100333,
        [transferLeader] = 100368,
        [dice_3] = 100439,
        [pworld_pass_city] = 100408,
        [pworld_pass_map] = 100407,
        [dice_4] = 100446,
        [escort_carriage_4] = 160075,
        [escort_carriage_5] = 160076,
        [log13] = 160073,
        [log14] = 160074,
        [log15] = 160077,
        [log16] = 160080,
        [transfer_auto] = 160099,
        [digGoldMine] = 160078,
        [digMineColorFull] = 160079,
        [kheroStart] = 189215,
        [guildWar] = 2500012,
        [beguildWar] = 2500013,
        [guildWarWin] = 1000110,
        [guildWarFail] = 1000111,
        [guileLevelUp] = 100805,
        [guildBuildUp] = 2511011,
        [guildMountTame] = 2510030,
        [guildMountAddStep] = 2510031,
        [guildEscortBeKill] = 1600440,
        [guildEscortKill] = 1600441,
        [kheroFail] = 189217,
        [kheroSuc] = 189216,
        [guildRoastStart] = 2610502,
        [guildRoastDrink] = 2610507,
        [guildRoastFinished] = 2610527,
        [guildCityBattleDeclareSuc] = 1001063,
        [guildCityBattleCancelDeclareSuc] = 1001064,
        [guildCityBattleOccupyCity] = 1001065,
        [guildCityBattleLoseCity] = 1001066,
        [guildLeaderTrans] = 100372,
    };

    private void OnNewLog(SCPackage msg)
    {
        if (msg.body?.guildLogPush?.item is { } line)
        {
            AddGuildLog(line);
            GetGuildMenuWindow()?.RefreshLogWindow();
        }
    }
}
