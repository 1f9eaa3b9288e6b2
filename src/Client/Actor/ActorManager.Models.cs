namespace Client;

/// <summary>The way of a model from the pool to its actor.</summary>
public partial class ActorManager
{
    /// <summary>Asks for the actor's current model. It takes the place of any that was asked for before.</summary>
    protected void RequestModel(
        BaseSceneActor actor, string path, ActorInstanceCallbackParam request, bool isSync = false,
        CoroutineJobQueue.JobPriority priority = CoroutineJobQueue.JobPriority.Normal)
    {
        actor.m_LoadingPrefabID = actor.m_CurrentPrefabID;
        actor.ModelRequest = request;
        ActorInstancePool.CreateInstance(
            OrStandIn(path), _CreateActorInstanceCallback, _CreateActorInstanceCallback, request, isSync, _CreateInstanceFailCallBack, priority);
    }

    /// <summary>Whoever has no model of his own still shows.</summary>
    private static string OrStandIn(string path)
    {
        if (ResourceManager.Instance.ContaintsResources(path))
        {
            return path;
        }
        Log.WarnOnce($"There is no model \"{path}\"; a plain figure stands in for it.");
        return "Assets/Dornik/Resources/Prefab/monster/standin.prefab";
    }

    private void _CreateActorInstanceCallback(InstanceObject? made, string? error, string resourcePath, object? param)
    {
        var request = (ActorInstanceCallbackParam)param!;
        var actor = request.m_Actor;
        if (made is not ActorInstance { m_GameObject: { } model } instance)
        {
            Log.Error($"Failed to create the actor instance.:{resourcePath}");
            if (actor.ModelRequest == request)
            {
                actor.ModelRequest = null;
            }
            return;
        }
        // The actor may have died, or want another model by now.
        if (actor.ModelRequest != request)
        {
            ActorInstancePool.DestroyInstance(instance);
            return;
        }
        actor.ModelRequest = null;
        if (actor.m_ActorInstance != null)
        {
            actor.NotifyUnInst();
            ReturnModel(actor);
        }
        var type = actor.GetSceneActorType();
        actor.m_ActorInstance = instance;
        actor.m_LoadedPrefabID = actor.m_LoadingPrefabID;
        model.Name = $"{actor.name}_{actor.m_SerialID}";
        m_Builders[type].Build(actor);
        request.m_createInstanceCallBack?.Invoke(actor);
        model.SetParent(m_ActorRoot[type], keepWorld: false);
        actor.NotifyInst();
        if (!m_EnableStreamLoading || !actor.m_NeedRefreshScene)
        {
            actor.NotifyInSight();
        }
        if (request.m_IsChangePrefab)
        {
            actor.NotifyAfterChangePrefab();
        }
        request.m_createInstanceEndCallBack?.Invoke(actor);
    }

    /// <summary>Tries the plain model when the variant for the quality can't be had.</summary>
    private void _CreateInstanceFailCallBack(string? error, string resourcePath, object? param)
    {
        if (((ActorInstanceCallbackParam)param!).m_prefabInfo is { m_ResourcePath: var plain } && plain != resourcePath)
        {
            ActorInstancePool.CreateInstance(plain, _CreateActorInstanceCallback, _CreateActorInstanceCallback, param, false, null);
        }
        else
        {
            _CreateActorInstanceCallback(null, error, resourcePath, param);
        }
    }

    private void ReturnModel(BaseSceneActor actor)
    {
        if (actor.m_ActorInstance is { } instance)
        {
            actor.m_ActorInstance = null;
            ActorInstancePool.DestroyInstance(instance);
        }
    }

    /// <summary>One request for a model on its way.</summary>
    public sealed class ActorInstanceCallbackParam
    {
        public required BaseSceneActor m_Actor;

        /// <summary>Another model than the one before.</summary>
        public bool m_IsChangePrefab;

        /// <summary>The model at plain quality.</summary>
        public SceneActorPrefabInfo? m_prefabInfo;

        /// <summary>Called once the model is built, and when all is done.</summary>
        public Action<BaseSceneActor>? m_createInstanceCallBack, m_createInstanceEndCallBack;
    }
}
