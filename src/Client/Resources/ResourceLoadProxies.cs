namespace Client;

/// <summary>Loads the assets that ship in the package, by their path below the resource root and without extension.</summary>
public interface IResourceLoadProxy
{
    EngineObject? Load(string path, Type typ);

    /// <param name="path">As for <see cref="Load"/>.</param>
    /// <param name="typ">What it must be.</param>
    /// <param name="priority">Higher ones are read first.</param>
    AssetRequest? LoadAsync(string path, Type typ, int priority = 0);
}

/// <summary>Reads the package folder.</summary>
public class DefaultResourceLoadProxy : IResourceLoadProxy
{
    private static AssetLibrary? s_package;
    private static string s_folder = "";

    /// <summary>The assets of the package folder in force.</summary>
    public static AssetLibrary Package
    {
        get
        {
            if (s_package == null || s_folder != Folders.Package)
            {
                s_folder = Folders.Package;
                s_package = new AssetLibrary(new FolderPack(s_folder));
            }
            return s_package;
        }
    }

    public EngineObject? Load(string path, Type typ) => Package.Load(path) is { } asset && typ.IsInstanceOfType(asset) ? asset : null;

    public AssetRequest? LoadAsync(string path, Type typ, int priority = 0) => Package.LoadAsync(path, priority);
}

/// <summary>The usual proxy under the name that simulated small editions expect.</summary>
public sealed class DefaultResourceLoadProxy2 : DefaultResourceLoadProxy;

/// <summary>Lets a whole package play a small one: it refuses what that would lack.</summary>
/// <param name="lacking">Full names, as the resource lists have them.</param>
public sealed class TestSmallPkgResourceLoadProxy(IEnumerable<string> lacking) : IResourceLoadProxy
{
    private readonly HashSet<string> _lacking = new(
        lacking.Select(name => Path.ChangeExtension(name, null).ToLowerInvariant().Split("/resources/", 2)[^1]), StringComparer.OrdinalIgnoreCase);
    private readonly DefaultResourceLoadProxy2 _whole = new();

    public EngineObject? Load(string path, Type typ) => _lacking.Contains(path) ? null : _whole.Load(path, typ);

    public AssetRequest? LoadAsync(string path, Type typ, int priority = 0) =>
        _lacking.Contains(path) ? null : _whole.LoadAsync(path, typ, priority);
}

/// <summary>Decides what the device can hold ahead of use.</summary>
public interface IPreLoadPolicy
{
    bool ShouldPreloadUI();
}

public sealed class DefaultPreloadPolicy : IPreLoadPolicy
{
    /// <summary>Megabytes.</summary>
    public int sysMemorySize = Constants.SYSTEM_MEMORY;

    public bool ShouldPreloadUI() => sysMemorySize > 1024;
}
