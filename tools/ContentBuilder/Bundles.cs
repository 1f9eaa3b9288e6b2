/*
 * Splits a built folder into three bundles and a remainder that is copied file by file. Write
 * takes the bundles in turn, removes what each has packed from the list, and copies what is left.
 * The database that maps assets to bundles comes last, when its entries are complete.
 */
using System.Text.Json;

namespace ContentBuilder;

/// <summary>
/// Packs built content for shipping: windows, models and sounds go into one bundle each, whose index is all that a start reads of them. Everything
/// else stays as it is.
/// </summary>
internal static class Bundles
{
    private const string Folder = "AssetBundles";

    /// <summary>The login window must work without any bundle.</summary>
    private const string AlwaysPlain = "login_ui_window";

    private static readonly (string Name, string[] Folders)[] s_bundles =
    [
        ("ui_ab", ["TarvoUI/Window/", "TarvoUI/Item/"]),
        ("model_ab", ["Prefab/"]),
        ("sound_ab", ["Common/"]),
    ];

    public static void Write(string built, string package)
    {
        var (files, bundles) = (new List<object>(), new List<object>());
        // Paths that start with a dot are neither packed nor copied.
        string[] all = [.. Files.List(built).Where(file => file[0] != '.')];
        foreach (var (name, folders) in s_bundles)
        {
            // A file belongs to a bundle if its path starts with one of the folders. The login
            // window fails this test on purpose, stays in the list and is copied plain.
            string[] packed = [.. all.Where(file => Array.Exists(folders, file.StartsWith) && !file.Contains(AlwaysPlain, StringComparison.Ordinal))];
            Directory.CreateDirectory(Path.Combine(package, Folder));
            using var to = File.Create(Path.Combine(package, Folder, name + ".tarvoab"));
            BundlePack.Write(to, packed.Select(file => (file, File.ReadAllBytes(Path.Combine(built, file)))));
            // The bundle holds each packed file, but the database names only the assets among
            // them. An entry's path loses its extension: "Prefab/a.b" becomes "Prefab/a".
            files.AddRange(packed.Where(ResourceLists.IsAsset).Select(file => new
            {
                m_gbName = ResourceLists.PathOf(file).ToLowerInvariant(),
                m_gbBundleName = file[..^Path.GetExtension(file).Length],
                m_bundleName = name,
                m_ressVersion = 1,
            }));
            bundles.Add(new { m_abName = name, m_ressVersion = 1, m_isStreamAsset = false });
            // Keeps a file from landing in a later bundle or among the plain copies as well.
            all = [.. all.Except(packed)];
        }
        foreach (var file in all)
        {
            Files.Write(Path.Combine(package, file), File.ReadAllBytes(Path.Combine(built, file)));
        }
        Files.Write(
            Path.Combine(package, Folder, "ABDatabase.abMap"),
            JsonSerializer.SerializeToUtf8Bytes(new { m_files = files, m_scenes = Array.Empty<object>(), m_abDepends = bundles }));
    }
}
