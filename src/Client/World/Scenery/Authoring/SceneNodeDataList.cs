/*
 * Holds the view distances of the groups under its node for three qualities, and moves them
 * between the scene, the stored file and the camera. Init makes a group for each child name and
 * lets InitByData fill in what the file holds. NoticeChange turns the distances of m_curQuality
 * into cull groups, and SaveToAssets writes m_datas to the file.
 */
namespace Client;

/// <summary>For authors, on "MainScene": the distances of its groups. It tries them on the main camera, and writes the file that the game reads.</summary>
public sealed class SceneNodeDataList : Component
{
    public const float Zero = 0.000001f;

    public List<SceneNodeData> m_datas = [];
    public string m_sceneName = "";
    public LODQuality m_curQuality;
    public float[] m_cullingDistance = new float[CullGroups.Count];

    public static string FileOf(string scene) => $"Table/SceneData/{scene}.lodData";

    public static ResSceneLoadConfig? Read(string scene) => TableLoader.Instance.Load(FileOf(scene), false, typeof(ResSceneLoadConfig)) as ResSceneLoadConfig;

    /// <param name="layer">A cull group.</param>
    public static void SetLayer(Node trans, int layer, bool isChildren)
    {
        trans.Get<Renderer>()?.CullGroup = layer;
        if (isChildren)
        {
            CullGroups.Set(trans, layer);
        }
    }

    public void Init()
    {
        m_sceneName = Scenes.Active.Name;
        // The filter runs child by child while groups are added, so two children of one name share
        // a group.
        foreach (var child in Node.Children.Where(child => Find(child.Name) == null))
        {
            m_datas.Add(new() { m_nodename = child.Name });
        }
        // Has to follow the loop, since InitByData changes known groups and skips other names in
        // the file.
        InitByData(Read(m_sceneName));
    }

    public void InitByData(ResSceneLoadConfig? data)
    {
        foreach (var config in data?.configs ?? [])
        {
            if (Find(config.nodeName) is { } group)
            {
                (group.m_hDistance, group.m_mDistance, group.m_lDistance) = ((int)config.hdistance, (int)config.mdistance, (int)config.ldistance);
            }
        }
    }

    /// <summary>Shows the scene as it would be culled at <see cref="m_curQuality"/>.</summary>
    public void NoticeChange()
    {
        Dictionary<int, int> taken = [];
        // Distances of an earlier quality would otherwise stay in slots that are not taken this
        // time.
        Array.Clear(m_cullingDistance);
        foreach (var child in Node.Children)
        {
            // A child without a group keeps the cull group it has.
            if (Find(child.Name) is { } group)
            {
                SetLayer(child, CullGroups.Take(taken, group.GetDistance(m_curQuality), m_cullingDistance), true);
            }
        }
        if (Camera.Main is { } camera)
        {
            CullGroups.Apply(camera, m_cullingDistance, taken.Count);
        }
    }

    /// <exception cref="IOException">The file can't be written.</exception>
    public void SaveToAssets()
    {
        // The name comes from the active scene, not from m_sceneName, and also decides the path.
        ResSceneLoadConfig file = new() { sceneName = Scenes.Active.Name };
        file.configs.AddRange(m_datas.Select(group =>
            new ResLodLoadConfig { nodeName = group.m_nodename, hdistance = group.m_hDistance, mdistance = group.m_mDistance, ldistance = group.m_lDistance }));
        if (Path.Combine(Folders.Package, FileOf(file.sceneName)) is var path && !Files.Write(path, Wire.Encode(file)))
        {
            throw new IOException($"{path} can't be written");
        }
    }

    private SceneNodeData? Find(string name) => m_datas.Find(group => group.m_nodename == name);
}
