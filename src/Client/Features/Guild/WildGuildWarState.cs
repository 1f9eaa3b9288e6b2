namespace Client;

/// <summary>One war of a guild, as that guild sees it.</summary>
[ScriptVisible]
public sealed class WildGuildWarState(CSGuildWildWarReqGuildsAckState war)
{
    public long war_id = war.war_id;
    public int target_gid = war.target_gid;
    public string target_name = war.target_name;
    public bool is_declare = war.is_declare;
    public bool is_finish = war.is_finish;
    public bool is_win = war.is_win;
}
