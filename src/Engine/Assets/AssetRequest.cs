namespace Engine;

/// <summary>An asset on its way. Wait for it in a routine, or ask it each frame.</summary>
public sealed class AssetRequest : Wait
{
    internal AssetRequest(string path) => Path = path;

    public string Path { get; }

    public bool IsDone { get; private set; }

    /// <summary>The loaded asset; none until loading is done, and when there is no such asset.</summary>
    public EngineObject? Asset { get; private set; }

    public override bool IsOver => IsDone;

    internal void Finish(EngineObject? asset)
    {
        Asset = asset;
        IsDone = true;
    }
}
