namespace Client;

/// <summary>
/// Who an actor is and how it fares: its description, attributes, side and master. Losing control, collapses, names and peace between players
/// have files of their own.
/// </summary>
public sealed partial class ActorAttributeComponent : SceneActorComponent
{
    private const int LeavesBody = 14;
    private const int PlayerShape = 1;
    private const int UnknownShape = 10;
    private const int GiantShape = 6;

    /// <summary>What the other player is doing, as last told.</summary>
    public SCActivityViewActState? m_CurrentStatePkg;

    /// <summary>The pet that the player has with him on a shared map; 0 for none.</summary>
    public long m_carryPetSeq;

    /// <summary>The least hit points to start with.</summary>
    public int MinHP;

    /// <summary>The most that one hit may take, as a share of all hit points.</summary>
    public float m_MaxDamgeLimit = 1;

    private static readonly CreatureData s_undescribed = new();

    private CampType m_Camp = CampType.GreenCamp;
    private int m_largeSuperArmorNum;
    private bool _isInvincible;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    /// <summary>How the server describes a player; null for others.</summary>
    public ScenePlayerData? scenePlayerData { get; private set; }

    /// <summary>What any other creature was made from; null for players.</summary>
    public CreateMonsterParam? m_createMonsterData { get; private set; }

    /// <summary>The row of a creature that has a place of its own.</summary>
    public SceneTableData? sceneTableData { get; private set; }

    public CreatureData creatureData { get; private set; } = s_undescribed;

    public PetSys.PetData? m_PetData { get; private set; }

    public Sex sex { get; private set; }

    public int profession { get; private set; }

    public PointType pointType { get; set; }

    public AIAgentType AIType { get; set; }

    public int rageType { get; set; }

    public float m_speedBonus { get; set; }

    /// <summary>Who summoned the actor.</summary>
    public SceneActor? parent { get; private set; }

    public bool IgnoreDamage { get; set; }

    public bool InQiecuoArea { get; set; }

    public bool m_isViolent { get; set; }

    public bool m_isSkillInterrupt { get; set; }

    public bool IsInPeerless { get; set; }

    /// <summary>The body stays after death.</summary>
    public bool LeftDeadBody { get; private set; }

    public int level
    {
        get => creatureData.m_level;
        set => creatureData.m_level = value;
    }

    public float HPRatio => creatureData.m_maxHP < 1 ? 1 : (float)creatureData.m_currentHP / creatureData.m_maxHP;

    public int shape => creatureData switch
    {
        PlayerData => PlayerShape,
        MonsterData monster => monster.m_shape,
        _ => UnknownShape,
    };

    /// <summary>The side. Its pet changes sides with a player.</summary>
    public CampType camp
    {
        get => m_Camp;
        set
        {
            if (m_Camp == value)
            {
                return;
            }
            SceneSys.Instance.ChangeActorCamp(GetOwner(), m_Camp, value);
            m_Camp = value;
            if (m_carryPetSeq != 0 && ActorManager.Instance.GetActorByID(m_carryPetSeq) is SceneActor pet)
            {
                pet.attributeComponent.camp = value;
            }
            if (value == CampType.GreenCamp && GetOwner().ImageFlag)
            {
                creatureData.m_currentHP = creatureData.m_maxHP;
            }
            if (GetOwner() is PlayerActor { m_IsHero: false } player && QiecuoSys.Instance.QiecuoState == TarvoQiecuoState.Out)
            {
                GameActorManager.ThisInstance.RefreshSinglePlayerShieldStatus(player.m_SerialID);
            }
        }
    }

    public bool m_isInvincible
    {
        get => _isInvincible
            || (pointType == PointType.PT_Monster && GameState.GetLevelStateType() == GameState.ELevelStateType.Level_MonsterStandBy)
            || (pointType == PointType.PT_Player && IsInPeerless)
            || (scenePlayerData is { m_soloEscortRouteId: not 0 } && IsOpenLand);
        set => _isInvincible = value;
    }

    /// <summary>The area server hears what the actor does.</summary>
    public bool isSupportNetWork =>
        MapMgr.Instance.CurrentMapIsOnlion
        && (GetOwner() is PlayerActor player ? !player.ImageFlag : m_createMonsterData is { m_isSupportNetWork: true });

    public bool m_isSkillSuperArmor => GetActorComponent<ActorFightLogicComponent>()!.GetSkillSuperArmor();

    public bool m_IsPVPSuperArmor => GetActorComponent<ActorFightLogicComponent>()!.GetPVPSuperArmor();

    /// <summary>Hits don't throw the actor about. Set it as often with false as with true.</summary>
    public bool LargeSuperArmor
    {
        get => m_largeSuperArmorNum > 0 || creatureData is MonsterData { m_shape: GiantShape } || m_isSkillSuperArmor;
        set => m_largeSuperArmorNum += value ? 1 : -1;
    }

    public bool IsRideMount => scenePlayerData?.m_mount != null;

    public viewModelMount? Mount
    {
        get => scenePlayerData?.m_mount;
        set
        {
            if (scenePlayerData != null)
            {
                scenePlayerData.m_mount = value;
            }
        }
    }

    /// <summary>The costume of each series of weapons.</summary>
    public Dictionary<int, int>? WeaponAvatar
    {
        get => scenePlayerData?.m_weaponAvatars;
        set
        {
            if (scenePlayerData != null)
            {
                scenePlayerData.m_weaponAvatars = value ?? [];
                SendActorComponentEvent(default(ActorMogrifyWeaponEvent));
            }
        }
    }

    /// <summary>The shape that a buff gives the weapons; null for their own.</summary>
    public ActorWeaponMogrify? WeaponMogrify
    {
        get;
        set
        {
            field = value;
            SendActorComponentEvent(default(ActorMogrifyWeaponEvent));
        }
    }

    /// <summary>The actor finds its way by itself.</summary>
    public bool IsNav
    {
        get;
        set
        {
            field = value;
            if (GetOwner().m_IsHero)
            {
                EventSys.Instance.AddEventNow(Event.UI_Msg_ChangeNavState, value);
            }
        }
    }

    /// <summary>Maps where all players meet and fight monsters side by side.</summary>
    private static bool IsOpenLand => MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity
        or enPworldMapType.enPworldMapType_Mine or enPworldMapType.enPworldMapType_GuildLord;

    public override void Initialize()
    {
        m_Camp = CampType.GreenCamp;
        inSafeArea = true;
        m_MaxDamgeLimit = 1;
        m_largeSuperArmorNum = 0;
        _isInvincible = m_isViolent = IsInPeerless = InQiecuoArea = m_isSkillInterrupt = LeftDeadBody = IgnoreDamage = false;
        WeaponMogrify = null;
        InitializeControl();
        var owner = GetOwner();
        owner.RegisterComponentEvent<HitEvent>(HandleAttackOrAttackedRage);
        owner.RegisterComponentEvent<ActorClearRageEvent>(HandleClearRage);
        owner.RegisterComponentEvent<AvatarStatusChangeEvent>(HandleChangeAvatarEvent);
        owner.RegisterComponentEvent<ActorUpdateGuildEvent>(HandleUpdateGuildName);
        owner.RegisterComponentEvent<StartCollapseEvent>(StartCollapse);
        owner.RegisterComponentEvent<EndCollapseEvent>(EndCollapse);
        owner.RegisterComponentEvent<SightseeingAccelerateEvent>(StartSightseeingAccelerate);
    }

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
        EndPeaceTimers();
        m_carryPetSeq = 0;
        m_CurrentStatePkg = null;
        scenePlayerData = null;
        sceneTableData = null;
        m_createMonsterData = null;
        m_PetData = null;
        creatureData = s_undescribed;
        parent = null;
        m_escortTitle = "";
    }

    public override void InitData(object data1)
    {
        switch (data1)
        {
            case CreatePlayerParam player: Take(player); break;
            case CreateMonsterParam monster: Take(monster); break;
        }
        SetMinHP();
        if (creatureData.m_currentHP <= 0 && data1 is not CreateMonsterParam { m_pointType: PointType.PT_Table_Building })
        {
            creatureData.m_currentHP = 0;
            var dead = DeadEvent.Default;
            dead.killer = GetOwner();
            GetOwner().SendStateEvent(dead);
        }
    }

    public override void Update(float deltaTime)
    {
        m_accelerateLeftTime = Math.Max(0, m_accelerateLeftTime - deltaTime);
        UpdateCollapse(deltaTime);
        CheckDizzyState(deltaTime);
    }

    public override void OnActorInst(BaseSceneActor actor)
    {
        if (actor is PlayerActor player)
        {
            PVPSys.Instance.SetActorCamp(player);
        }
    }

    public override void OnActorInSight(BaseSceneActor actor)
    {
        if (actor is PlayerActor player)
        {
            if (MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine)
            {
                inSafeArea = CheckInSafeArea(player.viewComponent.position);
                PVPSys.Instance.SetActorCamp(player);
            }
        }
        else if (creatureData is MonsterData && GetOwner().StateType == ActorStateType.Dead
            && MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou)
        {
            ActorManager.Instance.Destroy(actor.m_SerialID, false);
        }
    }

    /// <summary>Changes the health other than by a blow, and lets all bars follow.</summary>
    public void SetHealth(long health)
    {
        creatureData.m_currentHP = health;
        GetActorComponent<ActorCreatureComponent>()?.UpdateHurt();
    }

    /// <summary>The lowest star and level of the equipment, which say how it looks.</summary>
    public void SetMinStartAndMinLevel(int start, int level)
    {
        if (scenePlayerData != null)
        {
            (scenePlayerData.m_minstar, scenePlayerData.m_minlevel) = (start, level);
        }
    }

    /// <summary>The template of the hero's model, to be loaded in advance.</summary>
    public string GetAvatarPath()
    {
        var costume = FashionSys.Instance.curWearFashionID;
        var avatar = scenePlayerData is not { } player ? FashionSys.Instance.getCurAvatarID()
            : costume != 0 ? player.m_avatar
            : CClothesSys.Instance.getCurSuitAvatarId(player.m_minstar, player.m_minlevel, player.m_sex);
        var path = GameActorManager.ThisInstance.GetFinalPlayerModelPath(
            GetOwner().GetSceneActorPrefabInfo((uint)avatar, null, false)?.m_ResourcePath ?? "", sex);
        return QualitySys.Instance.ModifyResourcePathByQualitySet(
            QualityType.PlayerQuality, path, !GetOwner().m_IsHero || QualitySys.Instance.CheckSelfHighQualtiy(), true);
    }

    private void Take(CreatePlayerParam player)
    {
        pointType = player.m_pointType;
        creatureData = player.m_playerData;
        scenePlayerData = player.m_sceneData ?? scenePlayerData;
        creatureData.m_skill_tree_list = [];
        if (player.m_sceneData is { } described)
        {
            if (creatureData is PlayerData data)
            {
                data.m_PvpEvilID = described.m_PVPEvilID;
                data.m_PvpEvilValue = PVPSys.Instance.GetMinEvilValueByID(described.m_PVPEvilID);
                data.m_PVPState = (PvpModel)described.m_PVPEvilState;
            }
            m_CurrentStatePkg = described.m_State is not { } state ? null
                : new() { rid = described.m_ID, stateId = state.stateId, skill = state.skill, damage = state.damage, zipline = state.zipline };
            ActorWeaponControllerComponent.InitSkillList(
                creatureData, ActorWeaponControllerComponent.GetMainWeaponById(described.m_weapon),
                ActorWeaponControllerComponent.GetSecWeaponById(described.m_seconedWeapon), described.m_mainSkill, described.m_secSkill);
        }
        else if (player.m_IsHero)
        {
            creatureData.m_skill_tree_list = PSkillSys.Instance.m_weaponList;
        }
        SendActorComponentEvent(default(ActorRefreshSkillEvent));
        sex = scenePlayerData?.m_sex ?? CAccMgr.Instance.Sex;
        profession = scenePlayerData?.m_prefession ?? CAccMgr.Instance.Profession;
        inSafeArea = CheckInSafeArea(player.m_Position);
    }

    private void Take(CreateMonsterParam monster)
    {
        m_createMonsterData = monster;
        sceneTableData = monster.m_sceneData;
        parent = monster.m_parent;
        creatureData = monster.m_monsterData;
        IgnoreDamage = monster.m_isIgnoreDamage;
        camp = monster.m_campType;
        LeftDeadBody = creatureData is MonsterData { m_type: LeavesBody };
        m_PetData = monster.m_petData;
    }

    /// <summary>Duels of the weapon king begin with everyone alive.</summary>
    private void SetMinHP()
    {
        MinHP = MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena ? 1 : 0;
        creatureData.m_currentHP = Math.Max(creatureData.m_currentHP, MinHP);
    }

    private void HandleChangeAvatarEvent(AvatarStatusChangeEvent evt)
    {
        if (scenePlayerData == null)
        {
            return;
        }
        var isNew = evt.type == AvatarStatusChangeEvent.ChangeType.AvatarId;
        if (isNew)
        {
            scenePlayerData.m_avatar = evt.newAvatarId;
        }
        SendActorComponentEvent(new ChangeAvatarEvent(evt.isAvatarHide, scenePlayerData.m_avatar, isNew, evt.isChangeNewSuit));
    }

    private void HandleUpdateGuildName(ActorUpdateGuildEvent evt)
    {
        if (scenePlayerData != null)
        {
            (scenePlayerData.m_GuildID, scenePlayerData.m_GuildName) = (evt.m_GuildID, evt.m_StrGuildName);
        }
    }
}
