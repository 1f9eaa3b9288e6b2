using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection.Metadata;
using Client;

[assembly: MetadataUpdateHandler(typeof(Game.LiveChanges))]

namespace Game;

/// <summary>For "play --watch": windows whose code, template, texts or script changed are opened anew while the game runs.</summary>
internal static class LiveChanges
{
    /// <summary>Where the built templates lie: those of windows, and what code makes copies of.</summary>
    private const string Windows = "TarvoUI/Window/UIWindow/", Items = "TarvoUI/Item/";

    /// <summary>The time in which an editor has written all its files.</summary>
    private static readonly TimeSpan s_settling = TimeSpan.FromMilliseconds(100);

    /// <summary>Builds and takes over what changes in the sources of the built content.</summary>
    public static void Watch(string built) => new Thread(() => Work(Path.GetFullPath(Path.Combine(built, "..", "..")), built)) { IsBackground = true }.Start();

    /// <summary>The runtime calls this when it has taken changed code over.</summary>
    public static void UpdateApplication(Type[]? changed)
    {
        HashSet<Type> types = [.. (changed ?? []).Select(Outermost)];
        if (types.Any(type => type.Assembly == typeof(Server.ServerProcess).Assembly))
        {
            Console.WriteLine("The server's code has changed: the next start runs it");
        }
        MainThread.Post(() => OpenAnew(
            window => window.Node.GetAllBelow<BaseUI>(withInactive: true).Exists(part => types.Any(type => type.IsInstanceOfType(part)))));
    }

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static void Work(string root, string built)
    {
        var content = Path.Combine(root, "content");
        BlockingCollection<string> changes = [];
        using FileSystemWatcher watcher = new(content) { IncludeSubdirectories = true, NotifyFilter = NotifyFilters.LastWrite | NotifyFilters.FileName };
        watcher.Changed += (_, change) => changes.Add(change.Name!);
        watcher.Created += (_, change) => changes.Add(change.Name!);
        watcher.Renamed += (_, change) => changes.Add(change.Name!);
        watcher.EnableRaisingEvents = true;
        var templates = Templates(built);
        HashSet<string> files = [];
        while (true)
        {
            for (var file = changes.Take(); file != null; changes.TryTake(out file, s_settling))
            {
                // Editors write files of their own beside them.
                if (Path.GetExtension(file) is ".xml" or ".txt" or ".lua" or ".json" && files.Add(file) && !IsLive(file))
                {
                    files.Remove(file);
                    Console.WriteLine($"content/{file} has changed: the next start shows it");
                }
            }
            if (files.Count == 0)
            {
                continue;
            }
            using var builder = Process.Start("dotnet", [Path.Combine(root, "tools/ContentBuilder/bin/Debug/net10.0/ContentBuilder.dll"), content, built]);
            builder.WaitForExit();
            if (builder.ExitCode == 0)
            {
                var (before, sources) = (templates, files);
                (templates, files) = (Templates(built), []);
                string[] changed = [.. templates.Except(before).Select(template => template.Key)];
                MainThread.Post(() => TakeOver(sources, changed));
            }
        }
    }

    /// <summary>Tables are in use everywhere, and some scripts hold the state of the game.</summary>
    private static bool IsLive(string source) => source.Split(Path.DirectorySeparatorChar) is ["windows" or "texts", ..]
        or ["lua", not ("Systems" or "GameManager.lua" or "Base.lua" or "LuaEvent.lua" or "LuaNetWork.lua"), ..];

    /// <summary>What the built templates say, by their path without ending.</summary>
    private static Dictionary<string, string> Templates(string built) => new[] { Windows, Items }
        .SelectMany(folder => Directory.GetFiles(Path.Combine(built, folder), "*.xml", SearchOption.AllDirectories))
        .ToDictionary(file => Path.GetRelativePath(built, file)[..^".xml".Length].Replace('\\', '/'), File.ReadAllText);

    private static void TakeOver(HashSet<string> sources, string[] templates)
    {
        string[] scripts = [.. sources.Where(file => file.EndsWith(".lua", StringComparison.Ordinal)).Select(file => Path.ChangeExtension(file, null))];
        // Any script can use one that is no window's own.
        var isShared = scripts.Any(script => Path.GetFileName(Path.GetDirectoryName(script)) == "lua");
        var isEverywhere = sources.Any(file => file.StartsWith("texts", StringComparison.Ordinal))
            || templates.Any(path => path.StartsWith(Items, StringComparison.Ordinal));
        if (scripts.Length > 0)
        {
            WindowBaseLua.m_luaMgr?.DoString(
                "for path in pairs(package.loaded) do if path:find('^LuaWindow%.') then package.loaded[path] = nil end end "
                + string.Concat(scripts.Select(script => $"package.loaded['{Path.GetFileName(script)}'] = nil ")), "changes");
        }
        TableLoader.Instance.RemoveTable<tarvo_resource.ResTextList>();
        OpenAnew(
            window => templates.Contains(Windows + window.m_resPath) || (isEverywhere && (window.m_open || IsMain(window)))
                || (scripts.Length > 0 && window.Node.GetAllBelow<WindowBaseLua>(withInactive: true)
                    .Exists(part => isShared || scripts.Any(script => Path.GetFileName(script) == part.m_fileName))),
            templates);
    }

    /// <summary>Ends the windows, closed ones too, and opens them again as they were, made of what their templates say now.</summary>
    private static void OpenAnew(Predicate<WindowRoot> hasChanged, params string[] templates)
    {
        if (TarvoWindowMgr.Instance is not { } windows)
        {
            return;
        }
        var all = Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(node => node.GetAllBelow<WindowRoot>(withInactive: true)).ToArray();
        var changed = Array.FindAll(all, hasChanged);
        if (changed.Any(IsMain))
        {
            // A page that hides the main screen must find it when it opens.
            changed = [.. changed.Union(all.Where(window => window.m_open))];
        }
        var opened = changed.Where(window => window.m_open || IsMain(window)).OrderBy(window => IsMain(window) ? -1 : window.m_cameraStruct?.m_depth)
            .Select(window => (window.m_currentWindowEnum, window.m_selfOpenState, window.m_windowName, window.Parameters)).ToArray();
        Array.ForEach(changed, window => windows.EndWindow(new(window.m_currentWindowEnum, window.m_windowName)));
        Array.ForEach(templates, Forget);
        // Their nodes are gone in the next frame.
        MainThread.Post(() =>
        {
            foreach (var (id, state, name, parameters) in opened)
            {
                windows.SetWindowStatus(id, true, state, name, animated: false, parameters);
                Console.WriteLine($"Opened anew: {name}");
            }
        });
    }

    private static bool IsMain(WindowRoot window) => window.m_currentWindowEnum == MapMgr.Instance?.GetCurrentMapUIType();

    private static void Forget(string template)
    {
        foreach (var type in Enum.GetValues<RessType>())
        {
            if (ResourceMgr.GetAssetPathByType(type) is var folder && template.StartsWith(folder, StringComparison.Ordinal))
            {
                ResourceMgr.Remove(type, template[folder.Length..]);
            }
        }
        ResourceManager.Instance.GetResourceCache()?.Remove($"{PathUtils.ResourceRefPath}{template}.prefab");
        DefaultResourceLoadProxy.Package.Forget(template);
    }
}
