/*
 * Builds the props of a map and drives them through the scene's life. PreEnter clears the last
 * scene, makes new roots and sorts the props by point type; Enter or QuickEnter then starts
 * loading their models, Update runs those that want it, and Leave unloads them. The roots must
 * exist before Enter, because each model is hung under propsParentRoot as it arrives.
 */
namespace Client;

/// <summary>The props of the scene, and whom the tables place there (ScenePropComponent.Townspeople.cs).</summary>
public sealed partial class ScenePropComponent : ISceneComponent
{
    /// <summary>
    /// Keyed by the raw m_pointType of the map item; a list is made with its first prop, so a
    /// stored list is never empty.
    /// </summary>
    private readonly Dictionary<int, List<SceneProp>> m_props = [];

    public bool isUpdate => true;

    public Node? propsRoot { get; private set; }

    /// <summary>What the models of all props hang under.</summary>
    public Node? propsParentRoot { get; private set; }

    public void Init() => EventSys.Instance.AddHandler(Event.EnterSinglePlot, HideAllNPC);

    public void PreEnter()
    {
        Clear();
        propsRoot = new("PropRoot") { Tag = "AutoAdd" };
        propsParentRoot = new("PropParentRoot", propsRoot);
        propsRoot.Add<ClickRoot>().CreateUI();
        // A scene without a map file simply gets no props; the tables may still people it.
        foreach (var item in LoadingState.m_reqmap?.m_mapItemList ?? [])
        {
            if (ScenePropFactory.GetSceneProp(item) is not { } prop)
            {
                continue;
            }
            if (!m_props.TryGetValue(item.m_pointType, out var props))
            {
                m_props.Add(item.m_pointType, props = []);
            }
            props.Add(prop);
        }
        // Table people and gathering spots are placed here unless the game is in GameState, where
        // a level brings its own as it advances.
        if (GameStateMgr.Instance.GetCurStateType() != EGameStateType.GameState)
        {
            CreateCountrySceneNPC(MapMgr.Instance.CurrentMapID, 0, 0);
            CreateCountrySceneCollection(MapMgr.Instance.CurrentMapID, 0, 0);
        }
    }

    public void QuickEnter() => Enter();

    public void Enter()
    {
        foreach (var props in m_props.Values)
        {
            props.ForEach(prop => prop.Init());
        }
    }

    public void Update()
    {
        foreach (var props in m_props.Values)
        {
            for (var i = 0; i < props.Count; i++)
            {
                if (props[i].isUpdate)
                {
                    props[i].Update();
                }
            }
        }
    }

    public void Leave() => Clear();

    /// <summary>The props of a kind of item in the order of the map file; null when there are none.</summary>
    public List<SceneProp>? GetPropList(int pointType) => m_props.GetValueOrDefault(pointType);

    private void Clear()
    {
        foreach (var props in m_props.Values)
        {
            // Unloading also cancels requests still under way: a model that arrives later finds
            // its prop no longer loading and is destroyed. It comes before the roots go, so that
            // each instance is released through its own Destroy.
            props.ForEach(prop => prop.UnLoadRes());
        }
        m_props.Clear();
        m_tabls.Clear();
        m_sceneCollectionTabls.Clear();
        propsRoot?.Destroy();
        (propsRoot, propsParentRoot) = (null, null);
    }
}
