namespace Client;

/// <summary>
/// What the area server tells of actors: who comes and goes, how they move, look and fare. While the hero is on his way to another map it is
/// kept there, and the actors are made when he has arrived.
/// </summary>
[RegisterSystem(typeof(SyncSys), isInitNeed: false)]
public sealed partial class SyncSys : TCoreSystem<SyncSys>, IInitializeable, IResetable
{
    /// <summary>What has befallen somebody where the hero is still arriving.</summary>
    private readonly Queue<Action> _early = [];

    private static bool HasArrived => MapMgr.Instance.m_ChangeMapEnd && HandleLoadingWindow.m_loadingOver;

    public void Init()
    {
        Register(CS_CMD.SC_AREA_CMD_ENTER_PUSH, OnPlayerEnter);
        Register(CS_CMD.CS_AREA_QUIT_PUSH, OnPlayerLeave);
        Register(CS_CMD.SC_AREA_CMD_MOVE_PUSH, OnPlayerMove);
        Register(CS_CMD.CS_LOGIC_CMD_ACT_STATE, body => OnPlayerState(body.viewActStateRsp));
        Register(CS_CMD.SC_AREA_CMD_UPDATE_WEAPON, OnPlayerWeaponChange);
        Register(CS_CMD.SC_AREA_CMD_UPDATE_MODEL, OnOtherPlayerModelChange);
        Register(CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO, UpdateActorSysInfo);
        Register(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE_PUSH, OnActorDamaged);
        Register(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, body => WhenArrived(() => OnActorAttributteChange(body)));
        Register(CS_CMD.SC_AREA_CMD_ADD_BUFFER_PUSH, OnSvrAddNetBuff);
        Register(CS_CMD.SC_AREA_CMD_TAKE_EFFECT_BUFFER_PUSH, OnActorBuffEffect);
        Register(CS_CMD.SC_AREA_CMD_DEL_BUFFER_PUSH, OnActorRemoveBuff);
        Register(CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH, body => WhenArrived(() => OnActorDead(body)));
        Register(CS_CMD.SC_AREA_CMD_BLOOD_CHANGE_PUSH, body => WhenArrived(() => OnActorHpChange(body)));
        Register(CS_CMD.SC_AREA_CMD_STEP_OUT_COLLAPSE, OnActorOutCollapse);
        CNetSys.Instance.RegisterMsgHandler(
            CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, msg => Handle(msg, body => WhenArrived(() => OnActorAttributteChange(body))));
    }

    /// <summary>What was told of the last place no longer counts.</summary>
    public void Reset() => _early.Clear();

    /// <summary>Does at once, or as soon as the hero is there, what the server tells of somebody's strength and health, in its order.</summary>
    public void WhenArrived(Action tell)
    {
        if (_early.Count == 0 && HasArrived)
        {
            tell();
            return;
        }
        _early.Enqueue(tell);
        if (_early.Count == 1)
        {
            TimerSys.Instance.AddWaitUntilEvent(TellEarly, static () => HasArrived);
        }
    }

    private void TellEarly()
    {
        while (_early.TryDequeue(out var tell))
        {
            tell();
        }
    }

    /// <summary>Lets another player do what his client says, as long as he is in sight.</summary>
    public void OnPlayerState(SCActivityViewActState? state)
    {
        if (state == null)
        {
            return;
        }
        if (!MapMgr.Instance.m_ChangeMapEnd)
        {
            if (MapMgr.Instance.GetSceneDataByID(state.rid) is ScenePlayerData kept)
            {
                kept.m_State = new() { stateId = state.stateId, skill = state.skill, damage = state.damage, zipline = state.zipline };
            }
        }
        else if (Find(state.rid) is { m_IsHero: false } actor)
        {
            // Out of sight nothing is kept, nor what he did before.
            actor.attributeComponent.m_CurrentStatePkg = actor.mIsInSight ? state : null;
            if (actor.mIsInSight)
            {
                actor.m_ActorCommandComponent.SendCommand(new ReplicateStateEvent(state));
            }
        }
    }

    /// <summary>Lets another player go on along his way.</summary>
    public void OnPlayerMove(SCPackageBody body)
    {
        if (body.areaMove is not { posNow: { } place } move)
        {
            return;
        }
        if (Find(move.rid) is { m_IsHero: false } actor)
        {
            actor.m_ActorCommandComponent.SendCommand(new ReplicateMoveEvent(place.ToMetres(), place.dir, move.speed / 100f));
        }
        else if (MapMgr.Instance.GetSceneDataByID(move.rid) is ScenePlayerData kept)
        {
            // Nobody tells again where he stands by the time that the hero arrives.
            (kept.m_pos, kept.m_rotation) = (place.ToMetres(), TarvoTools.UncompressMovEulerAngel(place.dir));
        }
    }

    private static void Register(CS_CMD cmd, Action<SCPackageBody> handler) => MapNetSys.Instance.RegPvpPush(cmd, msg => Handle(msg, handler));

    private static void Handle(SCPackage msg, Action<SCPackageBody> handler)
    {
        if (msg.head is { errno: 0 } && msg.body is { } body)
        {
            handler(body);
        }
    }

    private static SceneActor? Find(long id) => ActorManager.Instance.GetActorByID(id) as SceneActor;

    /// <summary>The push that follows it tells what has changed.</summary>
    private void OnOtherPlayerModelChange(SCPackageBody body) { }

    private void OnPlayerEnter(SCPackageBody body)
    {
        foreach (var unit in body.battleEnterPush?.units ?? [])
        {
            ScenePlayerData player = new(unit);
            Place(player, data => GameActorManager.ThisInstance.OnCreatePlayer(data));
            if (unit.rid == CAccMgr.Instance.RID)
            {
                CombatSys.Instance.TellEntry(unit);
            }
            if (unit.petInfo != null)
            {
                Place(new ScenePetData(unit), data => OnlinePetSys.Instance.CreateOnlinePet(data));
            }
        }
    }

    /// <summary>Brings somebody into the scene, or keeps him until it is there: before, there is no ground to stand on.</summary>
    internal static void Place<T>(T data, Action<T> create)
        where T : SceneObjectData
    {
        if (MapMgr.Instance.m_ChangeMapEnd)
        {
            create(data);
        }
        else
        {
            MapMgr.Instance.SaveSceneData(data);
        }
    }

    private void OnPlayerLeave(SCPackageBody body)
    {
        foreach (var rid in body.areaQuitPush?.rids ?? [])
        {
            EventSys.Instance.AddEventNow(Event.BeforePlayerLeaveScene, rid);
            if (!MapMgr.Instance.m_ChangeMapEnd)
            {
                MapMgr.Instance.DestroySceneDataByID(rid);
                continue;
            }
            if (Find(rid)?.attributeComponent.m_carryPetSeq is { } pet and not 0)
            {
                ActorManager.Instance.Destroy(pet, true);
            }
            ActorManager.Instance.Destroy(rid, true);
            SceneActorShowCtrlSys.Instance.RemovePlayerActor(rid);
            EventSys.Instance.AddEvent(Event.PlayerLeaveScene, rid);
        }
    }

    private void OnPlayerWeaponChange(SCPackageBody body)
    {
        if (body.areaUpdateWeapon is { } weapons && Find(weapons.rid) is { m_IsHero: false } actor)
        {
            actor.SendActorComponentEvent(new ActorChangeWeaponEvent(weapons));
            actor.SendActorComponentEvent(default(ActorRefreshSkillEvent));
        }
    }

    private void UpdateActorSysInfo(SCPackageBody body)
    {
        if (body.areaUpdateModelInfo is not { } update)
        {
            return;
        }
        if (!MapMgr.Instance.m_ChangeMapEnd)
        {
            (MapMgr.Instance.GetSceneDataByID(update.rid) as ScenePlayerData)?.SetViewModelInfo(update.model);
        }
        else if (Find(update.rid) is { } actor)
        {
            EventSys.Instance.AddEventNow(Event.UpdateOtherPlayerInfo, actor, update);
            if (actor is { m_IsHero: false, attributeComponent.scenePlayerData: { } described })
            {
                // Each feature has renewed what it shows; this is for who asks later.
                var halo = described.m_halo;
                described.SetViewModelInfo(update.model);
                actor.name = described.m_name;
                if (described.m_halo != halo)
                {
                    actor.viewComponent.RefreshHalo();
                }
            }
        }
    }
}
