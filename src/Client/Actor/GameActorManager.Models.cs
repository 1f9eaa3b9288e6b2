namespace Client;

/// <summary>Which models actors wear, and how they change.</summary>
public partial class GameActorManager
{
    private const string MonsterAnimations = ResourcePathConst.MONSTER_ANIMCONR_PATH;
    private const int OwnedWildBoss = 3;

    /// <summary>A player's model, or a beginner's clothes while the full game is still being downloaded.</summary>
    public string GetFinalPlayerModelPath(string originPath, Sex sex)
    {
        if (IsThere(originPath) || originPath.EndsWith("Hero/NameObject.prefab", StringComparison.Ordinal))
        {
            return originPath;
        }
        switch (sex)
        {
            case Sex.Female: return $"{HeroModels}female_xinshoutaozhuang01.prefab";
            case Sex.Male: return $"{HeroModels}male_xinshoutaozhuang.prefab";
            default:
                Log.Error("invalid sex!");
                return "";
        }
    }

    public string GetFinalMonsterModelPath(string originPath) => IsThere(originPath) ? originPath : $"{HeroModels}NameObject.prefab";

    public static string GetMountModelPath(string originPath)
    {
        if (!IsThere(originPath))
        {
            Log.Error($"not exist in SmallPkg:{originPath}");
        }
        return originPath;
    }

    /// <summary>Dresses a player in other meshes; his model stays. One that is still to come will be the new one.</summary>
    public void ChangePlayerModel(SceneActor? actor, uint prefabId)
    {
        if (actor?.GetSceneActorPrefabInfo(prefabId, null, false) is not { } model)
        {
            return;
        }
        if (actor.gameObject == null)
        {
            actor.m_CurrentPrefabID = prefabId;
            if (actor.ModelRequest != null)
            {
                ChangeActorPrefabModel(actor);
            }
            return;
        }
        var path = GetFinalPlayerModelPath(model.m_ResourcePath, actor.attributeComponent.sex);
        path = QualitySys.Instance.ModifyResourcePathByQualitySet(
            QualityType.PlayerQuality, path, !actor.m_IsHero || QualitySys.Instance.CheckSelfHighQualtiy(), true);
        // Wanted from now on: else the next look at the scene would load the old clothes anew, in place of these.
        actor.m_CurrentPrefabID = actor.m_LoadingPrefabID = prefabId;
        var serialId = actor.m_SerialID;
        ActorInstancePool.CreateInstance(path, (clothes, _, _, _, _) =>
        {
            if (clothes?.m_GameObject is not { } meshes)
            {
                Log.Error($"Failed to create the actor instance.:{path}");
                return;
            }
            if (actor.m_SerialID == serialId && actor.m_LoadingPrefabID == prefabId && actor.m_ActorInstance is { } own)
            {
                actor.viewComponent.ChangePlayerMeshRender(meshes);
                own.m_ResourcePrefabPath = path;
                actor.m_LoadedPrefabID = prefabId;
            }
            ActorInstancePool.DestroyInstance((ActorInstance)clothes);
        }, null, false);
    }

    /// <summary>Loads the model anew: the full one, or the name alone.</summary>
    public void ChangeActorPrefabModel(SceneActor actor)
    {
        if (actor.GetCurrentSceneActorPrefabInfo() is { } model)
        {
            RequestModel(
                actor,
                QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, model.m_ResourcePath, true, true),
                new()
                {
                    m_Actor = actor,
                    m_IsChangePrefab = true,
                    m_prefabInfo = model,
                    m_createInstanceCallBack = ChangeActorPrefabModelCreateCallBack,
                    m_createInstanceEndCallBack = CreatePlayerInstanceEndCB,
                });
        }
    }

    /// <summary>An effect for an actor, in the variant that may play; null when none may.</summary>
    public InstanceObject? CreateInstanceSyncInQualtiySet(
        SceneActor actor, QualityType qualityType, string resPath, InitializeInstanceCallback? initCall, ReuseInstanceCallback? reuseCall, object? param) =>
        CreateInstanceInQualtiySet(actor, qualityType, resPath, initCall, reuseCall, param, true);

    public InstanceObject? CreateInstanceAsyncInQualtiySet(
        SceneActor actor, QualityType qualityType, string resPath, InitializeInstanceCallback? initCall, ReuseInstanceCallback? reuseCall, object? param) =>
        CreateInstanceInQualtiySet(actor, qualityType, resPath, initCall, reuseCall, param, false);

    /// <summary>It is installed, or has been fetched.</summary>
    internal static bool IsThere(string path) =>
        StreammingPackageSys.IsStreammingPackageReady() || ResourceManager.Instance.PackageContainsResource(path);

    /// <summary>Whoever is only a name carries nothing and rides nothing.</summary>
    private static void ChangeActorPrefabModelCreateCallBack(BaseSceneActor changed)
    {
        var actor = (SceneActor)changed;
        var weapons = actor.GetActorComponent<ActorWeaponControllerComponent>();
        var mount = actor.GetActorComponent<ActorMountComponent>();
        if (actor.NameObjectStatus)
        {
            weapons?.UnInitialize();
            mount?.UnInitialize();
            mount?.ResgisterChangeMountEvent();
            return;
        }
        weapons?.Initialize();
        mount?.Initialize();
        if (weapons != null && mount is not { IsRide: true })
        {
            weapons.IsShowWeapon = !actor.IsShield;
        }
    }

    /// <summary>Gives a creature that has just got its model the animations that belong to it.</summary>
    private static void CreateMonsterInstanceEndCB(BaseSceneActor created)
    {
        var actor = (NPCActor)created;
        var data = actor.attributeComponent.creatureData as MonsterData;
        var described = actor.attributeComponent.sceneTableData;
        var isTownsman = actor.pointType == PointType.PT_Table_NPC && actor.attributeComponent.m_createMonsterData?.m_WildBossType != OwnedWildBoss;
        var name = isTownsman && described?.m_sceneNPC is { } npc ? npc.model + "_simple"
            : data is { m_modelPath.Length: > 0 } ? data.m_modelPath : described?.model ?? "";
        var path = AnimationsOf(name) ?? AnimationsOf(described?.m_sceneNPC is { } row ? CutLast(row.model) + "_simple" : CutLast(data?.m_modelPath ?? ""));
        if (path == null)
        {
            actor.m_animatorReady = true;
            return;
        }
        var serialId = actor.m_SerialID;
        ResourceManager.Instance.LoadResourceAsync(path, typeof(Node), (animations, _, _, _) =>
        {
            if (actor.m_SerialID == serialId && actor.gameObject != null)
            {
                actor.m_animatorReady = true;
                actor.viewComponent.m_AnimationContext.SetAnimator((animations as Node)?.Get<Animator>()?.Controller, continueCurAnimate: true);
            }
        });
    }

    private static string? AnimationsOf(string name) =>
        name.Length > 0 && ResourceManager.Instance.ContaintsResources($"{MonsterAnimations}{name}.prefab") ? $"{MonsterAnimations}{name}.prefab" : null;

    /// <summary>Kinds of one model share their animations: "bear_white" has those of "bear".</summary>
    private static string CutLast(string name) => name.LastIndexOf('_') is >= 0 and var end ? name[..end] : name;

    private InstanceObject? CreateInstanceInQualtiySet(
        SceneActor actor, QualityType qualityType, string resPath, InitializeInstanceCallback? initCall, ReuseInstanceCallback? reuseCall, object? param,
        bool isSync)
    {
        var path = SceneActorShowCtrlSys.Instance.CheckEnableAttackSkillEffect(actor, resPath);
        if (path.Length == 0 || !ResourceManager.Instance.ContaintsResources(path))
        {
            if (qualityType == QualityType.ParticleQuality)
            {
                return null;
            }
            path = resPath;
        }
        return OtherInstancePool.CreateInstance(path, initCall, reuseCall, param, isSync, null);
    }
}
