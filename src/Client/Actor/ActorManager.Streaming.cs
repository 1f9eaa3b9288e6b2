namespace Client;

/// <summary>Models come and go with the hero's distance, at most one new load a frame.</summary>
public partial class ActorManager
{
    /// <summary>Maps that players share have it on; elsewhere every actor gets its model at once and keeps it.</summary>
    public bool m_EnableStreamLoading;

    private readonly ActorManagePolicy[] m_Policies = [new(), new()];
    private readonly float[] m_ActorUpdateTime = new float[2];

    // Where the walk over all actors goes on in the next frame.
    private int m_LastTraversEnumIndex;
    private int m_LastCurTypeActorIndex = -1;

    public void SetPolicy(int type, float sightR, float instR, float prepareR) => m_Policies.ElementAtOrDefault(type)?.Set(sightR, instR, prepareR);

    public void GetPolicy(int type, out float sightR, out float instR, out float prepareR) =>
        (sightR, instR, prepareR) = (m_Policies[type].m_SightRadius, m_Policies[type].m_InstantiateRadius, m_Policies[type].m_AssetPrepareRadius);

    /// <summary>How often an actor of a type is looked at, in seconds.</summary>
    public void SetActorUpdateTime(int type, float fUpdateTime)
    {
        if (type is PlayerType or NPCType)
        {
            m_ActorUpdateTime[type] = fUpdateTime;
        }
    }

    /// <summary>Takes the model away and lets the actor live.</summary>
    public void DestroyOnlyModel(BaseSceneActor actor)
    {
        if (actor.mIsInSight)
        {
            actor.NotifyOutSight();
        }
        actor.NotifyUnInst();
        actor.m_LoadingPrefabID = 0;
        actor.m_LoadedPrefabID = 0;
        ReturnModel(actor);
    }

    private void RefreshScene()
    {
        if (GetHeroActor() == null)
        {
            return;
        }
        var heroPos = GetHeroPos();
        while (m_LastTraversEnumIndex < m_ActorTypes.Length)
        {
            var type = m_ActorTypes[m_LastTraversEnumIndex];
            var actors = m_TypedActors[type];
            while (++m_LastCurTypeActorIndex < actors.Count)
            {
                if (IsDue(actors[m_LastCurTypeActorIndex], type) && RefreshModel(actors[m_LastCurTypeActorIndex], m_Policies[type], heroPos))
                {
                    return;
                }
            }
            m_LastCurTypeActorIndex = -1;
            m_LastTraversEnumIndex++;
        }
        m_LastTraversEnumIndex = 0;
    }

    private bool IsDue(BaseSceneActor actor, int type)
    {
        if (actor.m_IsHero || !actor.m_NeedRefreshScene)
        {
            return false;
        }
        actor.m_LastRefreshSceneTime += Clock.Delta;
        if (actor.m_LastRefreshSceneTime <= m_ActorUpdateTime[type])
        {
            return false;
        }
        actor.m_LastRefreshSceneTime %= m_ActorUpdateTime[type];
        return true;
    }

    /// <summary>Loads, makes, shows, hides or takes away a model; true when that started a load.</summary>
    private bool RefreshModel(BaseSceneActor actor, ActorManagePolicy policy, Vector3 heroPos)
    {
        actor.RefreshDistSign(heroPos);
        // Out of sight nobody thinks, so whoever belongs to the hero would never come after him when he has jumped far.
        var distanceSq = actor is SceneActor { attributeComponent.parent.m_IsHero: true } ? 0 : actor.m_DistHeroSq;
        var hasModel = actor.gameObject != null;
        if (distanceSq >= policy.m_AssetPrepareRadiusSQ)
        {
            if (hasModel && !actor.m_IsHide)
            {
                DestroyOnlyModel(actor);
            }
            return false;
        }
        var isChanged = actor.m_CurrentPrefabID != actor.m_LoadingPrefabID;
        var isWanted = isChanged || (!hasModel && actor.ModelRequest == null);
        if (distanceSq >= policy.m_InstantiateRadiusSQ)
        {
            return isChanged && !actor.m_IsHide && actor.GetCurrentSceneActorPrefabInfoInQualtiySet() is { m_ResourcePath.Length: > 0 } coming
                && ActorInstancePool.PrefetchResource(coming.m_ResourcePath, false, null);
        }
        if (actor.m_IsHide && hasModel)
        {
            DestroyOnlyModel(actor);
        }
        var isRequested = isWanted && !actor.m_IsHide && actor.GetCurrentSceneActorPrefabInfoInQualtiySet() is { m_ResourcePath.Length: > 0 } wanted
            && RequestStreamedModel(actor, wanted.m_ResourcePath, isChanged);
        RefreshUpdateSight(actor, distanceSq < policy.m_SightRadiusSQ);
        return isRequested;
    }

    private bool RequestStreamedModel(BaseSceneActor actor, string path, bool isChanged)
    {
        actor.NotifyBeforeChangePrefab();
        RequestModel(actor, path, new()
        {
            m_Actor = actor,
            m_IsChangePrefab = isChanged,
            m_prefabInfo = actor.GetCurrentSceneActorPrefabInfo(),
            m_createInstanceCallBack = actor.m_createInstanceCallBack,
            m_createInstanceEndCallBack = actor.m_createInstanceEndCallBack,
        });
        return true;
    }

    private static void RefreshUpdateSight(BaseSceneActor actor, bool isNear)
    {
        if (actor.gameObject is not { } model || actor.m_IsHide)
        {
            return;
        }
        if (isNear && !actor.mIsInSight)
        {
            actor.NotifyInSight();
        }
        else if (!isNear && actor.mIsInSight)
        {
            actor.NotifyOutSight();
        }
        model.OwnActive = actor.mIsInSight;
    }
}
