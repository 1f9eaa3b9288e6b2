/*
 * Lets a player into the guild's room only if he is in a guild, and otherwise works like a team
 * channel.
 */
namespace Client;

public sealed class GuildVoiceChatChannel : TeamVoiceChatChannel
{
    public override bool CheckCanEnterChannel(bool needTips)
    {
        if (needTips && !GuildSys.Instance.CheckHasJoinGuild())
        {
            BaseUI.ShowTips(RTVoiceChatSys.NoGuildText);
        }
        return GuildSys.Instance.CheckHasJoinGuild();
    }
}
