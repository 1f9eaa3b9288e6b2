using System.Collections;

namespace Engine;

/// <summary>Scenes that are model files of one folder: "Scenes/zhucheng.model".</summary>
public sealed class SceneFiles(string folder) : ISceneSource
{
    public bool Has(string name) => File.Exists(FileOf(name));

    public IEnumerator Fill(Scene scene, Action<float> progress)
    {
        const float ReadingShare = 0.4f;
        var reading = Background.Run(() =>
        {
            using var file = File.OpenRead(FileOf(scene.Name));
            return ModelFile.Read(file);
        });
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

    private string FileOf(string name) => Path.Combine(folder, Path.GetFileName(name) + ModelFile.Extension);
}
