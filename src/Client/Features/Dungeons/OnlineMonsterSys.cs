namespace Client;

/// <summary>Keeps the monsters that the area server drives, and what lies about there, in step with it; and announces wild bosses.</summary>
[RegisterSystem(typeof(OnlineMonsterSys), isInitNeed: false)]
public sealed partial class OnlineMonsterSys : TCoreSystem<OnlineMonsterSys>, IInitializeable, IResetable
{
    public void Init()
    {
        var area = MapNetSys.Instance;
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_ENTER_PUSH, CreateMonster_FromServer);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_ENTER_PUSH, CreateCollection_FromSvr);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH, CreateMonster_FromServer);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_MOVE, OnMonsterMove);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_ATTACK, OnMonsterSkill);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_DISAPPEAR, OnMonsterDisappear);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_ASCRIPTION_CHANGE, OnFengYaoBossActive);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_SHOW_PATROL, OnAIMonsterShowPatrol);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_AIMONSTER_REPOERTER_CHANGE_PUSH, OnAIMonsterSendActorChange);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_ITEM_REFRESH_PUSH, CreateCollection_FromSvr);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_ITEM_DELETE_PUSH, DestroyCollection_FromSvr);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_TEAM_ATTACK_CITY_VEHICLE_CD, msg => StartAttackCityVehicleChare(msg.body?.attackCityVehicleCD));
        EventSys.Instance.AddHandler(Event.FengYaoCheck, ChangeFengYaoBossModel);
        ListenForWildBosses();
    }

    /// <summary>The notices are gone with the hero.</summary>
    public void Reset() => _announced.Clear();

    private static SceneActor? Find(long seq) => ActorManager.Instance.GetActorByID(seq) as SceneActor;

    private static void StartAttackCityVehicleChare(SCACTAttackCityVehicleCD? charge)
    {
        if (charge != null && Find(charge.seq)?.attributeComponent.creatureData is MonsterData engine
            && engine.m_attackSkill.TryGetValue(charge.skill_id, out var skill))
        {
            EventSys.Instance.AddEventNow(Event.DemolisherChargeStart, charge.remain_time, skill);
            Log.Info("Demolisher Charge");
        }
    }

    private void CreateMonster_FromServer(SCPackage msg) =>
        msg.body?.AImonsterList?.info.ForEach(monster => SyncSys.Place(new SceneOnlineFubenMonsterData(monster), CreateOnlineMonster));

    private void CreateCollection_FromSvr(SCPackage msg) =>
        msg.body?.itemList?.items.ForEach(item => SyncSys.Place(new SceneCollectionData(item), kept => CreateOnlineItem(kept.m_ItemInfo)));

    private void DestroyCollection_FromSvr(SCPackage msg)
    {
        if (msg.body?.item is not { } item)
        {
            return;
        }
        if (!MapMgr.Instance.m_ChangeMapEnd)
        {
            MapMgr.Instance.DestroySceneDataByID(item.seq);
        }
        if (item.is_timeout != 0)
        {
            ActorManager.Instance.Destroy(item.seq, false);
        }
        else
        {
            Find(item.seq)?.Die(null);
        }
        EventSys.Instance.AddEventNow(Event.OnTriggerCollection, SceneObjectType.None, null);
    }

    private void OnMonsterMove(SCPackage msg)
    {
        if (msg.body?.AImonsterMove is not { } move)
        {
            return;
        }
        if (!MapMgr.Instance.m_ChangeMapEnd)
        {
            (MapMgr.Instance.GetSceneDataByID(move.seq) as SceneOnlineFubenMonsterData)?.m_monsterMove = move;
        }
        else if (Find(move.seq) is { } monster)
        {
            monster.m_ActorCommandComponent.SendCommand(new ReplicateMonsterMoveEvent(move));
        }
    }

    private void OnMonsterSkill(SCPackage msg)
    {
        if (msg.body?.AImonsterAttack is { } attack && Find(attack.seq) is { viewComponent.IsPause: false } monster)
        {
            monster.m_ActorCommandComponent.SendCommand(new ReplicateMonsterSkillEvent
            {
                m_SkillSeq = attack.skill_seq,
                m_SkillID = attack.skill,
                m_Rotation = AnglesOf(attack.rotation),
                m_Target = Find(attack.targetId),
                m_PosNow = attack.posNow?.ToMetres() ?? monster.viewComponent.position,
            });
        }
        OnAIMonsterSendActorChange(msg);
    }

    private void OnAIMonsterSendActorChange(SCPackage msg)
    {
        if (msg.body?.AImonsterReporterChange is { } change)
        {
            Find(change.monster_seq)?.m_ActorCommandComponent.SendCommand(new ReplicateSendActorChange(Find(change.report_seq)));
        }
    }

    private void OnAIMonsterShowPatrol(SCPackage msg)
    {
        if (msg.body?.areaMonsterShowPatrol is { } patrol)
        {
            Find(patrol.seq)?.SendActorComponentEvent(new UpdatePatrolMonsterViewEvent(patrol.visible));
        }
    }

    private void OnMonsterDisappear(SCPackage msg)
    {
        foreach (var seq in msg.body?.AImonsterDisappear?.seq ?? [])
        {
            if (!MapMgr.Instance.m_ChangeMapEnd)
            {
                MapMgr.Instance.DestroySceneDataByID(seq);
            }
            if (Find(seq) is { attributeComponent.creatureData: MonsterData { m_disappearEffect: not "" and var effect } } monster)
            {
                monster.SendActorComponentEvent(new AddFxEvent { fxName = effect, lifeTime = 3 });
            }
            ActorManager.Instance.Destroy(seq, false);
        }
    }

    private void OnFengYaoBossActive(SCPackage msg)
    {
        if (msg.body?.ascriptionChange is not { } change)
        {
            return;
        }
        if (Find(change.seq) != null)
        {
            ChangeFengYaoBossModel(change.seq, change.owner);
        }
        else
        {
            // He is about to stand there in another form.
            TimerSys.Instance.AddFrameEvtByLeftFrame(() => ChangeFengYaoBossModel(change.seq, change.owner), 2);
        }
    }
}
