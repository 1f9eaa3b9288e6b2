using BenchmarkDotNet.Attributes;
using Protocol;
using tarvo;

namespace Bench;

/// <summary>What comes and goes many times a second. A movement push should be decoded in under 2 µs, and read whole in under 4.</summary>
[MemoryDiagnoser]
public class PackageBench
{
    private readonly NetCrypte _cipher = new();
    private byte[] _body = [];
    private byte[] _push = [];

    [GlobalSetup]
    public void Setup()
    {
        var body = new SCPackageBody { areaMove = new() { rid = 1234567890123, posNow = new(new(101.5f, 2, 33), 16000), speed = 500 } };
        _body = Wire.Encode(body);
        _push = PackageCodec.Pack(new SCPackage { head = new() { cmd = (int)CS_CMD.SC_AREA_CMD_MOVE_PUSH }, body = body }, _cipher);
    }

    [Benchmark]
    public SCPackageBody DecodeMovementPush() => Wire.Decode<SCPackageBody>(_body);

    [Benchmark]
    public SCPackage ReadMovementPush() => PackageCodec.UnPackAnswer(_push, 0, _push.Length, _cipher);

    [Benchmark]
    public byte[] WriteRequest() =>
        PackageCodec.Pack(new CSPackage { head = new() { cmd = 10003, seq = 4 }, body = new() { heartbeat = new() { smtime = 5 } } }, _cipher);
}
