/*
 * Copies one guild's entry from the server's answer into public fields when it is constructed.
 */
namespace Client;

/// <summary>A guild in the list of the field war.</summary>
[ScriptVisible]
public sealed class GuildWildWarData(CSGuildWildWarReqGuildsAckGuild guild)
{
    public int gid = guild.gid;
    public string name = guild.name;
    public string leader_name = guild.leader_name;
    public int leader_vip = guild.leader_vip;
    public int level = guild.level;
    public int member_count = guild.member_count;
    public int rank_number = guild.rank_number;
    public int leader_touxian_id = guild.leader_touxian;
    /// <summary>
    /// Wraps each war in a WildGuildWarState, in the order received; the list must not be null.
    /// </summary>
    public List<WildGuildWarState> states = guild.states.ConvertAll(war => new WildGuildWarState(war));
}
