namespace Server;

/// <summary>Passes small messages from one client to others.</summary>
internal sealed class ClientNotices : Feature
{
    private const int MostReaders = 20, LongestText = 1000;

    [Answers(CS_CMD.CS_LOGIC_CMD_NOTICE_CLIENT)]
    private static void Relay(Role role, CSNoticeClient notice)
    {
        var info = notice.info.OrRefuse();
        Refuse.If(notice.dst_rid.Count > MostReaders || info.ints.Count + info.strs.Sum(text => text.Length + 1) > LongestText);
        foreach (var reader in notice.dst_rid.Distinct().Select(role.Zone.FindRole))
        {
            reader?.Push(CS_CMD.CS_LOGIC_CMD_NOTICE_CLIENT, new() { noticeClient = new() { src_rid = role.Id, info = info } });
        }
    }
}
