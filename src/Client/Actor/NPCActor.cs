namespace Client;

/// <summary>Every creature that is no player: townspeople, monsters, pets, things to gather, gates and safe areas.</summary>
public sealed class NPCActor : SceneActor
{
    /// <summary>Asks for the model that the description names instead of a monster's.</summary>
    public const uint DescribedModel = int.MaxValue;

    private const string Templates = "Assets/Dornik/Resources/Prefab/";

    // Streaming asks the same question again and again.
    private uint _m_lastID;
    private object? _m_lastparam;
    private bool _m_lastQualtiySet;
    private SceneActorPrefabInfo? _m_lastPrefab;

    /// <summary>The model of the last look-up.</summary>
    public uint m_lastID => _m_lastID;

    public override Type ControllerType => typeof(NPCActorController);

    public override Type StateMachineType => typeof(MonsterFightStateMachine);

    private bool IsCart => attributeComponent.creatureData is MonsterData { m_type: GameActorManager.EscortCar };

    public override int GetSceneActorType() => ActorManager.NPCType;

    public override void Init()
    {
        AddActorComponent(new ActorViewComponent());
        var machines = new ActorStateMachineComponent();
        AddActorComponent(machines);
        machines.AddStateMachine(new MonsterFightStateMachine());
        AddActorComponent(new ActorFightLogicComponent());
        AddActorComponent(new ActorAIComponent());
        AddActorComponent(new ActorAttackedComponent());
        AddActorComponent(new ActorAttributeComponent());
        AddActorComponent(new ActorCommandComponent());
        AddActorComponent(new ActorClickComponent());
        AddActorComponent(new ActorBubbleComponent());
        AddActorComponent(new ActorFollowerComponent());
        AddActorComponent(new ActorBuffComponent());
        base.Init();
    }

    public override void InitData(object param)
    {
        if (param is not CreateMonsterParam monster)
        {
            base.InitData(param);
            return;
        }
        m_IsHero = false;
        pointType = monster.m_pointType;
        m_CurrentPrefabID = monster.m_PrefabID;
        m_SerialID = monster.m_SerialID;
        name = monster.m_monsterData.m_name;
        m_IsAuthorizedActor = monster.m_IsAuthorizedActor;
        base.InitData(param);
        viewComponent.layer = LayerOf(monster);
    }

    public override SceneActorPrefabInfo GetSceneActorPrefabInfo(uint id, object? param, bool needCheckQualtiySet)
    {
        if (_m_lastPrefab == null || id != _m_lastID || param != _m_lastparam || needCheckQualtiySet != _m_lastQualtiySet)
        {
            var path = FindModel(id, param as SceneTableData ?? attributeComponent.sceneTableData);
            if (needCheckQualtiySet)
            {
                path = QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, path, true, true);
            }
            (_m_lastID, _m_lastparam, _m_lastQualtiySet) = (id, param, needCheckQualtiySet);
            _m_lastPrefab = new() { m_ResourcePath = path };
        }
        return _m_lastPrefab;
    }

    public override bool CanShowHpbar() =>
        pointType == PointType.PT_Pet ? MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_WeaponKingTangle : base.CanShowHpbar();

    public override void Update()
    {
        base.Update();
        if (IsCart)
        {
            // Its driver may become a mere name, or a figure again, at any time.
            GameActorManager.ThisInstance.SheildCarOfPlayer(this);
        }
    }

    public override void NotifyCreate()
    {
        base.NotifyCreate();
        m_ActorCommandComponent.AddActorCommand(new SyncMonsterMove());
        m_ActorCommandComponent.AddActorCommand(new SyncMonsterSkill());
        m_ActorCommandComponent.AddActorCommand(new SyncAttribute());
    }

    public override void NotifyInst()
    {
        base.NotifyInst();
        // What he carries is a part of his model: who doesn't see him doesn't see that.
        foreach (var hand in (ReadOnlySpan<string>)["weaponNodeRight", "weaponNodeLeft"])
        {
            gameObject!.FindDeep(hand)?.SetLayer(viewComponent.layer, true);
        }
        StateMachineComponent.SetActiveStateMachine(StateMachineType);
        if (attributeComponent.creatureData is MonsterData { m_ifPlayShowAni: true })
        {
            ActiveStateMachine?.SendEvent(AppearEvent.Default);
        }
        if (attributeComponent.sceneTableData is { m_sceneColliection: not null })
        {
            return;
        }
        EventSys.Instance.AddEventNow(Event.SceneTrigger_ActorInitDone, this);
        if (!IsCart && attributeComponent.m_createMonsterData?.m_OwnerInfo is { } owner
            && ActorManager.Instance.GetActorByID(owner.rid) is PlayerActor { NameObjectStatus: true })
        {
            SendActorComponentEvent(new ActorDisappearEvent(true));
        }
    }

    public override void NotifyUnInst()
    {
        base.NotifyUnInst();
        // Townspeople who walk about do so unseen too.
        if (attributeComponent.sceneTableData?.m_sceneNPC is not { moveType: >= 1 })
        {
            StateMachineComponent.SetActiveStateMachine(null);
        }
    }

    public override void NotifyDestory()
    {
        base.NotifyDestory();
        _m_lastPrefab = null;
        _m_lastparam = null;
    }

    private static string FindModel(uint id, SceneTableData? described)
    {
        if (id != DescribedModel)
        {
            return TableLoader.Instance.Find<ResMonster>((int)id) is { } monster ? PathOf(monster, monster.modelPath) : "";
        }
        return described == null ? ""
            : described.m_sceneMount is { } mount ? $"{Templates}mount/{mount.Model}.prefab"
            : PathOf(TableLoader.Instance.Find<ResMonster>(described.monsterId), described.model);
    }

    private static string PathOf(ResMonster? monster, string model) => model.Length == 0 ? "" : Templates + monster?.modelPathType switch
    {
        1 => "Pet/",
        2 => "mount/",
        _ => "monster/",
    } + model + ".prefab";

    private int LayerOf(CreateMonsterParam monster)
    {
        if (monster.m_sceneData is { m_IsSafeAreaCollider: true })
        {
            return LayerConstants.SafeArea;
        }
        if (monster.m_sceneData?.m_sceneNPC is { triggerOnEnter: 1 })
        {
            return LayerConstants.Door;
        }
        if (monster.m_petData != null)
        {
            return LayerConstants.Pet;
        }
        if (monster.m_isCollection)
        {
            return LayerConstants.SceneTrigger;
        }
        if (monster.m_monsterData is MonsterData { m_type: 1 or 3 or 14 })
        {
            return LayerConstants.Item;
        }
        return attributeComponent.parent?.viewComponent.layer
            ?? (monster.m_isSupportNetWork ? LayerConstants.OnlineEnemy : LayerConstants.Enemy);
    }
}
