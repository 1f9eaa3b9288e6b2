namespace Client;

/// <summary>
/// A feature's share of the tour through all windows; a class in the feature's folder derives from it. A window that shows well when it
/// is just opened in state 0 needs no stop of its own.
/// </summary>
public abstract class Tour
{
    /// <summary>What boxes say whose text comes from whoever opens them.</summary>
    protected const string Example = "The gate closes at dusk. Do you want to leave the town now and spend the night outside its walls?";

    public abstract TourStop[] Stops { get; }

    /// <summary>A stop for every window whose class or script exists, by name.</summary>
    public static TourStop[] All()
    {
        var declared = typeof(Tour).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Tour)))
            .SelectMany(type => ((Tour)Activator.CreateInstance(type)!).Stops).ToArray();
        var scripts = Path.Combine(Folders.Package, "Lua");
        var known = WindowCatalog.Windows.Where(row => row.ClassName is { } name
            ? typeof(Tour).Assembly.GetType($"Client.{name}") != null
            : row.LuaFile is { } file && File.Exists(Path.Combine(scripts, (file.Contains('.') ? file : "LuaWindow." + file).Replace('.', '/') + ".lua")));
        var nameless = Files.List(Path.Combine(scripts, "LuaWindow")).Where(file => !file.Contains('/')).Select(file => Path.GetFileNameWithoutExtension(file))
            .Where(name => !WindowCatalog.Windows.Any(row => row.LuaFile == name)
                && TarvoWindowMgr.Instance?.HasWindow(TarvoWindowEnum.luaWindow, name) == true);
        return [.. known.Select(row => new TourStop(row.Window)).Concat(nameless.Select(name => new TourStop(name)))
            .Where(plain => !Array.Exists(declared, stop => stop.Name == plain.Name)).Concat(declared).OrderBy(stop => stop.Name, StringComparer.Ordinal)];
    }

    /// <summary>The stop of a window, or a plain one if it has none; null when there is no such window.</summary>
    public static TourStop? Find(string name, int state) =>
        All().Where(stop => stop.Name == name).OrderBy(stop => !stop.States.Contains(state)).FirstOrDefault()
        ?? (new TourStop(EnumParser<TarvoWindowEnum>.TryParse(name, out var id) ? id : TarvoWindowEnum.luaWindow, name) is var plain
            && TarvoWindowMgr.Instance?.HasWindow(plain.Window, name) == true ? plain : null);
}
