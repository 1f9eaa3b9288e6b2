namespace Engine;

/// <summary>Makes an object of a file.</summary>
/// <param name="Ending">The file's ending, such as ".png".</param>
/// <param name="Read">Gets the asset's name (its path without the ending) and the file; throws when the file is damaged.</param>
/// <param name="OnAnyThread">The reader creates no nodes, so that it may run beside the main thread.</param>
public sealed record AssetKind(string Ending, Func<string, byte[], EngineObject> Read, bool OnAnyThread = true);
