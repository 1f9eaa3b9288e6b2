using ProtoBuf;
using tarvo;
using tarvo_resource;

namespace Protocol.Tests;

public class RecordTests
{
    /// <summary>Which fields are written, how, and in which order; the bytes are written by hand.</summary>
    public static TheoryData<WireRecord, string> Encodings => new()
    {
        { new tarvo.CSPackageBody(), "" },
        { new CSPackageHead(), "08 00 10 00" },
        { new CSPackageHead { cmd = -1, seq = 150, mask = 1 }, "08 FF FF FF FF FF FF FF FF FF 01 10 96 01 28 01" },
        { new login.SCLoginTockenRsp { tokenIdx = 1, ts = 2, uid = 3, openid = "é" }, "10 01 1D 02 00 00 00 20 00 29 03 00 00 00 00 00 00 00 42 02 C3 A9" },
        { new login.CSLoginRegistReq(), "" },
        { new login.CSLoginRegistReq { platform = login.PLATFORM_TYPE.pc }, "08 03" },
        { new RandomSeed(1, 0, -1), "08 01 08 00 08 FF FF FF FF FF FF FF FF FF 01" },
        { new tarvo.CSPackageBody { item = new(5, 6), heartbeat = new(), bagSellReq = null }, "82 02 00 BA 2F 04 08 05 10 06" },
        { new ScaleF { X = 1 }, "0D 00 00 80 3F 15 00 00 00 00 1D 00 00 00 00" },
        { new RateDropItem { id = 1 }, "08 01 10 00" },
    };

    [Theory]
    [MemberData(nameof(Encodings))]
    public void Writes_and_reads_bytes(WireRecord record, string expected)
    {
        var bytes = Wire.Encode(record);
        Assert.Equal(expected, string.Join(" ", bytes.Select(b => $"{b:X2}")));
        var read = (WireRecord)Activator.CreateInstance(record.GetType())!;
        Wire.Merge(read, bytes);
        Assert.Equal(bytes, Wire.Encode(read));
    }

    [Fact]
    public void Keeps_unknown_fields_as_they_came()
    {
        // Unknown: 100 = varint 1, 101 = "ab", then the known cmd, then 102 = fixed32.
        byte[] bytes = [0xA0, 0x06, 1, 0xAA, 0x06, 2, 0x61, 0x62, 0x08, 7, 0xB5, 0x06, 1, 2, 3, 4];
        var head = Wire.Decode<tarvo.CSPackageHead>(bytes);
        Assert.Equal(7, head.cmd);
        Assert.Equal([0x08, 7, 0x10, 0, 0xA0, 0x06, 1, 0xAA, 0x06, 2, 0x61, 0x62, 0xB5, 0x06, 1, 2, 3, 4], Wire.Encode(head));
    }

    [Fact]
    public void Later_values_replace_lists_grow_records_merge()
    {
        var body = Wire.Decode<tarvo.CSPackageBody>(Convert.FromHexString("BA2F020805" + "BA2F021006" + "BA2F020807"));
        Assert.Equal((7, 6), (body.item.id, body.item.num));
        body.item = null;
        Assert.Empty(Wire.Encode(body));
        Assert.Equal([1, 2], Wire.Decode<RandomSeed>(Convert.FromHexString("08010802")).seed);
    }

    [Fact]
    public void New_records_hold_their_defaults()
    {
        Assert.Equal((null, ""), (new login.SCLoginTockenRsp().token, new login.SCLoginTockenRsp().openid));
        Assert.Equal(("", 10000), (new ResText().text, new RateDropItem().rate));
        Assert.Null(((IExtensible)new ResText()).GetExtensionObject(false));
    }

    [Fact]
    public void Keys_compare_by_their_fields()
    {
        Assert.Equal(new UICommonID("bag", 1), new UICommonID("bag", 1));
        Assert.Equal(new UICommonID("bag", 1).GetHashCode(), new UICommonID("bag", 1).GetHashCode());
        Assert.NotEqual(new UICommonID("bag", 1), new UICommonID("bag", 2));
        Assert.Equal(new ResWeaponOfKingBoxId(1, 2) { type = 3 }, new ResWeaponOfKingBoxId(1, 2));
        Assert.Equal((3, 8), (new ResRTMonsterID(3, 8).type, new ResRTMonsterID(3, 8).id));
        Assert.True(new MountID(5, 2).Equals(new MountInfo { id = 5, adv = 2 }));
        Assert.False(new MountID(5, 2).Equals((object)new WingID(5, 2)));
        Assert.Equal((1, 203, 10203), (new TeamCreateID(10203).type, new TeamCreateID(10203).index, new TeamCreateID(10203).InstID));
        Assert.NotEqual(new EmotionID { page = 1 }, new EmotionID { page = 1 });
    }

    [Fact]
    public void Positions_travel_in_hundredths()
    {
        var position = new Possition(new(-0.019f, 0.019f, 12.345f), 32768);
        Assert.Equal((-1, 1, 1234, 32768), (position.x, position.y, position.z, position.dir));
    }

    [Fact]
    public void Reads_lists_of_numbers_packed_or_not()
    {
        // The plots: 1 and 150 packed, an empty pack, 3 alone. Then the kind of game.
        var map = Wire.Decode<tools.MapData.ReqMap>(Convert.FromHexString("3A03019601" + "3A00" + "3803" + "1805"));
        Assert.Equal([1, 150, 3], map.m_plotID);
        Assert.Equal(5, map.m_GameType);
        Assert.All(["3A0301", "3A0196", "3A019601"], cut => Assert.Throws<WireException>(() => Wire.Decode<tools.MapData.ReqMap>(Convert.FromHexString(cut))));
    }
}
