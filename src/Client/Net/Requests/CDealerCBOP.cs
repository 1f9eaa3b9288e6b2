namespace Client;

/// <summary>A request that has no outcome yet. Its body is kept encoded, so that its sender may use the body again.</summary>
/// <param name="parentTarget">Whose request it is: it is dropped together with its owner.</param>
public sealed class CDealerCBOP(
    NetMsgCallBack answerCallBack, NetMsgSpecialFailCallBack? failCallBack, CNetSendOption op, CSPackage req, object parentTarget)
    : CDealerCB(answerCallBack)
{
    public readonly CNetSendOption m_op = op;
    public readonly CSPackage m_req = req;

    /// <summary>When it was sent last, or asked for, on the real clock.</summary>
    public double m_sendTime = Clock.RealTime;

    /// <summary>On which attempt of its connection it was sent last; 0 when it was not sent yet.</summary>
    public int SentOn;

    public override bool EqualsTarget(object? target) => ReferenceEquals(parentTarget, target);

    public override bool EqualsType<T>() => parentTarget.GetType() == typeof(T);

    /// <summary>Whether more milliseconds than these have passed.</summary>
    public bool IsOlderThan(int milliseconds) => (Clock.RealTime - m_sendTime) * 1000 > milliseconds;

    /// <summary>The answer has come.</summary>
    public void Answer(SCPackage msg) => answerCallBack(msg);

    /// <summary>No answer will come.</summary>
    public void Fail() => failCallBack?.Invoke(Failure(m_req.head!.cmd, m_req.head.seq));

    /// <summary>Whether the server has said no. Else nothing was said: the player has signed out, or the line is gone.</summary>
    public static bool IsRefusal(SCPackage answer) => answer.head?.errno != (int)CS_ERRNO.COMMON_CLIENT_TIMEOUT_FAILCALLBACK;

    /// <summary>What a request gets in place of an answer when it can't be sent.</summary>
    /// <param name="seq">Its number, by which scripts find who has asked.</param>
    public static SCPackage Failure(int cmd, int seq) =>
        new() { head = new() { cmd = cmd, seq = seq, errno = (int)CS_ERRNO.COMMON_CLIENT_TIMEOUT_FAILCALLBACK } };
}
