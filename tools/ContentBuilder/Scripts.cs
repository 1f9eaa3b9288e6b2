using Protocol;

namespace ContentBuilder;

/// <summary>Enciphers the scripts for the package, as the client expects them.</summary>
internal static class Scripts
{
    public static string[] Sources(string content) => Directory.GetFiles(Path.Combine(content, "lua"), "*.lua", SearchOption.AllDirectories);

    public static void Build(string content, Output output)
    {
        CipherKeys.LoadIfPresent(Path.Combine(content, "files"));
        var cipher = NetCrypte.ForFiles();
        foreach (string file in Sources(content))
        {
            byte[] source = cipher.Encrypte(File.ReadAllBytes(file));
            output.Write(Path.Combine("Lua", Path.GetRelativePath(Path.Combine(content, "lua"), file)), stream => stream.Write(source));
        }
    }
}
