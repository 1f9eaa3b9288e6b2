namespace Client;

/// <summary>
/// The artifacts that float beside players. Of the others only the few finest are seen; the hero's own is refined here, and strikes by itself
/// while he fights.
/// </summary>
[RegisterSystem(typeof(ShenqiControlSys), isInitNeed: false)]
public sealed partial class ShenqiControlSys : TCoreSystem<ShenqiControlSys>, IInitializeable, IUpdateable, IResetable
{
    private const int ShownConstant = 916100, ShownFunction = 71;

    /// <summary>A player has three artifacts; this one floats beside him.</summary>
    private const int ShownPlace = 2;

    /// <summary>How many artifacts of others are seen.</summary>
    public int Show_Shenqi_Num;

    /// <summary>From this level on a player shows his artifact.</summary>
    public int openShowShenqiLevel = int.MaxValue;

    public Action? m_fromIdleToFollow, m_fromFollowToIdle;

    private readonly OrderedDictionary<long, ShenqiShowState> shenqiShowStateDic = [];

    /// <summary>A choice waits to be told.</summary>
    private bool isChangedShowAllShenqi;

    /// <summary>The artifacts of the players in sight, by their ids; the hero is not among them.</summary>
    public OrderedDictionary<long, ShenqiShowState> ShowAllShenqi => shenqiShowStateDic;

    private static long Own => CAccMgr.Instance.RID;

    public void Init()
    {
        SetVar();
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO, HandleOtherPlayerChangeShenqi);
        var events = EventSys.Instance;
        events.AddHandler(Event.ActorInSight, OnActorInSight);
        events.AddHandler(Event.ActorOutSight, OnActorOutSight);
        events.AddHandler(Event.ChangeOtherPlayerShenqi, () => ChangeShenqi(-1, null));
        InitFabaoAttack();
    }

    public void Reset()
    {
        shenqiShowStateDic.Clear();
        ResetFabaoAttack();
    }

    public void SetVar()
    {
        (Show_Shenqi_Num, openShowShenqiLevel) = (ConstantsData.GetIntValue(ShownConstant) - 1,
            OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(ShownFunction));
        (m_fromIdleToFollow, m_fromFollowToIdle) = (null, null);
    }

    public void AddToShenqiShowStateDic(long rid, ShenqiShowState state)
    {
        shenqiShowStateDic[rid] = state;
        ChangeShenqiShowState();
    }

    public void RemoveFromShenqiShowStateDic(long rid)
    {
        if (shenqiShowStateDic.Remove(rid))
        {
            ChangeShenqiShowState();
        }
    }

    /// <summary>Chooses whose artifacts are seen. In great battles nobody is chosen.</summary>
    public void ChangeShenqiShowState()
    {
        if (Show_Shenqi_Num < 1 || (MapMgr.Instance is { } maps && (maps.isOnlineJingZhouBattle() || maps.IsWeaponKing() || maps.IsGuildCityBattle())))
        {
            return;
        }
        var crowd = SceneActorShowCtrlSys.Instance.PlayNumCtrlModuleInstance;
        var chosen = (
            from entry in shenqiShowStateDic
            where crowd?.CheckPlayerCanShow(entry.Key, false) != false
            orderby entry.Value.shenqi?.grade descending, entry.Value.shenqi?.star descending
            select entry.Key).Take(Show_Shenqi_Num).ToHashSet();
        foreach (var (rid, state) in shenqiShowStateDic)
        {
            // Whoever has not been told of an earlier choice of this frame still must be.
            state.changeShowState = chosen.Contains(rid) || state.isShow || (state.changeShowState && isChangedShowAllShenqi);
            state.isShow = chosen.Contains(rid);
        }
        isChangedShowAllShenqi = true;
        EventSys.Instance.AddEvent(Event.ChangeOtherPlayerShenqi);
    }

    /// <summary>Changes what floats beside a player; with the id -1, gives all others what was chosen for them.</summary>
    public void ChangeShenqi(long rid, ShenqiShowState? state)
    {
        if (rid != -1)
        {
            (ActorManager.Instance.GetActorByID(rid) as PlayerActor)?.SendActorComponentEvent(new ActorChangeShenqiEvent(state));
            return;
        }
        if (!isChangedShowAllShenqi)
        {
            return;
        }
        foreach (var (id, shown) in shenqiShowStateDic)
        {
            if (shown.changeShowState && ActorManager.Instance.GetActorByID(id) is PlayerActor { viewComponent.m_currentTrans: not null } player)
            {
                player.SendActorComponentEvent(new ActorChangeShenqiEvent(shown));
            }
        }
        isChangedShowAllShenqi = false;
    }

    public ShenqiShowState? GetShenqiShowStateByRID(long rid) => shenqiShowStateDic.GetValueOrDefault(rid) ?? (rid == Own ? GetHeroShenqiShowState() : null);

    public ShenqiShowState GetHeroShenqiShowState() => new(FashionSys.Instance.curWearShenqiFashionID, GetHeroFabaoData(), true, true);

    public ResShenqi? GetResShenqiNotFashionByRID(long rid) => GetShenqiShowStateByRID(rid)?.GetResShenqiNotFashion();

    /// <summary>The hero's own; null without one.</summary>
    public SCWarArtifactClientInfoRsp? GetHeroFabaoData() =>
        ShownOf((ActorManager.Instance.GetActorByID(Own) as PlayerActor)?.attributeComponent?.scenePlayerData?.m_shenqi);

    /// <summary>A list that is too short has none to show.</summary>
    private static SCWarArtifactClientInfoRsp? ShownOf(List<SCWarArtifactClientInfoRsp>? artifacts) => artifacts?.ElementAtOrDefault(ShownPlace);

    public void HandleOtherPlayerChangeShenqi(SCPackage package)
    {
        if (package.body?.areaUpdateModelInfo is not { model: { } model } update || model.level < openShowShenqiLevel
            || ShownOf(model.shenqi) is not { } artifact
            || ActorManager.Instance.GetActorByID(update.rid) is not PlayerActor player)
        {
            return;
        }
        player.attributeComponent.scenePlayerData?.m_shenqi = model.shenqi;
        if (update.rid == Own)
        {
            ChangeShenqi(update.rid, new(FashionSys.Instance.curWearShenqiFashionID, artifact, true, true));
            RefreshFabaoRefineRedPoint();
            return;
        }
        ShenqiShowState state = new(model.fabao_id, artifact, false, true);
        if (player.mIsInSight && artifact.grade != 0 && !(shenqiShowStateDic.GetValueOrDefault(update.rid) is { shenqi: { } known } shown
            && (known.grade, known.star, shown.shenqiFashionID) == (artifact.grade, artifact.star, state.shenqiFashionID)))
        {
            AddToShenqiShowStateDic(update.rid, state);
        }
    }

    private void OnActorInSight(SceneActor actor)
    {
        if (actor is PlayerActor { m_SerialID: > 0, attributeComponent.scenePlayerData: { } player } seen && seen.m_SerialID != Own
            && player.m_level >= openShowShenqiLevel && ShownOf(player.m_shenqi) is { grade: not 0 } artifact)
        {
            AddToShenqiShowStateDic(seen.m_SerialID, new(player.mShenqiFashionID, artifact, false, true));
        }
    }

    private void OnActorOutSight(SceneActor actor)
    {
        if (actor is PlayerActor player)
        {
            RemoveFromShenqiShowStateDic(player.m_SerialID);
        }
    }
}
