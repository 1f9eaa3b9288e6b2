/*
 * Reads scene models from the package folder and keeps the last few in a static list, ordered from
 * longest unused to just used, so that entering a scene again skips the disk.
 */
using System.Collections;

namespace Client.Tests;

/// <summary>The scenes of the package. What was read last stays, as the tests enter one town hundreds of times.</summary>
public sealed class KeptScenes : ISceneSource
{
    private const int Most = 4;

    private static readonly List<(string Name, ModelFile Model)> s_kept = [];

    public bool Has(string name) => File.Exists(FileOf(name));

    public IEnumerator Fill(Scene scene, Action<float> progress)
    {
        var known = s_kept.Find(kept => kept.Name == scene.Name);
        if (known.Model == null)
        {
            using var file = File.OpenRead(FileOf(scene.Name));
            known = (scene.Name, ModelFile.Read(file));
        }
        // Taken out and added again, the scene moves to the end, so the trim drops the longest
        // unused: of five, 5 - 4 = 1.
        s_kept.Remove(known);
        s_kept.Add(known);
        s_kept.RemoveRange(0, Math.Max(0, s_kept.Count - Most));
        foreach (var share in known.Model.Fill(scene))
        {
            progress(share);
            yield return null;
        }
    }

    private static string FileOf(string name) => Path.Combine(Folders.Package, "Scenes", name + ModelFile.Extension);
}
