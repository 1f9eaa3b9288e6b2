/*
 * Sends short replies to other players through the server and shows those that come in. The
 * outgoing replies all pass through SendMsgToElseClient, which packs a type, numbers and strings
 * into one notice. The single instance registers the receiving handler in its constructor, so
 * InitNotice or another use of Instance has to come before a notice can be heard.
 */
namespace Client;

/// <summary>Small messages from this client to those of other players, by way of the server.</summary>
public sealed class ClientNotice
{
    private static ClientNotice? s_instance;

    private readonly int m_seq;

    private ClientNotice()
    {
        m_seq = 0;
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_NOTICE_CLIENT, ReciveElseClientMsg);
    }

    public enum CLIENTNOTICE_TYPE
    {
        RTPVP3v3IVReply = 1,
        RTPVP1v1IVReply = 2,
        TeamFubenIVReply = 3,
    }

    public static ClientNotice Instance => s_instance ??= new();

    /// <summary>From now on notices are heard.</summary>
    public static void InitNotice() => _ = Instance;

    public void PVP3v3InviteReply(long rid, int reply) => SendMsgToElseClient(CLIENTNOTICE_TYPE.RTPVP3v3IVReply, [rid], [reply], null);

    public void TeamFubenInviteReply(long rid, int reply) => SendMsgToElseClient(CLIENTNOTICE_TYPE.TeamFubenIVReply, [rid], [reply], null);

    /// <param name="tRids">The player himself is taken out of it.</param>
    public void SendMsgToElseClient(CLIENTNOTICE_TYPE ty, List<long> tRids, List<long>? ints, List<string>? strings)
    {
        tRids.RemoveAll(rid => rid == CAccMgr.Instance.RID);
        tRids.ForEach(rid => Log.Info($" rid  ------{rid}"));
        // Also reached when the player was the only target, since he has just been removed.
        if (tRids.Count == 0)
        {
            Log.Error("no target to notice --- ClientNotice");
            return;
        }
        CSNoticeClient notice = new() { info = new() { type = (int)ty, seq = m_seq } };
        notice.dst_rid.AddRange(tRids);
        notice.info.ints.AddRange(ints ?? []);
        notice.info.strs.AddRange(strings ?? []);
        Log.Info("send noticeClient msg!!");
        WindowRoot.SendNetRequest_op(CS_CMD.CS_LOGIC_CMD_NOTICE_CLIENT, new() { noticeClient = notice }, null, canAbandon: true, option: new(startBlock: -1));
    }

    public void ReciveElseClientMsg(SCPackage pack)
    {
        const int MatchReplyText = 182156, DungeonReplyText = 5175;
        // A missing head or error number counts as success; a notice without info is dropped.
        if (pack.head?.errno is not (0 or null) || pack.body?.noticeClient is not { info: { } info } notice)
        {
            return;
        }
        // Only these two types lead to a tip. Others, such as the 1v1 reply, are just logged.
        if ((CLIENTNOTICE_TYPE)info.type is (CLIENTNOTICE_TYPE.RTPVP3v3IVReply or CLIENTNOTICE_TYPE.TeamFubenIVReply) and var type)
        {
            // The name is looked up now and not when the timer fires, so the tip keeps it even if
            // the sender has left the team by then. An unknown sender gives an empty name.
            var name = TextMarkup.Defuse(TeamSys.Instance.GetTeamMateNameByRid(notice.src_rid) ?? "");
            TimerSys.Instance.AddTimerEventByLeftTime(
                () => BaseUI.ShowTips(type == CLIENTNOTICE_TYPE.RTPVP3v3IVReply ? MatchReplyText : DungeonReplyText, name), 1);
        }
        Log.Info("recive ElseClient notice msg!!!");
    }
}
