namespace Engine;

/// <summary>Makes an object of a file.</summary>
/// <param name="Ending">The file's ending, such as ".png".</param>
/// <param name="Read">
/// Gets the asset's name (its path without the ending) and the file; throws when the file is damaged. It may run beside the main thread.
/// What it returns runs on the main thread and finishes the object: nodes are made only there.
/// </param>
public sealed record AssetKind(string Ending, Func<string, byte[], Func<EngineObject>> Read)
{
    /// <summary>A kind without nodes, which is read in one step.</summary>
    public AssetKind(string ending, Func<string, byte[], EngineObject> read) : this(ending, (name, file) =>
    {
        var made = read(name, file);
        return () => made;
    })
    {
    }
}
