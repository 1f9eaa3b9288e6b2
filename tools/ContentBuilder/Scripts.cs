/*
 * Reads the Lua scripts below the content's lua folder, passes each through one cipher and writes
 * it under Lua with its relative path kept, next to a generated script that lists the systems by
 * name.
 */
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
        // Ordinal order keeps the list the same on each machine: Bag.lua and Army.lua give return
        // { 'Army', 'Bag' }.
        var systems = Directory.GetFiles(Path.Combine(content, "lua", "Systems"), "*.lua").Order(StringComparer.Ordinal)
            .Select(file => $"'{Path.GetFileNameWithoutExtension(file)}'");
        output.Write("Lua/SystemList.lua",
            stream => stream.Write(cipher.Encrypte(System.Text.Encoding.UTF8.GetBytes($"return {{ {string.Join(", ", systems)} }}"))));
        foreach (var file in Sources(content))
        {
            var source = cipher.Encrypte(File.ReadAllBytes(file));
            output.Write(Path.Combine("Lua", Path.GetRelativePath(Path.Combine(content, "lua"), file)), stream => stream.Write(source));
        }
    }
}
