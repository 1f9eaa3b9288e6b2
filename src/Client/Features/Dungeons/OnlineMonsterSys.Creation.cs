namespace Client;

public sealed partial class OnlineMonsterSys
{
    private const int Hostile = 1, Untouchable = 3, WarFlag = 12, Cart = 13, PetToCatch = 18, NamedAfterOwner = 19, Starred = 23;
    private const int OwnedBoss = 3, OwnedBossRow = 100, PetCollection = 4001, Mine = 2, DragonBall = 91103, FlagText = 2601029, OwnerText = 2602008;
    private const string Star = "fx_liumangxing";

    private int m_FengyaoNpcIndex = OwnedBossRow;

    /// <summary>What his team owns is the player's too.</summary>
    public bool CheckIsMyMonster(OwnerInfo? owner) =>
        owner != null && (owner.rid == CAccMgr.Instance.RID || owner.team_id == TeamSys.Instance.TeamInfo?.teamID);

    /// <summary>A chief in the open who belongs to a player.</summary>
    public bool CheckIsFengYaoBoss(SceneActor actor) => actor.attributeComponent.m_createMonsterData?.m_WildBossType == OwnedBoss;

    public void CreateCollectionList(List<SceneObjectData> items) => items.ForEach(item => CreateOnlineItem(((SceneCollectionData)item).m_ItemInfo));

    public void CreateOnlineMonster(SceneObjectData monster)
    {
        var spawn = (SceneOnlineFubenMonsterData)monster;
        var difficulty = MapMgr.Instance.isOnlineleFuben() ? OnlineFuBenSys.Instance.m_CurrentDifficult : spawn.m_Difficult;
        MonsterData data = new((int)spawn.m_ID, spawn.m_level, difficulty, spawn.m_max_hp_coef, spawn.m_atk_coef, spawn.m_showPatrolView)
        {
            m_currentHP = spawn.m_hP,
            m_currentPABodyValue = spawn.m_paVal,
            // The server doesn't tell; where one fights for kills, it is no end.
            m_isLastBoss = OnlineFuBenSys.Instance.CurrentMode == OnlineFuBenSys.Ordinary
                && LoadingState.m_reqmap?.m_mapItemList.Exists(item => item.m_isLastBoss && item.m_id == spawn.m_ID) == true,
        };
        CreateMonsterParam param = new()
        {
            m_monsterData = data,
            m_SerialID = spawn.m_seq,
            m_PrefabID = (uint)data.m_ID,
            m_Position = TarvoTools.GetRayCastGroundPosition(spawn.m_pos),
            m_Scale = spawn.m_scale,
            m_Rotation = spawn.m_rot,
            m_pointType = (PointType)spawn.m_pointType,
            m_campType = CampOf(spawn, data.m_type),
            m_isIgnoreDamage = data.m_type is Untouchable or PetToCatch,
            m_isSupportNetWork = true,
            IsServers = true,
            m_IsAuthorizedActor = data.m_type == WarFlag,
            m_OwnerInfo = spawn.m_owner,
            m_GuildName = data.m_type == Cart ? spawn.m_owner?.guild_name ?? "" : "",
            m_willChat = spawn.m_willChat,
            m_chatTriggerTypes = spawn.m_chatTriggerTypes,
            m_WildBossType = spawn.m_WildBossType,
            m_showPatrolView = spawn.m_showPatrolView,
            m_AddBuffList = spawn.m_AddBuffList,
            m_EffectBuffList = spawn.m_EffectBuffList,
        };
        var owner = TextMarkup.Defuse(spawn.m_owner?.name ?? "");
        data.m_name = data.m_type switch
        {
            WarFlag => owner == "" ? "" : TextData.GetText(FlagText, owner),
            Cart or NamedAfterOwner => TextData.GetText(data.m_name, owner),
            _ => data.m_name,
        };
        if (spawn.m_WildBossType == OwnedBoss && !CheckIsMyMonster(spawn.m_owner))
        {
            CreateFengyaoMonster(param);
            data.SetMonsterSvrTotalAttribute();
            return;
        }
        if (data.m_type == PetToCatch)
        {
            if (TableLoader.Instance.Find<ResSceneCollection>(new SceneCollectionID { type = PetCollection }) is not { } row)
            {
                return;
            }
            param.m_sceneData = new(row);
        }
        param.m_monsterMove = spawn.m_monsterMove;
        var actor = GameActorManager.ThisInstance.CreateMonster(param);
        data.SetMonsterSvrTotalAttribute();
        if (data.m_type == Starred)
        {
            AddStar(actor);
        }
        if (spawn.m_isCollapse)
        {
            actor?.SendActorComponentEvent(default(StartCollapseEvent));
        }
        StartAttackCityVehicleChare(spawn.m_attackCityVehicleCD);
    }

    private static Vector3 AnglesOf(Rotation? rotation) => rotation == null ? default : new(rotation.x, rotation.y, rotation.z);

    internal static void AddStar(SceneActor? actor) =>
        actor?.SendActorComponentEvent(new AddFxEvent { fxName = Star, keyWord = Star, lifeTime = -1, isControl = true, isFollow = true });

    private static CampType CampOf(SceneOnlineFubenMonsterData spawn, int type) => type switch
    {
        WarFlag or PetToCatch => CampType.WhiteCamp,
        _ when JingZhouBattleSys.Instance.GetCurrentState() == JZState.Started =>
            spawn.m_camp != 0 && spawn.m_camp == JingZhouBattleSys.Instance.GetMyCampId() ? CampType.GreenCamp : CampType.RedCamp,
        20 or 21 or 22 when spawn.m_owner != null => spawn.m_owner.gid == GuildSys.Instance.GetSelfGuildID() ? CampType.GreenCamp : CampType.RedCamp,
        Cart or 14 or 17 => CampType.WhiteCamp,
        Hostile => CampType.BlackCamp,
        _ => spawn.m_pointType == (int)PointType.PT_NPC ? CampType.GreenCamp : CampType.BlueCamp,
    };

    private static void CreateOnlineItem(ItemInfo item)
    {
        SceneCollectionID key = new() { type = (int)item.item_id };
        if (TableLoader.Instance.Find<ResSceneCollection>(key) is not { } shared)
        {
            return;
        }
        var row = Wire.Decode<ResSceneCollection>(Wire.Encode(shared));
        row.mine = item.mine;
        if (row.collectionType == Mine && TableLoader.Instance.Find<ResMine>(item.mine) is { } mine)
        {
            (row.name, row.model) = (mine.mine_name, mine.model);
        }
        var actor = GameActorManager.ThisInstance.CreateMonster(new()
        {
            m_sceneData = new(row),
            m_monsterData = new MonsterData { m_name = row.name },
            m_Position = TarvoTools.GetRayCastGroundPosition(item.pos.ToMetres()),
            m_Rotation = AnglesOf(item.rotation),
            m_PrefabID = int.MaxValue,
            m_pointType = PointType.PT_Table_Building,
            m_campType = CampType.WhiteCamp,
            m_SerialID = item.seq,
            m_AsyncLoading = true,
            m_isCollection = true,
            IsServers = true,
        });
        if (actor != null)
        {
            SceneSys.Instance.propManager?.AddSceneCollection(key, actor);
        }
        if (key.type == DragonBall && item.rid == CAccMgr.Instance.RID)
        {
            BaseUI.OpenWindow(TarvoWindowEnum.dragonball_tips_ui_window);
        }
    }

    /// <summary>Another player's boss stands about like a townsman.</summary>
    private NPCActor? CreateFengyaoMonster(CreateMonsterParam param)
    {
        var row = Wire.Decode<ResNPC>(Wire.Encode(TableLoader.Instance.Find<ResNPC>(OwnedBossRow) ?? new()));
        (row.name, row.monsterID, row.ID) = (param.m_monsterData.m_name, (int)param.m_PrefabID, m_FengyaoNpcIndex++);
        (param.m_sceneData, param.m_pointType, param.m_campType) = (new(row), PointType.PT_Table_NPC, CampType.WhiteCamp);
        if (param.m_OwnerInfo is { name: not "" and var owner })
        {
            param.m_sceneData.title = TextData.GetText(OwnerText, TextMarkup.Defuse(owner));
        }
        var actor = GameActorManager.ThisInstance.CreateMonster(param);
        if (actor != null)
        {
            SceneSys.Instance.propManager?.AddSceneTableData(row.ID, actor);
            TaskNPCSys.Instance.AddNPCDic(row.ID, row);
            AddStar(actor);
        }
        return actor;
    }

    private void ChangeFengYaoBossModel(long seq, OwnerInfo? owner)
    {
        if (Find(seq) is not { attributeComponent.m_createMonsterData: { } param, viewComponent: var view } old)
        {
            return;
        }
        // Only the challenger's team has changed, and he fights the same ones as before.
        if (owner?.rid == param.m_OwnerInfo?.rid && CheckIsMyMonster(owner) == (param.m_pointType != PointType.PT_Table_NPC))
        {
            param.m_OwnerInfo = owner;
            return;
        }
        (param.m_Position, param.m_Rotation, param.m_Scale) = (view.position, view.EulerAngle, view.localScale);
        (param.m_monsterData, param.m_OwnerInfo) = (old.attributeComponent.creatureData, owner);
        (param.m_sceneData, param.m_pointType, param.m_campType) = (null, PointType.PT_Monster, CampType.BlueCamp);
        ActorManager.Instance.Destroy(seq, true);
        TimerSys.Instance.AddFrameEvtByLeftFrame(() => Recreate(param), 1);
    }

    private void Recreate(CreateMonsterParam param)
    {
        var isMine = CheckIsMyMonster(param.m_OwnerInfo);
        if ((isMine ? GameActorManager.ThisInstance.CreateMonster(param) : CreateFengyaoMonster(param)) is not { } boss)
        {
            return;
        }
        if (isMine)
        {
            boss.SendActorComponentEvent(new RemoveFxEvent(Star));
            WrapSys.EnableAI(true);
            MountSys.Instance.ChangeRideState(false, true, null);
        }
        if (param.m_OwnerInfo is { name: not "" and var owner })
        {
            EventSys.Instance.AddEventNow(Event.OnFengyaoBossGetOwner, boss, owner);
        }
    }
}
