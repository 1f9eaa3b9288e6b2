namespace Protocol;

/// <summary>
/// Packs the five numbers of a package's head, each in seven bits a byte, lowest first, with the top bit set on all but the
/// last byte. The body follows directly. Client and servers share this layout.
/// </summary>
public static class CprotoDLL
{
    /// <summary>The longest head: four numbers of 32 bits and one of 64.</summary>
    public const int MaxHeadSize = 30;

    public static uint cs_head_pack(int cmd, int seq, int sn, long time, int mask, byte[] buf)
    {
        var size = Put(buf, 0, (uint)cmd);
        size = Put(buf, size, (uint)seq);
        size = Put(buf, size, (uint)sn);
        size = Put(buf, size, (ulong)time);
        return (uint)Put(buf, size, (uint)mask);
    }

    /// <exception cref="WireException">The buffer holds no whole head. So do all that unpack.</exception>
    public static uint cs_head_unpack(out int cmd, out int seq, out int sn, out long time, out int mask, byte[] buf, uint size)
    {
        var place = 0;
        cmd = (int)Take(buf, ref place, size);
        seq = (int)Take(buf, ref place, size);
        sn = (int)Take(buf, ref place, size);
        time = (long)Take(buf, ref place, size);
        mask = (int)Take(buf, ref place, size);
        return (uint)place;
    }

    public static uint sc_head_pack(int cmd, int seq, int errno, long time, int sn, byte[] buf) =>
        cs_head_pack(cmd, seq, errno, time, sn, buf);

    public static uint sc_head_unpack(out int cmd, out int seq, out int errno, out long time, out int sn, byte[] buf, uint size) =>
        cs_head_unpack(out cmd, out seq, out errno, out time, out sn, buf, size);

    public static uint tarvo_proto_head_cs_pack(ref CProto_CSPackageHead head, byte[] buf) =>
        cs_head_pack(head.cmd, head.seq, head.sn, head.time, head.mask, buf);

    public static uint tarvo_proto_head_cs_unpack(ref CProto_CSPackageHead head, byte[] buf, uint size) =>
        cs_head_unpack(out head.cmd, out head.seq, out head.sn, out head.time, out head.mask, buf, size);

    public static uint tarvo_proto_head_sc_pack(ref CProto_SCPackageHead head, byte[] buf) =>
        sc_head_pack(head.cmd, head.seq, head.err_no, head.time, head.sn, buf);

    public static uint tarvo_proto_head_sc_unpack(ref CProto_SCPackageHead head, byte[] buf, uint size) =>
        sc_head_unpack(out head.cmd, out head.seq, out head.err_no, out head.time, out head.sn, buf, size);

    private static int Put(byte[] buf, int place, ulong value)
    {
        for (; value > 0x7F; value >>= 7)
        {
            buf[place++] = (byte)(value | 0x80);
        }
        buf[place] = (byte)value;
        return place + 1;
    }

    private static ulong Take(byte[] buf, ref int place, uint size)
    {
        ulong value = 0;
        for (var shift = 0; shift < 64; shift += 7)
        {
            if (place >= size || place >= buf.Length)
            {
                break;
            }
            var part = buf[place++];
            value |= (ulong)(part & 0x7F) << shift;
            if (part < 0x80)
            {
                return value;
            }
        }
        throw new WireException("the package has no whole head");
    }
}
