namespace Client;

/// <summary>One challenge, from its start to the way back, and the opponent's generals and pets in it.</summary>
public sealed partial class ArenaSys
{
    private Opponent? m_challengeOpponent;
    private ArenaUserInfo? m_selfInfo, m_opponentInfo;
    private List<CCardSys.CCard> m_opponentCard = [];
    private List<PetSys.PetData> m_fightPets = [];
    private NPCActor? m_PetActor;
    private PetSys.PetData? m_petData;
    private int m_currFightIndex;

    /// <summary>The fight is decided: a second fall, or the clock, changes nothing.</summary>
    private bool _isReported;

    public static Opponent? GetChallengeOpponent() => Instance.m_challengeOpponent;

    public static ArenaUserInfo? GetSelfUserInfo() => Instance.m_selfInfo;

    public static ArenaUserInfo? GetOpponentUserInfo() => Instance.m_opponentInfo;

    public static List<CCardSys.CCard> GetOpponentCardInfo() => Instance.m_opponentCard;

    /// <summary>The hero's own general, for <see cref="ArenaPlayerCallCard"/>.</summary>
    public static CCardSys.CCard? GetSelfCard(int id) => CCardSys.Instance.GetEnableCardByID(id);

    /// <summary>The share of his health that a fighter has left.</summary>
    public static double GetHealth(long rid) =>
        Fighter(rid)?.attributeComponent.creatureData is { m_maxHP: > 0 } data ? Math.Clamp((double)data.m_currentHP / data.m_maxHP, 0, 1) : 1;

    public static void RequestChallengeFinish(bool win)
    {
        if (Instance is { m_challengeOpponent: { } opponent, _isReported: false } arena)
        {
            arena._isReported = true;
            arena.EndArenaFighting();
            arena.Report(opponent, win);
        }
    }

    public static void QuitArenaMap()
    {
        MapMgr.Instance.ExitCurMap(null);
        Instance.Quit();
        RefreshRedPoint();
    }

    public void RequestChallengeOpponent(Opponent oppo) =>
        MutexSys.Instance.ResolveSysMutex(MutexFlag.SingleFuben, () => RequestChallengeOpponentSendMsg(oppo));

    public void RequestChallengeOpponentSendMsg(Opponent oppo)
    {
        if (WindowRoot.m_hasWaitCall)
        {
            TimerSys.Instance.AddTimerEventByLeftTime(() => RequestChallengeOpponentSendMsg(oppo), 0.2f);
            return;
        }
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_ARENA_START, new() { arenaStartReq = new() { rid = oppo.rid, rank = oppo.rank } }, reply =>
        {
            if (reply.body?.arenaStartRsp is { } start)
            {
                (m_challengeOpponent, _isReported) = (oppo, false);
                StartChallengeOpponent(start.list);
            }
        });
    }

    public void StartChallengeOpponent(List<ArenaUserInfo> players)
    {
        const int InMysteryText = 3410164;
        const string Entered = "进入擂台";
        if (MapMgr.Instance.isMystery())
        {
            HandleErrorWindow.Tell(TextData.GetText(InMysteryText));
            return;
        }
        if (players.Count != 2)
        {
            return;
        }
        (m_selfInfo, m_opponentInfo) = (players.Find(player => player.rid == CAccMgr.Instance.RID), players.Find(player => player.rid != CAccMgr.Instance.RID));
        if (m_selfInfo == null || m_opponentInfo is not { } other)
        {
            return;
        }
        m_opponentCard = other.cards.ConvertAll(card => new CCardSys.CCard(card));
        m_fightPets = other.pets.ConvertAll(pet => new PetSys.PetData(pet, other.rid, other.model.name));
        MapMgr.Instance.GoAtOnceOrWhenReady(() => MapMgr.Instance.GoToMap(new(enPworldMapType.enPworldMapType_SingleArena, 0), null, false));
        DataEyeSys.Instance.SendCustomEvent(Entered);
        DataEyeSys.Instance.SendTarvoEventData("擂台", Entered);
    }

    public void ArenaPlayerCallCard(CCardSys.CCard card) =>
        GameStateTool.HandCallCard(card, ActorManager.Instance.GetHeroActor(), ConstantsData.GetValue(EnumConstants.Arena_CardCreatureLifeTime));

    /// <param name="refresh">Sends the opponent's first pet; otherwise his next.</param>
    public void SetOpponentPet(bool refresh)
    {
        if (m_opponentInfo == null || Fighter(m_opponentInfo.rid) is not { } carrier)
        {
            return;
        }
        m_currFightIndex = refresh ? 0 : m_currFightIndex + 1;
        var next = m_fightPets.ElementAtOrDefault(m_currFightIndex);
        if (m_PetActor?.m_SerialID is { } held && held == m_petData?.seq && held != next?.seq)
        {
            ActorManager.Instance.Destroy(held, false);
        }
        if (next != null)
        {
            (m_PetActor, m_petData) = (GameStateTool.InitPet(next, carrier), next);
        }
    }

    public void PetDeadHandle(long seq)
    {
        if (m_petData is { m_isNetInfo: false } pet && seq == pet.seq && seq == m_PetActor?.m_SerialID)
        {
            SetOpponentPet(false);
        }
    }

    /// <summary>Puts the opponent's pet on his side.</summary>
    public void UpdateFightPet()
    {
        if (m_petData != null && m_PetActor?.m_SerialID == m_petData.seq && Fighter(m_petData.m_carriaerRid) is { } carrier)
        {
            m_PetActor.attributeComponent?.camp = carrier.attributeComponent.camp;
        }
    }

    public void EndArenaFighting() => ((SceneSys.Instance.curSceneController as SceneSinglePlayerComponent)?.CurrentGameType as CArenaGameType)?.EndFight();

    public void DisplayFinishWindow(bool win, ArenaChallengeAward award) =>
        TarvoWindowMgr.Instance?.SetWindowStatusForLua(TarvoWindowEnum.arena_finish_ui_window, RessType.RT_Window, true, win ? 0 : 1, null, award);

    public void Quit()
    {
        m_selfInfo = null;
        m_opponentInfo = null;
        m_opponentCard = [];
        m_challengeOpponent = null;
    }

    private static SceneActor? Fighter(long rid) => ActorManager.Instance.GetActorByID(rid) as SceneActor;

    private void Report(Opponent opponent, bool win)
    {
        const int Won = 1, Lost = 2, InArena = 2, NotReportedText = 4036540;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_ARENA_FINISH, new() { arenaFinishReq = new() { status = win ? Won : Lost, rid = opponent.rid, rank = opponent.rank } },
            reply =>
            {
                var record = reply.body?.arenaBestRankChangePush;
                DisplayFinishWindow(win,
                    new() { challengeAward = reply.body?.arenaFinishRsp?.items ?? [], newHistoryRecord = record != null, newRecordAward = record?.item });
                RequestArenaDataLua(null);
                LuaRootSys.Instance.GetLuaSystem("ArtifactSys")?.CallLuaFunc("CheckRedPointOnArenaFinish", InArena);
                if (!win)
                {
                    WrapSys.PushStoreSys_AddHeroPushStore(InArena, 0);
                }
            },
            failCallBack: OfferWayOut, notConnectCB: OfferWayOut);

        void OfferWayOut()
        {
            if (m_challengeOpponent == opponent)
            {
                HandleErrorWindow.m_cancelCallBack = static (_, _) => QuitArenaMap();
                HandleErrorWindow.Ask(TextData.GetText(NotReportedText), () => Report(opponent, win), QuitArenaMap);
            }
        }
    }
}
