namespace Client;

/// <summary>Ways back to one's feet: which the map offers, the request, and who rises in sight.</summary>
[RegisterSystem(typeof(ReviveSys), isInitNeed: false)]
public sealed class ReviveSys : TCoreSystem<ReviveSys>, IInitializeable, IResetable
{
    private const int RageOnRevival = 903003;

    /// <summary>The rule of the current map.</summary>
    public revieInfo m_stRevieInfo { get; } = new();

    public bool isSendingReviveMsg { get; private set; }

    public static int GetCrntMapReviveID() => GetCrntMapReviveID((int)MapMgr.Instance.CurrentMapType, MapMgr.Instance.CurrentMapID);

    public static int GetCrntMapReviveID(int mapType, int mapId) => (enPworldMapType)mapType switch
    {
        enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_OnlienFuben
            or enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_GuildCityBattle
            or enPworldMapType.enPworldMapType_AcrossBoss or enPworldMapType.enPworldMapType_Mine => TableLoader.Instance.Find<ResSceneMap>(mapId)?.reID ?? 1,
        enPworldMapType.enPworldMapType_SinglePlot => 3,
        enPworldMapType.enPworldMapType_SingleClimbeTower => 6,
        enPworldMapType.enPworldMapType_GuoGuanZhanJiang => 8,
        enPworldMapType.enPworldMapType_SingleJingZhou => 11,
        enPworldMapType.enPworldMapType_Mystery => 15,
        _ => 1,
    };

    public void Init()
    {
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_COMMON_REVIVE_PUSH, push => SyncSys.Instance.WhenArrived(() => OnPlayerRevive(push)));
        EventSys.Instance.AddHandler(Event.EndCreateScene, RefreshRevieInfo);
    }

    public void Reset() => (isSendingReviveMsg, m_stRevieInfo.crnt_buff_id) = (false, 0);

    public void RefreshRevieInfo()
    {
        var (rule, row) = (m_stRevieInfo, TableLoader.Instance.Find<ResRevive>(GetCrntMapReviveID()) ?? new());
        (rule.retID, rule.isSafe) = (row.ID, row.isSafeRevive == 1);
        (rule.btnInfo_coin, rule.btnInfo_power, rule.btnInfo_restart) =
            (row.revives.ElementAtOrDefault(0), row.revives.ElementAtOrDefault(1), row.revives.ElementAtOrDefault(2));
    }

    public void MoneyRevive() => SendReviveReq(RevieType.Money_Revive);

    public void PowerRevive() => SendReviveReq(RevieType.Power_Revive);

    public void ReviveInSafeZone() => SendReviveReq(RevieType.Safe_Revive);

    /// <summary>The buff of an offer is the hero's only when the server has agreed.</summary>
    public void SendReviveReq(RevieType eReviveType)
    {
        if (isSendingReviveMsg)
        {
            return;
        }
        isSendingReviveMsg = true;
        var offer = eReviveType == RevieType.Money_Revive ? m_stRevieInfo.btnInfo_coin : eReviveType == RevieType.Power_Revive
            ? m_stRevieInfo.btnInfo_power : null;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_REVIVE,
            new() { reviveReq = new() { maptype = (int)MapMgr.Instance.CurrentMapType, reviveID = GetCrntMapReviveID(), revivetype = (int)eReviveType } },
            _ =>
            {
                (isSendingReviveMsg, m_stRevieInfo.crnt_buff_id) = (false, offer?.buffID ?? 0);
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, false);
                OnHeroRevive((int)eReviveType);
            },
            false,
            answer =>
            {
                isSendingReviveMsg = false;
                if (answer.head!.errno == (int)CS_ERRNO.ERRNO_NOT_DEADED)
                {
                    // He may have fallen on the last map.
                    TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, false);
                    StandUp();
                }
                else if (answer.head.errno == (int)CS_ERRNO.ERRNO_AREA_PLAYER_NO_FIGHT)
                {
                    TimerSys.Instance.AddTimerEventByLeftTime(RiseUnasked, 1);
                }
            },
            notConnectCB: () => isSendingReviveMsg = false);
    }

    /// <summary>His line to the map was down. In the battles for Jing no window stays open in which he could wish to rise once more.</summary>
    private void RiseUnasked()
    {
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou
            && ActorManager.Instance.GetHeroActor() is { StateType: ActorStateType.Dead })
        {
            ReviveInSafeZone();
        }
    }

    /// <summary>The server says that the hero is on his feet. If he lies on the ground here, he rises.</summary>
    public void StandUp()
    {
        if (ActorManager.Instance.GetHeroActor() is not { StateType: ActorStateType.Dead })
        {
            EndOffer();
            return;
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, false);
        OnHeroRevive((int)RevieType.OutFuben_Rvive);
        EventSys.Instance.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.Resurrect, null);
    }

    /// <summary>The server says that the hero has fallen. If he did so again as he rose, and without a line, nobody has offered him a way up.</summary>
    public void OfferAnew()
    {
        if (ActorManager.Instance.GetHeroActor() is { StateType: ActorStateType.Dead } hero
            && hero.ActiveStateMachine?.GetState(ActorStateType.Dead) is DeadState { m_waitForRevive: true }
            && GameState.GetLevelStateType() != GameState.ELevelStateType.Level_PlayerDie)
        {
            PVPSys.Instance.ForgetPvPKiller();
            EventSys.Instance.AddEventNow(Event.PlayerFallDown, hero);
        }
    }

    /// <summary>Who rose just as he came back to the map may have been offered a way up once more.</summary>
    private static void EndOffer()
    {
        if (GameState.GetLevelStateType() == GameState.ELevelStateType.Level_PlayerDie)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lose_ui_window, false);
            EventSys.Instance.AddEventNow(Event.GamePause, false);
            GameState.SetLevelStateType(GameState.GetLastLevelStateType(), true);
        }
    }

    public void OnHeroRevive(int reviveType)
    {
        if (ActorManager.Instance.GetHeroActor() is not { } hero)
        {
            return;
        }
        switch ((RevieType)reviveType)
        {
            case RevieType.OutFuben_Rvive:
                SetReviveState(hero, true);
                break;
            case RevieType.Money_Revive or RevieType.Power_Revive:
                SetReviveState(hero, false);
                hero.GetActorComponent<ActorAIComponent>()?.StayInFight();
                (hero.attributeComponent.creatureData as PlayerData)?.m_rage.SetBuffConstantValue(ConstantsData.GetValue(RageOnRevival), true);
                break;
            case RevieType.Safe_Revive:
                MapMgr.Instance.CurrentMapInstance?.SafeReviveInCurrentMap();
                break;
        }
        // The news that he is up may come twice, and the level may have ended meanwhile.
        if (GameState.GetLevelStateType() == GameState.ELevelStateType.Level_PlayerDie)
        {
            GameState.SetLevelStateType(GameState.GetLastLevelStateType(), true);
        }
        // To the fallen nobody is an enemy; now some are again, and their names tell.
        EventSys.Instance.AddEvent(Event.RefreshAllPlayerName);
    }

    public void SetReviveState(SceneActor actor, bool isOutFuben)
    {
        var (events, maps, data) = (EventSys.Instance, MapMgr.Instance, actor.attributeComponent.creatureData);
        actor.attributeComponent.SetHealth(data.m_maxHP);
        actor.SendActorComponentEvent(default(ActorRefreshSkillEvent));
        if (!isOutFuben)
        {
            actor.GetActorComponent<ActorBuffComponent>()?.ClearCreatureDeBuff();
        }
        if (!actor.m_IsHero)
        {
            return;
        }
        events.AddEventNow(Event.GamePause, false);
        if (!maps.CurrentMapIsOnlion)
        {
            events.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.Resurrect, null);
        }
        if (maps.isMystery())
        {
            events.AddEventNow(Event.UI_Msg_Revive_PeerlessEnd);
        }
        RenewBuffs(actor);
        actor.SendActorComponentEvent(
            new ActorAddBuffEvent { m_fromActor = actor, m_targetActor = actor, m_buffId = m_stRevieInfo.crnt_buff_id, m_causeType = BuffCauseType.Other });
        m_stRevieInfo.crnt_buff_id = 0;
        if (maps.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou || maps.IsGuildCityBattle() || maps.IsWeaponKing())
        {
            ResetSpeedAdd();
        }
    }

    public void ResetSpeedAdd()
    {
        if (ActorManager.Instance.GetHeroActor() is { attributeComponent.creatureData: var data, viewComponent.m_AnimationContext: var animation })
        {
            data.SetValue(CreatureAttributeType.MoveSpeedAdd, CreatureAttributeValueType.MountAdd, 0);
            data.SetValue(CreatureAttributeType.MoveSpeedAdd, CreatureAttributeValueType.SvrTotal, 1);
            animation.m_moveSpeed = 1;
            animation.ResetAnimator();
        }
    }

    /// <summary>What his things and his generals do for him ends when he falls.</summary>
    private static void RenewBuffs(SceneActor hero)
    {
        EquipSys.Instance.RefreshEquipBuff();
        LegendWeaponSys.Instance.RenewBuff();
        hero.SendActorComponentEvent(new ActorAddCardBuffEvent(
            MapMgr.Instance.isMystery() ? CCardSys.Instance.GetMysteryFightCardInstance() : CCardSys.Instance.GetCurrentFightCardInstance()));
    }

    private static void OnPlayerRevive(SCPackage msg)
    {
        if (msg.body?.revivePush is not { } push || ActorManager.Instance.GetActorByID(push.rid) is not SceneActor actor)
        {
            return;
        }
        var events = EventSys.Instance;
        actor.attributeComponent.SetHealth(push.hp);
        if (push.pos != null && !(actor.m_IsHero && MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou))
        {
            actor.viewComponent.position = push.pos.ToMetres();
        }
        if (actor.m_IsHero)
        {
            events.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.Resurrect, null);
            actor.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllExceptShopFlag));
            // The answer to his wish to rise may have come first.
            RenewBuffs(actor);
            if (!Instance.isSendingReviveMsg)
            {
                EndOffer();
            }
        }
        else if (ActorManager.Instance.GetHeroActor() is { } hero)
        {
            actor.m_ActorController?.Rise();
            if (actor.attributeComponent.camp != hero.attributeComponent.camp)
            {
                events.AddEventNow(Event.UI_Msg_UpdateCreatureHP, actor, true);
            }
            events.AddEventNow(Event.ActorRevive, actor);
        }
    }

    public sealed class revieInfo
    {
        public int retID;
        public bool isSafe;

        /// <summary>What the hero pays to rise on the spot; null where there is no such way.</summary>
        public ResReviveItem? btnInfo_coin, btnInfo_power, btnInfo_restart;

        /// <summary>What he rises with; 0 for nothing.</summary>
        public int crnt_buff_id;
    }
}
