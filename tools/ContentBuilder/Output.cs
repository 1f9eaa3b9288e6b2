using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>
/// Where one part of the content is written. It remembers what it was made from, so that a part is built again only when
/// its sources or its code changed or a file is gone, and files that a part no longer makes disappear.
/// </summary>
internal sealed class Output(string folder, string part)
{
    private const string Unfinished = "unfinished";

    /// <summary>Whoever works in several checkouts makes this folder: what one of them has built, the others then only copy.</summary>
    private static readonly string s_shelf = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache", "tarvo-content");

    private readonly string _stamp = Path.Combine(folder, ".built", part);
    private readonly HashSet<string> _files = [];

    /// <summary>Waits until no other builder writes into the folder, and keeps them out until the result is disposed.</summary>
    public static IDisposable Lock(string folder)
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, ".built")).FullName, "lock");
        while (true)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(file))
            {
                Thread.Sleep(100);
            }
        }
    }

    /// <summary>Builds the part if needed; tells whether it was.</summary>
    public static bool Update(string folder, string part, IEnumerable<string> sources, string code, Action<Output> build)
    {
        var output = new Output(folder, part);
        var state = StateOf(sources, code);
        var last = File.Exists(output._stamp) ? File.ReadAllLines(output._stamp) : [];
        if (last.Length > 0 && last[0] == state && last.Skip(1).All(f => File.Exists(Path.Combine(folder, f))))
        {
            return false;
        }
        // A build that fails has replaced some files and added others: it fits no sources, not even the old ones.
        output.Stamp(Unfinished, last.Skip(1));
        try
        {
            output.BuildOrFetch(Path.Combine(s_shelf, $"{part} {state}"), build);
        }
        catch
        {
            output.Stamp(Unfinished, last.Skip(1).Union(output._files));
            throw;
        }
        foreach (var gone in last.Skip(1).Except(output._files))
        {
            File.Delete(Path.Combine(folder, gone));
        }
        output.Stamp(state, output._files);
        return true;
    }

    /// <summary>Writes a file below the output folder. It appears whole or not at all. Safe to call from several threads.</summary>
    public void Write(string file, Action<Stream> write)
    {
        lock (_files)
        {
            if (!_files.Add(file))
            {
                throw new InvalidDataException($"{file} has two recipes: take one of them out");
            }
        }
        string path = Path.Combine(folder, file), fresh = path + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var stream = File.Create(fresh))
        {
            write(stream);
        }
        File.Move(fresh, path, overwrite: true);
    }

    private void Stamp(string state, IEnumerable<string> files)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_stamp)!);
        File.WriteAllLines(_stamp, files.Order(StringComparer.Ordinal).Prepend(state));
    }

    private void BuildOrFetch(string kept, Action<Output> build)
    {
        if (Directory.Exists(kept))
        {
            foreach (var file in Directory.GetFiles(kept, "*", SearchOption.AllDirectories))
            {
                Write(Path.GetRelativePath(kept, file), stream => stream.Write(File.ReadAllBytes(file)));
            }
            return;
        }
        build(this);
        if (Directory.Exists(s_shelf))
        {
            Keep(kept);
        }
    }

    private void Keep(string kept)
    {
        var fresh = Directory.CreateDirectory($"{kept} {Environment.ProcessId}").FullName;
        foreach (var file in _files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(fresh, file))!);
            File.Copy(Path.Combine(folder, file), Path.Combine(fresh, file));
        }
        try
        {
            Directory.Move(fresh, kept);
        }
        catch (IOException) when (Directory.Exists(kept))
        {
            Directory.Delete(fresh, recursive: true);
        }
    }

    private static string StateOf(IEnumerable<string> sources, string code)
    {
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in sources.Order(StringComparer.Ordinal))
        {
            sum.AppendData(Encoding.UTF8.GetBytes(Path.Combine(Path.GetFileName(Path.GetDirectoryName(file)) ?? "", Path.GetFileName(file))));
            sum.AppendData(File.ReadAllBytes(file));
        }
        foreach (var text in Code.Behind(code))
        {
            sum.AppendData(Encoding.UTF8.GetBytes(text));
        }
        return Convert.ToHexString(sum.GetHashAndReset());
    }
}
