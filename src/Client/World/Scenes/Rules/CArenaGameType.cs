using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>The rules of the duel against what the server has kept of another player.</summary>
public sealed class CArenaGameType : CBaseGameType
{
    private const int SecondCardConstant = 908407, ThirdCardConstant = 908408;

    private readonly float OpponentCardLifeTime = ConstantsData.GetValue(EnumConstants.Arena_CardCreatureLifeTime);
    private PlayerActor? m_opponentActor;
    private bool m_beginFight;
    private Routine? m_opponentCallSecondCard, m_opponentCallThirdCard;

    public override void InitGameScene()
    {
        m_gameTool.InitCamera();
        CreateFighter(ArenaSys.GetSelfUserInfo(), PointType.PT_Player);
        if ((m_opponentActor = CreateFighter(ArenaSys.GetOpponentUserInfo(), PointType.PT_PlayerMonster)) is { } opponent)
        {
            opponent.SendActorComponentEvent(new ActorAddCardBuffEvent(ArenaSys.GetOpponentCardInfo()));
            opponent.attributeComponent.camp = CampType.BlueCamp;
            ArenaSys.Instance.SetOpponentPet(true);
        }
        m_beginFight = false;
        EventSys.Instance.AddHandler(Event.AreanFightStart, BeginFight);
    }

    public override void FinishLoadScene()
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.arena_fight_ui_window, true);
        GameState.SetLevelStateType(LevelState.Level_Normal, true);
        ActorManager.Instance.ActorDestroyEvent.RegisterHandler(HandleCardCreatureDestroy);
    }

    public override void HandleActorFall(SceneActor actor)
    {
        if (actor is PlayerActor)
        {
            TellBoth(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllExceptShopFlag));
        }
    }

    public override void HandlePlayerFall(PlayerActor player)
    {
        EventSys.Instance.AddEventNow(Event.GamePause, true);
        EndFight();
        ArenaSys.RequestChallengeFinish(!player.m_IsHero);
    }

    public void EndFight()
    {
        GameState.SetLevelStateType(LevelState.Level_Complete, true);
        EventSys.Instance.AddEvent(Event.AreanFightOver);
        TellBoth(new ActorAIEvent(false));
        StopCalls();
    }

    public override void Leave()
    {
        base.Leave();
        StopCalls();
        ActorManager.Instance.ActorDestroyEvent.UnRegisterHandler(HandleCardCreatureDestroy);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.arena_fight_ui_window, false);
    }

    private static void HandleCardCreatureDestroy(BaseSceneActor actor)
    {
        if (actor is NPCActor { attributeComponent: { creatureData: MonsterData { m_cardData: { } card }, parent: { } owner } })
        {
            EventSys.Instance.AddEventNow(Event.CardCreatureDestoryInArena, card, owner.m_SerialID);
        }
    }

    private PlayerActor? CreateFighter(ArenaUserInfo? record, PointType type)
    {
        if (record == null || m_gameTool.GetFirstMapItemOfType(type) is not { } start)
        {
            return null;
        }
        return GameActorManager.ThisInstance.OnCreatePlayer(
            new(record) { m_pos = start.m_position.GetVector3(), m_rotation = start.m_rotation.GetVector3(), m_pointType = type });
    }

    private void BeginFight()
    {
        if (m_beginFight)
        {
            return;
        }
        m_beginFight = true;
        TellBoth(new ActorAIEvent(true));
        var cards = ArenaSys.GetOpponentCardInfo();
        Routine? Call(int index, float delay) => index < cards.Count ? GameRoot.StartMonoCoroutine(CallCard(cards[index], delay)) : null;
        Call(0, 0);
        m_opponentCallSecondCard = Call(1, ConstantsData.GetValue(SecondCardConstant));
        m_opponentCallThirdCard = Call(2, ConstantsData.GetValue(ThirdCardConstant));
        ArenaSys.Instance.UpdateFightPet();
    }

    private IEnumerator CallCard(CCardSys.CCard card, float delay)
    {
        while (delay > 0)
        {
            yield return null;
            delay -= SceneSys.Instance.GameIsPause ? 0 : Clock.Delta;
        }
        GameStateTool.HandCallCard(card, m_opponentActor, OpponentCardLifeTime);
    }

    private void StopCalls()
    {
        m_opponentCallSecondCard?.Stop();
        m_opponentCallThirdCard?.Stop();
        m_opponentCallSecondCard = m_opponentCallThirdCard = null;
    }

    private void TellBoth<T>(T message)
        where T : struct, IActorComponentEvent
    {
        Hero?.SendActorComponentEvent(message);
        m_opponentActor?.SendActorComponentEvent(message);
    }
}
