using System.Collections.Concurrent;
using System.Text;

namespace Engine;

/// <summary>
/// The objects that one pack of files holds, by path without ending: "TarvoUI/Font/main". Letter case does not matter. The same path
/// gives the same object for as long as that lives. What is missing or damaged gives none and a line in the log.
/// </summary>
public sealed class AssetLibrary : IDisposable
{
    private static readonly Dictionary<string, AssetKind> s_kinds = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Keeps alive what was loaded since the last <see cref="UnloadUnused"/>.</summary>
    private static readonly ConcurrentQueue<EngineObject> s_recent = [];

    private readonly IAssetPack _pack;
    private readonly Dictionary<string, (string File, AssetKind Kind)> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, WeakReference<EngineObject>> _loaded = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, AssetRequest> _requests = new(StringComparer.OrdinalIgnoreCase);
    private readonly PriorityQueue<AssetRequest, (int, int)> _waiting = new();
    private int _order;
    private bool _working;

    static AssetLibrary()
    {
        AddKind(new(".png", Pictures.Decode));
        AddKind(new(".jpg", Pictures.Decode));
        AddKind(new(".atlas", (name, file) => new Atlas(AtlasFile.Read(new MemoryStream(file), Path.GetFileName(name)))));
        AddKind(new(".ttf", Font.Read));
        AddKind(new(".otf", Font.Read));
        AddKind(new(".font", Font.ReadChoice));
        AddKind(new(".letters", BitmapFont.Read));
        AddKind(new(".xml", (name, file) => () => ReadTemplate(name, file)));
        foreach (var sound in (string[])[".wav", ".ogg", ".mp3", ".qoa", ".flac"])
        {
            AddKind(new(sound, (name, file) => new SoundClip(name, sound, file)));
        }
        AddKind(new(ModelFile.Extension, (name, file) =>
        {
            var model = ModelFile.Read(new MemoryStream(file));
            return () => model.ToTemplate(Path.GetFileName(name));
        }));
        AddKind(new(ClipFile.Extension, (name, file) =>
        {
            var controller = ClipFile.Read(new MemoryStream(file), Path.GetFileName(name));
            return () => ToTemplate(controller);
        }));
        foreach (var text in (string[])[".txt", ".json"])
        {
            AddKind(new(text, (name, file) => new TextAsset(name, file)));
        }
    }

    public AssetLibrary(IAssetPack pack)
    {
        _pack = pack;
        foreach (var file in pack.Files)
        {
            var ending = Path.GetExtension(file);
            if (s_kinds.TryGetValue(ending, out var kind) && !_files.TryAdd(file[..^ending.Length], (file, kind)))
            {
                Log.Warning($"{pack.Name} holds {file} beside another file of that name: only {_files[file[..^ending.Length]].File} is used.");
            }
        }
    }

    /// <summary>
    /// As long as all objects together take fewer bytes, nothing is unloaded: tests enter one town hundreds of times, and would read the same again.
    /// </summary>
    public static long RoomForUnused { get; set; }

    public IEnumerable<string> Paths => _files.Keys;

    /// <summary>Teaches all libraries made from now on to read a kind of file.</summary>
    public static void AddKind(AssetKind kind) => s_kinds[kind.Ending] = kind;

    /// <summary>Lets go of the objects of all libraries that nobody holds any more. They are read again when they are asked for.</summary>
    public static void UnloadUnused()
    {
        if (GC.GetTotalMemory(false) < RoomForUnused)
        {
            return;
        }
        s_recent.Clear();
        GC.Collect();
    }

    public bool Has(string path) => _files.ContainsKey(path);

    public EngineObject? Load(string path)
    {
        if (Known(path) is { } known)
        {
            return known;
        }
        return _files.TryGetValue(path, out var entry) ? Keep(path, Read(path, entry.File, entry.Kind)()) : null;
    }

    /// <summary>
    /// Loads beside the main thread as far as the kind allows. Higher priorities go first; a second request for a path joins the first.
    /// </summary>
    public AssetRequest LoadAsync(string path, int priority = 0)
    {
        if (_requests.TryGetValue(path, out var running))
        {
            return running;
        }
        AssetRequest request = new(path);
        if (!_files.ContainsKey(path) || Known(path) is not null)
        {
            MainThread.Post(() => request.Finish(Load(path)));
            return request;
        }
        _requests.Add(path, request);
        _waiting.Enqueue(request, (-priority, _order++));
        WorkOn();
        return request;
    }

    /// <summary>Forgets an object, so that the next call reads the file again.</summary>
    public void Forget(string path) => _loaded.Remove(path);

    public void Dispose() => _pack.Dispose();

    private static Node ReadTemplate(string name, byte[] file) =>
        Template.Parse(Encoding.UTF8.GetString(file), name + ".xml") ?? throw new InvalidDataException("it holds no template");

    /// <summary>A template whose animator holds the states.</summary>
    private static Node ToTemplate(AnimationController controller)
    {
        var holder = Node.NewTemplate(controller.Name);
        holder.Add<Animator>().Controller = controller;
        return holder;
    }

    private void WorkOn()
    {
        if (_working || !_waiting.TryDequeue(out var request, out _))
        {
            return;
        }
        _working = true;
        (var file, var kind) = _files[request.Path];
        Background.Run(() =>
        {
            var finish = Read(request.Path, file, kind);
            MainThread.Post(() =>
            {
                _working = false;
                _requests.Remove(request.Path);
                // A synchronous load may have overtaken this one.
                request.Finish(Known(request.Path) ?? Keep(request.Path, finish()));
                WorkOn();
            });
        });
    }

    private EngineObject? Known(string path) =>
        _loaded.TryGetValue(path, out var kept) && kept.TryGetTarget(out var asset) && !asset.IsDestroyed ? asset : null;

    private EngineObject? Keep(string path, EngineObject? asset)
    {
        if (asset is not null)
        {
            _loaded[path] = new(asset);
            s_recent.Enqueue(asset);
        }
        return asset;
    }

    /// <summary>Reads a file beside the main thread, or on it; what is returned finishes the work there.</summary>
    private Func<EngineObject?> Read(string path, string file, AssetKind kind)
    {
        var finish = _pack.Read(file) is { } content ? Try(() => kind.Read(path, content)) : null;
        return () => finish is null ? null : Try(finish);

        T? Try<T>(Func<T> step) where T : class
        {
            try
            {
                return step();
            }
            catch (Exception fault)
            {
                Log.Error($"{file} in {_pack.Name} can't be used: {fault.Message}");
                return null;
            }
        }
    }
}
