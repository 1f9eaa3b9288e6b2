/*
 * Turns table rows into scene actors and keeps them for lookup by id. Create and the two
 * collection methods pack a row with Describe, hand it to GameActorManager.CreateMonster, and
 * store the actor if one comes back. People are found by NPC id and gathering spots by
 * SceneCollectionID, while a third table holds what callers add under a long key. PreEnter fills a
 * town from here; CreateSceneNPC and CreateCollection add single actors afterwards.
 */
namespace Client;

/// <summary>The people of a town and what can be gathered there: the tables say who and where.</summary>
public sealed partial class ScenePropComponent
{
    private const int OpenedByTask = 2;
    private const int NeverCreated = 2;

    private readonly Dictionary<int, KeptActor<SceneActor>> m_tabls = [];
    private readonly Dictionary<SceneCollectionID, KeptActor<SceneActor>> m_sceneCollectionTabls = [];
    private readonly Dictionary<long, SceneActor> m_dynamic_sceneCollectionTabls = [];

    /// <summary>Creates the people of a map. Those whom tasks bring are made known, whatever their map.</summary>
    public void CreateCountrySceneNPC(int sceneID, int countryId, int publicArea)
    {
        foreach (var npc in TableLoader.Instance.All<ResNPC>())
        {
            // Stands before the map test on purpose: a row for another map is still registered, so
            // its task can bring the person later.
            if (npc.openType == OpenedByTask)
            {
                RegisterTaskNpc(npc);
            }
            if (npc.sceneID == sceneID && TaskNPCSys.Instance.CanNpcShow(npc))
            {
                // The guild's mount NPC has no fixed look: his mount is asked for at creation and
                // travels in the table data.
                var mount = npc.ID == GuildSys.Instance.MountNPCId ? GuildLordMap.Instance.GetGuildLoardMount() : null;
                // A row with isSafeAreaCollider 1 is created without async loading. Both hit point
                // values are 1 here, whereas CreateSceneNPC passes fresh MonsterData unchanged.
                Create(npc, npc.isSafeAreaCollider != 1, new() { m_maxHP = 1, m_currentHP = 1 }, mount);
            }
        }
    }

    /// <summary>A task makes someone appear.</summary>
    public void CreateSceneNPC(ResNPC npc)
    {
        if (TaskNPCSys.Instance.CanNpcShow(npc))
        {
            Create(npc, true, new());
        }
    }

    public void CreateCountrySceneCollection(int sceneId, int countryId, int publicArea)
    {
        if (MapMgr.Instance.isOnlineleFuben())
        {
            return;
        }
        foreach (var item in TableLoader.Instance.All<ResSceneCollection>())
        {
            // The key alone blocks a second creation here, while Create asks whether an actor is
            // still found under the id.
            if (item.collectionType == NeverCreated || item.sceneID != sceneId || m_sceneCollectionTabls.ContainsKey(item.ID))
            {
                continue;
            }
            // The -1 stands where an NPC row gives its monsterID, since a collection row supplies
            // none.
            var param = Describe(new(item), PointType.PT_Table_Building, -1, new());
            param.m_isCollection = true;
            if (GameActorManager.ThisInstance.CreateMonster(param) is { } actor)
            {
                AddSceneCollection(item.ID, actor);
            }
        }
    }

    /// <summary>Something to gather, where a level's map file has it.</summary>
    public void CreateCollection(ResSceneCollection row, tools.MapData.ReqMapItem item)
    {
        // The row supplies name, scale and box, but position and rotation are then overwritten
        // with those of the map item.
        var param = Describe(new(row), PointType.PT_Table_Building, -1, new());
        (param.m_Position, param.m_Rotation, param.m_isCollection) = (item.m_position.GetVector3(), item.m_rotation.GetVector3(), true);
        if (GameActorManager.ThisInstance.CreateMonster(param) is { } actor)
        {
            AddSceneCollection(row.ID, actor);
        }
    }

    /// <summary>The actor of an NPC; null when he is not here.</summary>
    public SceneActor? GetSceneTableData(int id) => m_tabls.GetValueOrDefault(id).Actor;

    /// <summary>
    /// Setting by index replaces an earlier actor under the same id instead of throwing, so the
    /// latest one is what lookups find.
    /// </summary>
    public void AddSceneTableData(int npcID, SceneActor actor) => m_tabls[npcID] = new(actor);

    public void RemoveSceneTableData(int id) => m_tabls.Remove(id);

    public SceneActor? GetCollectionActor(SceneCollectionID id) => m_sceneCollectionTabls.GetValueOrDefault(id).Actor;

    public void AddSceneCollection(SceneCollectionID id, SceneActor actor) => m_sceneCollectionTabls[id] = new(actor);

    public SceneActor? GetDynamicCollectionActor(long seq) => m_dynamic_sceneCollectionTabls.GetValueOrDefault(seq);

    public void AddDynamicSceneCollection(long seq, SceneActor actor) => m_dynamic_sceneCollectionTabls[seq] = actor;

    /// <summary>People stay where they are while a story is told.</summary>
    public void HideAllNPC() { }

    public void ShowAllNPC() { }

    private static void RegisterTaskNpc(ResNPC npc)
    {
        // The list belongs to TaskNPCSys and is not emptied with this component, so without the
        // Exists test each town entered would add the same people again.
        var known = TaskNPCSys.Instance.m_openByTaskNpcs;
        if (!known.Exists(open => open.npc == npc))
        {
            // When openParam names no task in the table, guideType falls back to 1.
            known.Add(new(npc, npc.openParam, npc.closeParam, TableLoader.Instance.Find<tarvo_resource.Task>(npc.openParam)?.guideType ?? 1));
        }
    }

    /// <summary>
    /// Writes the row's name into the attributes passed in, so each call needs a MonsterData of its
    /// own. Async loading is the preset, which Create overrides afterwards.
    /// </summary>
    private static CreateMonsterParam Describe(SceneTableData data, PointType type, int monsterId, MonsterData attributes)
    {
        attributes.m_name = data.name;
        return new()
        {
            m_AsyncLoading = true,
            m_monsterData = attributes,
            m_Position = data.position,
            m_Scale = data.scale,
            m_Rotation = data.eulerAngle,
            m_boxSize = data.boxSize,
            m_PrefabID = NPCActor.DescribedModel,
            m_pointType = type,
            m_campType = CampType.WhiteCamp,
            m_SerialID = SceneSys.Instance.GetSerailID(monsterId),
            m_sceneData = data,
        };
    }

    private void Create(ResNPC npc, bool isAsync, MonsterData attributes, ResMount? mount = null)
    {
        // Makes creation repeatable: an NPC whose actor is still found is left alone. If
        // CreateMonster returned null nothing was stored, so a later call tries again.
        if (GetSceneTableData(npc.ID) != null)
        {
            return;
        }
        var param = Describe(new(npc) { m_sceneMount = mount }, PointType.PT_Table_NPC, npc.monsterID, attributes);
        param.m_AsyncLoading = isAsync;
        if (GameActorManager.ThisInstance.CreateMonster(param) is { } actor)
        {
            AddSceneTableData(npc.ID, actor);
        }
    }
}
