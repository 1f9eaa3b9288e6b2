namespace Client;

/// <summary>Of the other players only the few with the finest wings show them.</summary>
public partial class WingSys
{
    public int SHOW_WING_NUM;
    public readonly OrderedDictionary<long, WingShowState> showAllWing = [];

    private bool isChangedShowAllWing;

    public void AddToWingAllShow(long rid, int wingID, bool isShow, bool showState)
    {
        showAllWing[rid] = new(wingID, isShow, showState);
        isChangedShowAllWing = true;
    }

    public void DeleteWing(long mid)
    {
        if (showAllWing.Remove(mid))
        {
            ChooseAndTell();
        }
    }

    /// <summary>Chooses who shows his wings. In great battles nobody is chosen.</summary>
    public void ChangeWingShowState()
    {
        if (SHOW_WING_NUM < 1 || (MapMgr.Instance is { } maps && (maps.isOnlineJingZhouBattle() || maps.IsWeaponKing() || maps.IsGuildCityBattle())))
        {
            return;
        }
        var crowd = SceneActorShowCtrlSys.Instance.PlayNumCtrlModuleInstance;
        var chosen = (
            from entry in showAllWing
            let row = GetResWingByKeyID(entry.Value.wingKey)
            where row != null && crowd?.CheckPlayerCanShow(entry.Key, false) != false
            orderby row.Quality descending
            select entry.Key).Take(SHOW_WING_NUM).ToHashSet();
        foreach (var (rid, state) in showAllWing)
        {
            // Whoever has not been told of an earlier choice of this frame still must be.
            state.isChange = chosen.Contains(rid) || state.isShow || (state.isChange && isChangedShowAllWing);
            state.isShow = chosen.Contains(rid);
        }
        isChangedShowAllWing = true;
    }

    /// <summary>Gives the hero these wings; with an id below 0, gives all others what was chosen for them.</summary>
    public void ChangeWing(long id, int mwingID)
    {
        if (id >= 0)
        {
            (ActorManager.Instance.GetActorByID(CAccMgr.Instance.RID) as PlayerActor)?.SendActorComponentEvent(new ActorChangeWingEvent(mwingID));
            return;
        }
        if (!isChangedShowAllWing)
        {
            return;
        }
        foreach (var (rid, state) in showAllWing)
        {
            if (state.isChange && ActorManager.Instance.GetActorByID(rid) is PlayerActor player
                && player.viewComponent.m_playerTrans?.FindDeep(WING_NODE) != null)
            {
                player.SendActorComponentEvent(new ActorChangeWingEvent(state.isShow ? state.wingKey : 0));
            }
        }
        isChangedShowAllWing = false;
    }

    public void HandleOtherPlayerChangeWing(SCPackage msg)
    {
        if (msg.body?.areaUpdateModelInfo is not { rid: var rid, model.ware_wing_id: var wing })
        {
            return;
        }
        if (rid == CAccMgr.Instance.RID)
        {
            if (wing != curWearWingID)
            {
                ChangeWing(rid, wing);
            }
            return;
        }
        (ActorManager.Instance.GetActorByID(rid) as PlayerActor)?.attributeComponent.scenePlayerData?.m_wingID = wing;
        var known = showAllWing.GetValueOrDefault(rid);
        if (wing != (known?.wingKey ?? 0))
        {
            AddToWingAllShow(rid, wing, known?.isShow == true, true);
            ChooseAndTell();
        }
    }

    private void ChooseAndTell()
    {
        ChangeWingShowState();
        EventSys.Instance.AddEvent(Event.ChangeOtherPlayerWing);
    }

    private void OnActorInSight(SceneActor actor)
    {
        if (actor is PlayerActor { attributeComponent.scenePlayerData.m_wingID: > 0 and var wing } player && player.m_SerialID != CAccMgr.Instance.RID)
        {
            AddToWingAllShow(player.m_SerialID, wing, false, true);
            ChooseAndTell();
        }
    }

    private void OnActorOutSight(SceneActor actor)
    {
        if (actor is PlayerActor player)
        {
            DeleteWing(player.m_SerialID);
        }
    }
}
