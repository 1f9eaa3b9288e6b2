using System.IO.Compression;
using tarvo;

namespace Protocol.Tests;

public class NetworkTests
{
    private static readonly NetCrypte s_cipher = NetCrypte.ForFiles("101112131415161718191A1B1C1D1E1F", "000102030405060708090a0b0c0d0e0f");

    [Fact]
    public void Token_opens_the_connection()
    {
        var writer = new NetBinaryWriter();
        new NetToken().Pack(writer);
        Assert.Equal("0012" + "0000000000000000" + "00000000" + "0001" + "0000" + "0000", Convert.ToHexString(writer.getBytes()));

        var token = new NetToken(new TarvoTokenData { m_strTarvoOpenID = "258", m_strTime = "soon", m_strKeyIndex = "7", m_strTarvoToken = "AQI=" });
        writer = new();
        token.Pack(writer);
        writer.PushData([9, 9]);
        var frame = writer.getBytes();
        Assert.Equal("0016" + "0000000000000102" + "00000000" + "0001" + "0007" + "0002" + "0102" + "0909", Convert.ToHexString(frame));
        var reader = new NetBinaryReader(frame[2..]);
        var read = NetToken.UnPack(reader);
        Assert.Equal((258ul, 7), (read.m_UID, read.m_TokenIndex));
        Assert.Equal([1, 2, 9, 9], [.. read.m_Token, .. reader.popLastData()]);

        token.m_RecvTime = DateTime.Now.AddMinutes(-1439.9);
        Assert.False(token.isExpired());
        token.m_RecvTime = DateTime.Now.AddMinutes(-1441);
        Assert.True(token.isExpired());
    }

    [Fact]
    public async Task Frames_keep_their_boundaries()
    {
        var cancel = TestContext.Current.CancellationToken;
        var stream = new MemoryStream([.. Frame.Wrap([1, 2, 3]), .. Frame.Wrap([]), .. Frame.Wrap(Frame.Greeting(-1, [5])), 0, 9, 1]);
        foreach (var expected in new byte[][] { [1, 2, 3], [], [0xFF, 0xFF, 5] })
        {
            Assert.Equal(expected, (await Frame.ReadAsync(stream, cancel))!);
        }
        await Assert.ThrowsAsync<EndOfStreamException>(async () => await Frame.ReadAsync(stream, cancel));
        Assert.Null(await Frame.ReadAsync(stream, cancel));
        Assert.Throws<WireException>(() => Frame.Wrap(new byte[65536]));
    }

    [Fact]
    public void Cipher_matches_another_makers()
    {
        // Made with: openssl enc -aes-128-cbc -nopad
        var message = Convert.FromHexString("000000054bedca3f3c64215c2a43ee0d1866bcc1");
        Assert.Equal(message, s_cipher.Encrypte("hello"u8.ToArray()));
        Assert.Equal("hello"u8.ToArray(), s_cipher.Decrypte(message));
        Assert.Equal("hello"u8.ToArray(), s_cipher.Decrypte([7, 7, .. message, 7], 2, message.Length));
        Assert.Equal(16, s_cipher.Decrypte(message, out var length).Length);
        Assert.Equal(5, length);
        Assert.Equal((4, 36), (s_cipher.Encrypte([]).Length, s_cipher.Encrypte(new byte[32]).Length));
    }

    [Theory]
    [InlineData("00")]
    [InlineData("00000001")]
    [InlineData("00000005" + "01020304")]
    [InlineData("FFFFFFFF" + "00000000000000000000000000000000")]
    public void Cipher_refuses_damaged_messages(string message) =>
        Assert.Throws<WireException>(() => s_cipher.Decrypte(Convert.FromHexString(message)));

    [Fact]
    public void Long_messages_come_in_parts()
    {
        var cipher = new NetCrypte();
        Assert.Null(cipher.DecrypteNew(cipher.Encrypte([0, 0, 1, 2]), 0, 0));
        Assert.Equal([1, 2, 3], cipher.DecrypteNew(cipher.Encrypte([0xFF, 0xFF, 3]), 0, 0));
        Assert.Equal([4], cipher.DecrypteNew(cipher.Encrypte([0xFF, 0xFF, 4]), 0, 0));
    }

    [Fact]
    public void Heads_take_at_most_thirty_bytes()
    {
        var buffer = new byte[CprotoDLL.MaxHeadSize];
        Assert.Equal(30u, CprotoDLL.cs_head_pack(-1, -1, -1, -1, -1, buffer));
        Assert.Equal(6u, CprotoDLL.cs_head_pack(10003, 2, 0, 0, 1, buffer));
        Assert.Equal(6u, CprotoDLL.cs_head_unpack(out var command, out _, out _, out _, out var mask, buffer, 30));
        Assert.Equal((10003, 1), (command, mask));
        Assert.Throws<WireException>(() => CprotoDLL.sc_head_unpack(out _, out _, out _, out _, out _, buffer, 5));
    }

    [Fact]
    public void Packages_travel_both_ways()
    {
        var cipher = new NetCrypte();
        var body = new CSPackageBody { heartbeat = new() { smtime = 5 } };
        var request = PackageCodec.Pack(new CSPackage { head = new() { cmd = 10003, seq = 4 }, body = body }, cipher);
        Assert.True(body.m_isUnused);
        var received = PackageCodec.UnPackRequest(request, 0, request.Length, cipher);
        Assert.Equal((10003, 4, 5), (received.head!.cmd, received.head.seq, received.body!.heartbeat.smtime));

        var raw = PackageCodec.Pack(new CSPackage { head = new(), body = new() { data = [0xF0, 0x01] } }, cipher);
        Assert.Equal([0, 0, 0, 0, 0, 0xF0, 0x01], cipher.Decrypte(raw));

        foreach (var (data, isScript, expected) in new (byte[], bool, byte[]?)[] { ([8, 1], true, [8, 1]), ([8], true, null), ([], false, null) })
        {
            var answer = PackageCodec.Pack(new SCPackage { head = new() { cmd = 7, errno = -1, seq = isScript ? 5 : 4 }, body = new() { data = data } },
                cipher);
            var read = PackageCodec.UnPackAnswer(answer, 0, answer.Length, cipher, _ => true);
            Assert.Equal((7, -1), (read.head!.cmd, read.head.errno));
            Assert.Equal(expected, read.body?.data);
        }
    }

    [Fact]
    public void Packed_files_inflate_to_their_length()
    {
        var content = Enumerable.Range(0, 5000).Select(i => (byte)(i / 100)).ToArray();
        using var packed = new MemoryStream();
        using (var deflate = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            deflate.Write(content);
        }
        Assert.Equal(content, GlobalCrypto.Decompress(packed.ToArray()));
        // The ciphertext stands behind two lengths in place of one.
        var ciphertext = GlobalCrypto.Encrypte(packed.ToArray())[4..];
        byte[] file = [0, 0, 0x13, 0x88, 0, 0, (byte)(packed.Length >> 8), (byte)packed.Length, .. ciphertext];
        Assert.Equal(content, GlobalCrypto.LoadDLL(new MemoryStream(file), false));
        Assert.Throws<WireException>(() => GlobalCrypto.LoadDLL(new MemoryStream(file[..^16]), false));
        Assert.Throws<WireException>(() => GlobalCrypto.LoadDLL(new MemoryStream([0, 0, 0x13, 0x87, .. file[4..]]), false));
        file[20] ^= 1;
        Assert.Throws<WireException>(() => GlobalCrypto.LoadDLL(new MemoryStream(file), false));
    }

    [Fact]
    public void Framed_files_need_both_markers()
    {
        var file = new MemoryStream();
        HeadUtil.WriteDatas([1, 2], file);
        Assert.True(HeadUtil.IsContains(file.ToArray(), out var offset, out var length));
        Assert.Equal((4, 2), (offset, length));
        Assert.False(HeadUtil.IsContains(file.ToArray()[..^1], out _, out _));
        Assert.False(HeadUtil.IsContains([0x11, 0x11, 0x11, 0x11, 0x11, 0x11, 0x11], out _, out _));
    }
}
