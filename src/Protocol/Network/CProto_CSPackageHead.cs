using tarvo;

namespace Protocol;

/// <summary>The head of a request as the head packer takes it.</summary>
public struct CProto_CSPackageHead
{
    public int cmd;
    public int seq;
    public int sn;
    public long time;
    public int mask;

    public CProto_CSPackageHead(CSPackageHead head)
    {
        cmd = head.cmd;
        seq = head.seq;
        sn = head.sn;
        time = head.time;
        mask = head.mask;
    }

    public readonly CSPackageHead ToCSPackageHead() => new() { cmd = cmd, seq = seq, sn = sn, time = time, mask = mask };
}
