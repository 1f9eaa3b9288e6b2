using System.Diagnostics;
using System.Text;
using tarvo;

namespace Protocol.Tests;

/// <summary>Every message and row against an encoder of other makers, and against bytes that are none.</summary>
public class WireFormatTests
{
    [Theory]
    [InlineData("tarvo")]
    [InlineData("tarvo_dir")]
    [InlineData("login")]
    [InlineData("tarvo_resource")]
    public void Protoc_reads_and_writes_the_same_bytes(string package)
    {
        // One message with a field for each class: two runs of protoc check them all.
        var folder = Directory.CreateTempSubdirectory("protoc").FullName;
        try
        {
            var schema = SchemaFolder();
            var classes = RandomRecords.Classes(package).ToList();
            var imports = Directory.GetFiles(schema, "*.proto").Where(file => File.ReadLines(file).Contains($"package {package};"))
                .Select(file => $"import \"{Path.GetFileName(file)}\";\n");
            var proto = new StringBuilder($"syntax = \"proto2\";\n{string.Concat(imports)}message Everything {{\n");
            var everything = new MemoryStream();
            var random = new RandomRecords(7);
            for (var i = 0; i < classes.Count; i++)
            {
                // protoc keeps 19000 to 19999 for itself, and none of the files has that many messages.
                proto.Append($"  optional .{package}.{classes[i].Name} m{i + 1} = {i + 1};\n");
                var bytes = Wire.Encode(random.Make(classes[i]));
                Varint(everything, (uint)((i + 1) << 3 | 2));
                Varint(everything, (uint)bytes.Length);
                everything.Write(bytes);
            }
            File.WriteAllText(Path.Combine(folder, "everything.proto"), proto.Append("}\n").ToString());
            var text = Protoc(schema, folder, "--decode=Everything", everything.ToArray());
            Assert.DoesNotMatch(@"(?m)^\s*\d+:", Encoding.UTF8.GetString(text));
            Assert.Equal(everything.ToArray(), Protoc(schema, folder, "--encode=Everything", text));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Damaged_bytes_end_in_one_kind_of_error()
    {
        var dice = new Random(3);
        var records = new RandomRecords(3);
        var samples = RandomRecords.Classes("tarvo").Where(c => c.Name.StartsWith("SC", StringComparison.Ordinal))
            .Take(200).Select(c => (Class: c, Bytes: Wire.Encode(records.Make(c))))
            .Append((typeof(SCPackageBody), Wire.Encode(new SCPackageBody { heartbeat = new() }))).ToArray();
        var refused = 0;
        for (var i = 0; i < 300_000; i++)
        {
            var (type, bytes) = samples[dice.Next(samples.Length)];
            var damaged = dice.Next(5) == 0 ? new byte[dice.Next(60)] : bytes[..Math.Min(bytes.Length, 2000)];
            if (damaged.Length > 0 && dice.Next(5) == 0)
            {
                dice.NextBytes(damaged);
            }
            for (var changes = dice.Next(1, 5); changes > 0 && damaged.Length > 0; changes--)
            {
                damaged[dice.Next(damaged.Length)] = (byte)dice.Next(256);
            }
            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                Wire.Merge((WireRecord)Activator.CreateInstance(type)!, damaged);
            }
            catch (WireException)
            {
                refused++;
            }
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
        }
        Assert.InRange(refused, 30_000, 299_000);
    }

    /// <summary>Inputs made to exhaust the stack, the memory or the patience of the reader.</summary>
    [Fact]
    public void Hostile_bytes_cost_little()
    {
        byte[] nested = [.. Enumerable.Repeat((byte)0x0B, 60_000)];
        byte[] unknown = [.. Enumerable.Repeat<byte[]>([0xF8, 0xFF, 0x01, 0x01], 15_000).SelectMany(b => b)];
        foreach (var bytes in new[] { nested, [0x0A, 0xFF, 0xFF, 0xFF, 0xFF, 0x07], [0x0A, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0x01] })
        {
            var thread = new Thread(() => Assert.Throws<WireException>(() => Wire.Decode<SCPackageBody>(bytes)), 256 * 1024);
            thread.Start();
            thread.Join();
        }
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal(unknown, Wire.Encode(Wire.Decode<SCPackageBody>(unknown)));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10_000_000);
    }

    private static void Varint(Stream stream, uint value)
    {
        for (; value > 0x7F; value >>= 7)
        {
            stream.WriteByte((byte)(value | 0x80));
        }
        stream.WriteByte((byte)value);
    }

    private static byte[] Protoc(string schema, string folder, string action, byte[] input)
    {
        using var protoc = Process.Start(new ProcessStartInfo("protoc", [$"-I{schema}", $"-I{folder}", action, "everything.proto"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        var errors = protoc.StandardError.ReadToEndAsync();
        var output = new MemoryStream();
        var reading = protoc.StandardOutput.BaseStream.CopyToAsync(output);
        protoc.StandardInput.BaseStream.Write(input);
        protoc.StandardInput.Close();
        protoc.WaitForExit();
        Task.WaitAll(errors, reading);
        Assert.True(protoc.ExitCode == 0, errors.Result);
        return output.ToArray();
    }

    private static string SchemaFolder()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "schema")))
        {
            folder = Path.GetDirectoryName(folder)!;
        }
        return Path.Combine(folder, "schema");
    }
}
