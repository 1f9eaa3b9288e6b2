using tarvo;

namespace Protocol;

/// <summary>The head of an answer or push as the head packer takes it.</summary>
public struct CProto_SCPackageHead
{
    public int cmd;
    public int err_no;
    public int seq;
    public int sn;
    public long time;

    public CProto_SCPackageHead(SCPackageHead head)
    {
        cmd = head.cmd;
        err_no = head.errno;
        seq = head.seq;
        sn = head.sn;
        time = head.time;
    }

    public readonly SCPackageHead ToSCPackageHead() => new() { cmd = cmd, errno = err_no, seq = seq, sn = sn, time = time };
}
