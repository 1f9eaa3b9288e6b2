namespace Client;

/// <summary>
/// Tries out the war for the cities. "cb b" lets it begin here and at the server, "cb e" only here; "cb f" ends it here and there, "cb d" only
/// here. "cb k ID ID" shows how one player fells another, "cb w PLACE BOSS SECONDS" announces a boss of the wilds.
/// </summary>
public sealed class CityBattleGMHandler : IClientGMHandler
{
    private static GuildCityBattleSys Cities => GuildCityBattleSys.Instance;

    public string GetCmd() => "cb";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        switch (parameters)
        {
            case ["t"]:
                return new("CityBattle Console Test!");
            case ["b" or "e"] when Cities.GetActivityTimeMgr() is { } times:
                Cities.testBattle = true;
                times.SetSimulatedSecList();
                times.NotifyCityBattleStart();
                EventSys.Instance.AddEventNow(Event.CityBattleInfoRefresh);
                if (parameters[0] == "b")
                {
                    GmCommands.Send("open_city_battle_fight");
                }
                return new("Done");
            case ["f" or "d"]:
                Cities.testBattle = false;
                if (parameters[0] == "f")
                {
                    GmCommands.Send("close_city_battle_fight");
                    GuildSys.Instance.RefreshRedPoint(GuildCityBattleSys.CityBattleTab);
                }
                EventSys.Instance.AddEventNow(Event.CityBattleInfoRefresh);
                return new("Done");
            case ["k", var killer, var dead] when long.TryParse(killer, out var first) && long.TryParse(dead, out var second):
                Cities.OnGMCmdSimulateKill(first, second);
                return new("Done");
            case ["w", var place, var boss, var seconds] when int.TryParse(place, out var where) && int.TryParse(boss, out var who)
                && int.TryParse(seconds, out var time):
                OnlineMonsterSys.Instance.OnWildBossPrePush(new()
                {
                    body = new() { wildBossPreRefresh = new() { place_id = where, boss_id = who, time = time } }
                });
                return new("Done");
            default:
                return new("cb t, b, e, f, d, k ID ID, or w PLACE BOSS SECONDS");
        }
    }
}
