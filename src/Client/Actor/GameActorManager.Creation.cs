namespace Client;

/// <summary>How actors come into the scene.</summary>
public partial class GameActorManager
{
    /// <summary>Wild bosses and what leaves its body keep their model once it is there.</summary>
    private const int KeepsModel = 14;

    /// <summary>Creates each player of a list; other things in it are left to others.</summary>
    public void CreatePlayerList(IEnumerable<SceneObjectData> list)
    {
        foreach (var player in list.OfType<ScenePlayerData>())
        {
            OnCreatePlayer(player);
        }
    }

    /// <summary>Creates a player as the server describes him; the account's own role becomes the hero.</summary>
    public PlayerActor? OnCreatePlayer(ScenePlayerData data)
    {
        PlayerData attributes = new(data.m_name, data.m_level, false);
        attributes.SetSvrTotalAttribute(data.m_areaInfo);
        CreatePlayerParam param = new()
        {
            m_SerialID = data.m_ID,
            m_PrefabID = (uint)data.m_avatar,
            m_IsHero = data.m_ID == CAccMgr.Instance.RID,
            m_IsCreateModelAtFirst = data.m_IsCreateModelAtFirst,
            m_Position = data.m_pos,
            m_Scale = data.m_scale,
            m_Rotation = data.m_rotation,
            m_name = data.m_name,
            m_Zonename = data.m_ZoneName,
            m_pointType = data.m_pointType,
            m_playerData = attributes,
            m_sceneData = data,
            m_AddBuffList = data.m_AddBuffList,
            m_EffectBuffList = data.m_EffectBuffList,
        };
        if (!param.m_IsHero && SceneActorShowCtrlSys.Instance?.PlayNumCtrlModuleInstance is { } crowd)
        {
            if (TeamSys.Instance.CheckIsTeamMate(data.m_ID) && crowd.CheckShowPlayerListFull())
            {
                crowd.RemoveOneNonTeammate();
            }
            param.m_isNameObjectStatus = !crowd.CheckPlayerCanShow(data.m_ID, true);
        }
        return CreatePlayer(param);
    }

    /// <summary>Creates a player, or describes one anew who is there already. Null when the id belongs to another creature.</summary>
    public PlayerActor? CreatePlayer(CreatePlayerParam param)
    {
        param.m_PrefabID = PlayerActor.KnownLooks(param.m_PrefabID);
        if (GetActorByID(param.m_SerialID) is PlayerActor known)
        {
            known.InitData(param);
            return known;
        }
        if (FetchFromPool(PlayerType, param) is not PlayerActor actor)
        {
            return null;
        }
        actor.BeginLife();
        actor.m_animatorReady = true;
        actor.m_SerialID = param.m_SerialID;
        actor.m_NeedRefreshScene = true;
        actor.m_IsHero = param.m_IsHero;
        actor.m_IsPreview = false;
        actor.NameObjectStatus = param.m_isNameObjectStatus;
        if (param.m_IsHero)
        {
            m_Hero = actor;
        }
        if (!OnCreate(actor, param))
        {
            m_Hero = m_Hero == actor ? null : m_Hero;
            return null;
        }
        if ((param.m_IsHero || !m_EnableStreamLoading || param.m_IsCreateModelAtFirst)
            && actor.GetSceneActorPrefabInfo(param.m_PrefabID, null, false) is { } model)
        {
            TimeProfiler.Time("------CreatePlayer", () => RequestPlayerModel(actor, param, model));
        }
        actor.m_createInstanceEndCallBack = CreatePlayerInstanceEndCB;
        return actor;
    }

    /// <summary>Creates any other creature, or describes one anew that is there already. Null when the id belongs to a player.</summary>
    public NPCActor? CreateMonster(CreateMonsterParam param)
    {
        if (GetActorByID(param.m_SerialID) is NPCActor known)
        {
            known.InitData(param);
            return known;
        }
        if (FetchFromPool(NPCType, param) is not NPCActor actor)
        {
            return null;
        }
        actor.BeginLife();
        actor.m_animatorReady = false;
        actor.m_SerialID = param.m_SerialID;
        actor.m_NeedRefreshScene = param.m_sceneData is not { m_IsSafeAreaCollider: true } && param.m_monsterData is not MonsterData { m_type: KeepsModel };
        actor.m_createInstanceEndCallBack = CreateMonsterInstanceEndCB;
        if (!OnCreate(actor, param))
        {
            return null;
        }
        if ((!param.m_AsyncLoading || !m_EnableStreamLoading)
            && actor.GetSceneActorPrefabInfo(param.m_PrefabID, param.m_sceneData, false) is { m_ResourcePath.Length: > 0 } model)
        {
            SceneActorPrefabInfo plain = new() { m_ResourcePath = GetFinalMonsterModelPath(model.m_ResourcePath) };
            RequestModel(
                actor,
                QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, plain.m_ResourcePath, true, true),
                new() { m_Actor = actor, m_IsChangePrefab = true, m_prefabInfo = plain, m_createInstanceEndCallBack = CreateMonsterInstanceEndCB });
        }
        return actor;
    }

    private void RequestPlayerModel(PlayerActor actor, CreatePlayerParam param, SceneActorPrefabInfo model)
    {
        model.m_ResourcePath = GetFinalPlayerModelPath(model.m_ResourcePath, actor.attributeComponent.sex);
        var quality = param.m_IsHero ? QualitySys.Instance.GetSelfQualityLevel() : QualitySys.Instance.GetQualityLevelByType(QualityType.PlayerQuality);
        var path = QualitySys.Instance.ModifyPlayerResourcePathByQualitySet(quality, model.m_ResourcePath);
        Log.Info($"Player modifyResPath:{path}");
        RequestModel(
            actor,
            path,
            new() { m_Actor = actor, m_IsChangePrefab = true, m_prefabInfo = model, m_createInstanceEndCallBack = CreatePlayerInstanceEndCB },
            param.m_SyncLoading,
            param.m_IsHero ? CoroutineJobQueue.JobPriority.High : CoroutineJobQueue.JobPriority.Normal);
    }

    /// <summary>The hero is lit and drawn on a layer of his own.</summary>
    private static void CreatePlayerInstanceEndCB(BaseSceneActor actor)
    {
        if (actor.gameObject is { } model)
        {
            model.FindDeep("MeshRenderer")?.SetLayer(actor.m_IsHero ? LayerConstants.SafeArea : model.Layer, true);
            SceneActorShowCtrlSys.Instance.CheckEnableCarryFXEffect((SceneActor)actor, model);
        }
    }
}
