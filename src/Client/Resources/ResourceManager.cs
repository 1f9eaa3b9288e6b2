/*
 * Keeps the record of which bundle holds each asset and scene, and in which folder each bundle
 * file lies. Init reads the name lists, merges the maps of the package, the background download
 * and the update, then the patch maps, and last opens the bundles from the merged result. A record
 * gives way only to a higher version, so the merge order decides between equal ones. The
 * dictionaries filled here are what the loading code searches, and _GetAssetBundlePath turns a
 * bundle's record into the path to open. m_readFileCallback must be set before Init, or lists and
 * maps are passed over.
 */
using System.Text;
using System.Text.Json;
using Core.CAssetBundleData;

namespace Client;

/// <summary>
/// Brings every asset and scene into memory: from an updated bundle, a bundle of the package or the package's own folder, whichever
/// holds the highest version. This file knows where things are; the others load them.
/// </summary>
public sealed partial class ResourceManager
{
    /// <summary>Where the file of a bundle lies.</summary>
    public enum AssetLocationType
    {
        /// <summary>
        /// Below PathUtils.AssetBundlePath, with .tarvoab added to the name. A bundle without a
        /// record is looked for here as well.
        /// </summary>
        InPackage,
        /// <summary>
        /// Below PathUtils.AssetBundlePersistPath, under the plain name unless it is a shader
        /// bundle.
        /// </summary>
        InHotfix,
        /// <summary>
        /// Below PathUtils.StreammingPackagePersistPath, named as in the update folder.
        /// </summary>
        InStreamPkg,
    }

    /// <summary>
    /// Reads a whole file by path. A null result means that the file is skipped, as does an empty
    /// one for a map.
    /// </summary>
    public static ReadFileCallback? m_readFileCallback;
    public static bool DebugLogEnable;

    /// <summary>
    /// When false, the lookups of assets and scenes find no bundle, so loads go to the package's
    /// own folder, and package maps are not merged.
    /// </summary>
    public bool m_UseAssetBundle = true;
    /// <summary>
    /// Filled while maps are merged, even by records that lose on version, and it may hold a name
    /// twice.
    /// </summary>
    public readonly List<string> m_needUpdateAtlasRefNameLs = [];

    private static ResourceManager? s_instance;
    /// <summary>
    /// Merged last and in this order, so of two maps with equal versions the one further left wins.
    /// </summary>
    private static readonly string[] s_patchMaps =
    [
        "10008_ABDatabase.abMap", "10008_win_ABDatabase.abMap", "10009_ABDatabase.abMap",
        "10010_ABDatabase.abMap", "10012_ABDatabase.abMap", "10012_win_ABDatabase.abMap",
    ];

    /// <summary>
    /// Lower-case names from the list, plus the names in all merged maps as they are written there.
    /// </summary>
    private readonly HashSet<string> m_fileSet = [];
    private readonly HashSet<string> m_packageFileSet = [];
    private readonly Dictionary<string, ABFileDesc> m_PathToAssetBundle = [];
    /// <summary>
    /// Keyed by the bare scene name, without folder or extension.
    /// </summary>
    private readonly Dictionary<string, ABSceneDesc> m_PathToSceneBundle = [];
    private readonly Dictionary<string, ABDependencies> m_abDependeciesDic = [];
    /// <summary>
    /// Maps already merged. It is not cleared, which is what lets Init and the merge of a finished
    /// download run again without repeating work.
    /// </summary>
    private readonly HashSet<string> m_abInfoMapSet = [];
    private bool m_initDone;

    public static ResourceManager Instance => s_instance ??= new();

    public bool m_initLoginDone => m_initDone;

    /// <summary>Reads the lists and maps, and opens the bundles.</summary>
    public void Init()
    {
        // The queue's coroutine needs a node that outlives scene changes; a repeated Init finds
        // the same one by name.
        var host = Scenes.Find("_GameJobQueue");
        if (host == null)
        {
            host = new Node("_GameJobQueue");
            host.KeepAcrossScenes();
        }
        m_CoroutineJobQueue ??= new CoroutineJobQueue(host.GetOrAdd<EmptyComponent>());
        ReadNames("/Resources.json", m_fileSet);
        ReadNames("/PackageResources.json", m_packageFileSet);
        // The package goes first, so a downloaded record replaces it only with a truly higher
        // version.
        MergePackageMap("ABDatabase.abMap", false);
        InitStreammingPkgAbDatas();
        InitUpdateAbDatas();
        foreach (var map in s_patchMaps)
        {
            MergePackageMap(map, true);
        }
        m_initDone = true;
        if (m_CoroutineJobQueue.GetJobCoroutineState() != CoroutineJobQueue.EJobCoroutineState.Running)
        {
            m_CoroutineJobQueue.StartJobCoroutine();
        }
        // The pool needs its callbacks before LoadBundleOnInit asks it for bundles, and the open
        // callback needs the merged records to find the files. It is set up once only.
        if (!_poolReady)
        {
            _poolReady = true;
            m_AssetBundlePool.Initialize(m_AssetBundlePoolNum, _LoadAssetBundleCallback, _UnloadAssetBundleCallback, null, null);
        }
        TextureManager.Instance.UpdateHotfixAtlas();
        LoadBundleOnInit();
    }

    /// <summary>Whether the asset exists at all; the case of the name does not matter.</summary>
    public bool ContaintsResources(string fileName) => m_fileSet.Contains(fileName.ToLowerInvariant());

    /// <summary>Whether this package itself contains it.</summary>
    public bool PackageContainsResource(string fileName) => m_packageFileSet.Contains(fileName.ToLowerInvariant());

    /// <summary>What a small package lacks.</summary>
    public IEnumerable<string> ResourcesOutsidePackage => m_fileSet.Except(m_packageFileSet);

    /// <summary>
    /// The key must match the spelling in the map; the loading code passes lower case.
    /// </summary>
    public ABFileDesc? GetAssetDesc(string resPath) => m_UseAssetBundle ? m_PathToAssetBundle.GetValueOrDefault(resPath) : null;

    public string? GetAssetBundleName(string resPath) => GetAssetDesc(resPath)?.m_bundleName;

    public ABSceneDesc? GetSceneAssetBundleName(string sceneName) => m_UseAssetBundle ? m_PathToSceneBundle.GetValueOrDefault(sceneName) : null;

    /// <summary>The path below the resource root without extension; empty for a path that does not begin there.</summary>
    public string GetResourcePath(string resourcePath)
    {
        if (!resourcePath.StartsWith(PathUtils.ResourceRefPath, StringComparison.OrdinalIgnoreCase))
        {
            return "";
        }
        var path = resourcePath[PathUtils.ResourceRefPath.Length..];
        var dot = path.LastIndexOf('.');
        // With the root removed, "Prefab/Pet/cat.prefab" becomes "Prefab/Pet/cat". A dot in first
        // place does not count as an extension.
        return dot > 0 ? path[..dot] : path;
    }

    /// <summary>Merges the maps of a finished background download; those it has seen are passed over.</summary>
    public void PatchStreammingPkgDatasRunTime() => InitStreammingPkgAbDatas();

    public void InitStreammingPkgAbDatas() =>
        MergeFolder(PathUtils.StreammingPackagePersistPath, "StreammingPkg", AssetLocationType.InStreamPkg);

    public void InitUpdateAbDatas() => MergeFolder(PathUtils.AssetBundlePersistPath, "AssetBundles", AssetLocationType.InHotfix);

    /// <summary>Merges one map: the higher version of an asset, scene or bundle wins, the earlier of equal ones.</summary>
    /// <returns>True when it replaced the record of a shader bundle.</returns>
    public bool AddAbDesToDic(ABDesc? assetBundleDesc, AssetLocationType locationType, bool forceUpdateAtlas)
    {
        if (assetBundleDesc == null)
        {
            return false;
        }
        // Atlases are marked for downloaded maps, and for package maps only when forced, as the
        // patch maps are.
        var marksAtlases = forceUpdateAtlas || locationType != AssetLocationType.InPackage;
        foreach (var file in assetBundleDesc.m_files)
        {
            // The marker must stand after the first character; at index 0 it does not count.
            if (marksAtlases && file.m_gbName.IndexOf(PathUtils.AltasUpdatePre, StringComparison.OrdinalIgnoreCase) > 0)
            {
                m_needUpdateAtlasRefNameLs.Add(file.m_gbBundleName ?? file.m_gbName);
            }
            // With version 5 known, another 5 changes nothing and a 6 takes over.
            if (!m_PathToAssetBundle.TryGetValue(file.m_gbName, out var known) || file.m_ressVersion > known.m_ressVersion)
            {
                m_PathToAssetBundle[file.m_gbName] = file;
            }
            m_fileSet.Add(file.m_gbName);
        }
        foreach (var scene in assetBundleDesc.m_scenes)
        {
            // "a/b/city.unity" gives "city.unity" and then "city". Without a slash, LastIndexOf
            // returns -1 and the name starts at 0, so it is kept whole.
            var name = scene.m_sceneName[(scene.m_sceneName.LastIndexOf('/') + 1)..];
            name = name.LastIndexOf('.') is > 0 and var dot ? name[..dot] : name;
            if (!m_PathToSceneBundle.TryGetValue(name, out var known) || scene.m_ressVersion > known.m_ressVersion)
            {
                m_PathToSceneBundle[name] = scene;
            }
        }
        var newShaders = false;
        foreach (var bundle in assetBundleDesc.m_abDepends)
        {
            // Set before the checks below, because IsABExists builds the path from it.
            bundle.m_locationType = (int)locationType;
            if (!m_abDependeciesDic.TryGetValue(bundle.m_abName, out var known))
            {
                m_abDependeciesDic.Add(bundle.m_abName, bundle);
            }
            else if (bundle.m_ressVersion > known.m_ressVersion && (locationType == AssetLocationType.InPackage || IsABExists(bundle)))
            {
                // A downloaded bundle gets here only when its file is on disk. A map that arrives
                // ahead of its bundle thus leaves the older, usable record in place.
                m_abDependeciesDic[bundle.m_abName] = bundle;
                // Only a replacement counts; a first record has no older version that could be
                // open.
                newShaders |= IsShaderBundle(bundle.m_abName);
            }
        }
        return newShaders;
    }

    public string _GetAssetBundlePath(string assetBundleName, ABDependencies? abd)
    {
        if (abd == null || abd.m_locationType == (int)AssetLocationType.InPackage)
        {
            return PathUtils.AssetBundlePath + assetBundleName + ".tarvoab";
        }
        var folder = abd.m_locationType == (int)AssetLocationType.InHotfix
            ? PathUtils.AssetBundlePersistPath : PathUtils.StreammingPackagePersistPath;
        // Version 7 of a downloaded shader bundle lies in "7_" plus its name, so two versions can
        // exist side by side. Other bundles keep one name across versions.
        return IsShaderBundle(abd.m_abName) ? $"{folder}{abd.m_ressVersion}_{assetBundleName}" : folder + assetBundleName;
    }

    public bool IsABExists(ABDependencies abd) => File.Exists(_GetAssetBundlePath(abd.m_abName, abd));

    /// <summary>Opens every bundle that holds no scenes, for the whole run. Opening one reads its index only.</summary>
    public void LoadBundleOnInit()
    {
        foreach (var name in m_abDependeciesDic.Keys)
        {
            if (!name.Contains(nameof(EnumAB.scene_ab)))
            {
                // This reference is not given back here, so balanced loads and unloads elsewhere
                // don't bring the count to zero. Scene bundles are opened when their scene is
                // asked for.
                _LoadAssetBundle(name);
            }
        }
    }

    private static bool IsShaderBundle(string name) => name.Contains(nameof(EnumAB.shaders_ab));

    private static void ReadNames(string file, HashSet<string> into)
    {
        // A missing list leaves the set as it is.
        if (m_readFileCallback?.Invoke(Folders.Package + file) is not { } bytes)
        {
            return;
        }
        try
        {
            using var json = JsonDocument.Parse(bytes);
            if (json.RootElement.ValueKind == JsonValueKind.Array)
            {
                foreach (var name in json.RootElement.EnumerateArray())
                {
                    // Lower case, because ContaintsResources and PackageContainsResource lower the
                    // name they look for.
                    into.Add(name.ToString().ToLowerInvariant());
                }
            }
        }
        catch (JsonException fault)
        {
            // Parsing fails before any name is added, and Init goes on without the list.
            Log.Error($"{file} can't be read: {fault.Message}");
        }
    }

    private void MergePackageMap(string name, bool forceUpdateAtlas)
    {
        var path = PathUtils.AssetBundlePath + name;
        // The path is noted last, so a map passed over for want of the callback can still be
        // merged by a later Init.
        if (m_UseAssetBundle && m_readFileCallback != null && m_abInfoMapSet.Add(path))
        {
            AddAbDesToDic(ReadMap(path), AssetLocationType.InPackage, forceUpdateAtlas);
        }
    }

    /// <summary>
    /// Merges the maps in a download folder that are not yet noted, and reopens the shaders if one
    /// of them replaced a shader bundle's record.
    /// </summary>
    private void MergeFolder(string folder, string keyFrom, AssetLocationType location)
    {
        if (!Directory.Exists(folder) || m_readFileCallback == null)
        {
            return;
        }
        var newShaders = false;
        foreach (var file in Files.List(folder, "*.abMap"))
        {
            var path = folder + file;
            // Cuts off what precedes the folder's name: "/data/StreammingPkg/a.abMap" is noted as
            // "StreammingPkg/a.abMap". Where the name does not occur, Max turns -1 into 0 and the
            // whole path is the key.
            var key = path[Math.Max(path.IndexOf(keyFrom, StringComparison.Ordinal), 0)..];
            if (m_abInfoMapSet.Add(key) && ReadMap(path) is { } map)
            {
                Log.Warning($"Patch abMap:{key}, isStreamming:{(location == AssetLocationType.InStreamPkg ? "true" : "false")}");
                newShaders |= AddAbDesToDic(map, location, false);
            }
        }
        // Done once after all maps, so the shaders are opened from the final record and not once
        // for each map.
        if (newShaders)
        {
            ReopenShaders();
        }
    }

    /// <summary>
    /// Callers check m_readFileCallback first.
    /// </summary>
    private static ABDesc? ReadMap(string path) =>
        m_readFileCallback!(path) is { Length: > 0 } bytes ? GameCoreUtils.StrToResCABDataStructLs(Encoding.UTF8.GetString(bytes)) : null;

    private void ReopenShaders()
    {
        const string Shaders = nameof(EnumAB.shaders_ab);
        m_AssetBundlePool.UnLoadAllObject(Shaders);
        if (m_MapAssetBundle.TryGetValue(Shaders, out var open))
        {
            // The holder stays the same object with its reference count, and only its content is
            // exchanged, so those who hold it see the new bundle. The open callback looks the
            // record up again and so finds the new file. If the bundle isn't open, the next
            // opening does the same.
            _UnloadAssetBundleCallback(open.m_Bundle);
            open.m_Bundle = _LoadAssetBundleCallback(Shaders, null);
        }
    }
}
