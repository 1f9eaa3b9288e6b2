namespace Engine;

/// <summary>A folder of loose files. What is changed in it shows at the next start, without building bundles.</summary>
public sealed class FolderPack(string folder) : IAssetPack
{
    public string Name => folder;

    public IEnumerable<string> Files => Engine.Files.List(folder);

    public byte[]? Read(string file) => Engine.Files.Read(Path.Combine(folder, file));

    public void Dispose() { }
}
