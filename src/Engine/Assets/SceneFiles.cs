using System.Collections;
using System.Collections.Concurrent;

namespace Engine;

/// <summary>Scenes that are model files of one folder: "Scenes/zhucheng.model".</summary>
public sealed class SceneFiles(string folder) : ISceneSource
{
    /// <summary>Some ten megabytes each.</summary>
    private const int MostKept = 12;

    private static readonly ConcurrentDictionary<string, ModelFile> s_kept = [];

    /// <summary>What was read stays in memory for a while: tests enter one town hundreds of times.</summary>
    public static bool KeepsFiles { get; set; }

    public bool Has(string name) => File.Exists(FileOf(name));

    public IEnumerator Fill(Scene scene, Action<float> progress)
    {
        const float ReadingShare = 0.4f;
        if (s_kept.Count > MostKept)
        {
            s_kept.Clear();
        }
        var reading = Background.Run(() => KeepsFiles ? s_kept.GetOrAdd(FileOf(scene.Name), Read) : Read(FileOf(scene.Name)));
        while (!reading.IsCompleted)
        {
            yield return null;
        }
        progress(ReadingShare);
        foreach (var share in reading.GetAwaiter().GetResult().Fill(scene))
        {
            progress(ReadingShare + ((1 - ReadingShare) * share));
            yield return null;
        }
    }

    private static ModelFile Read(string path)
    {
        using var file = File.OpenRead(path);
        return ModelFile.Read(file);
    }

    private string FileOf(string name) => Path.Combine(folder, Path.GetFileName(name) + ModelFile.Extension);
}
