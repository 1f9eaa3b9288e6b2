namespace Engine;

/// <summary>Files by name, with "/" between folders: a plain folder, or a bundle that keeps many in one file.</summary>
public interface IAssetPack : IDisposable
{
    /// <summary>How messages call it.</summary>
    string Name { get; }

    IEnumerable<string> Files { get; }

    /// <summary>The whole content, or null when there is no such file. Safe to call from any thread.</summary>
    byte[]? Read(string file);
}
