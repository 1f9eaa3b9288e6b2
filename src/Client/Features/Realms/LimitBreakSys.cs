namespace Client;

/// <summary>The ladder of realms. Each is reached through sections of tasks, and ends in a duel with the hero's double.</summary>
[RegisterSystem(typeof(LimitBreakSys), isInitNeed: false)]
public sealed class LimitBreakSys : TCoreSystem<LimitBreakSys>, IInitializeable, IResetable
{
    private const string Dot = "jingjie";

    /// <summary>The boxes that have been taken.</summary>
    private List<CSBreakStateGetSecBox>? m_rewardData;

    private bool _isAsking;

    /// <summary>Where the hero stands; null before the server has told.</summary>
    public LimitBreakData? m_LimitBreakData { get; private set; }

    /// <summary>The double's actor; 0 before the first duel.</summary>
    public long ImageRid { get; set; }

    /// <summary>The double's row.</summary>
    public int ImageResid { get; set; }

    public int ImageTaskid { get; set; }

    /// <summary>A new realm is being entered, or shown. The next task and the banner of a new level wait until the player has seen it.</summary>
    public bool IsBreakingThrough => _isAsking || IsOpen(TarvoWindowEnum.LimitBreakSucWindow) || IsOpen(TarvoWindowEnum.LimitBreakUnlockFuncWindow);

    private static ResBreakStateTask[] Sections => TableLoader.Instance.All<ResBreakStateTask>();

    private static IEnumerable<tarvo_resource.Task> ShownTasks => (TaskSys.Instance.GetNeedShowTasks() ?? []).Select(status => status.Row);

    private SceneActor? Image => ActorManager.Instance?.GetActorByID(ImageRid) as SceneActor;

    private ResBreakStateImage? ImageRow => TableLoader.Instance.Find<ResBreakStateImage>(ImageResid);

    public static List<ResBreakStateTask> SectionsOf(int stage) => [.. Sections.Where(row => row.ID.state == stage)];

    public static bool IsFinished(ResBreakStateTask section) => TaskSys.Instance.CheckIDCommitted(section.sectionlastTask);

    /// <summary>A value below 0 stands for tenths of a percent.</summary>
    public static string BonusOf(AttributeStruct bonus) => bonus.value < 0 ? $"+{-bonus.value / 10}%" : $"+{bonus.value}";

    /// <summary>The double is seen only from nearby, and a land is large. The hero speaks to him when he has come: buttons may hide him from a click.</summary>
    public static void WalkToImage(tarvo_resource.Task duel)
    {
        const float StopDistance = 5;
        if (TableLoader.Instance.Find<ResBreakStateImage>(duel.param_1) is { } row)
        {
            BaseUI.AddNavTarget(row.name);
            EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos,
                new SceneNavRequest(new(row.bornPosx, row.bornPosy, row.bornPosz), Meet, StopDistance, SceneNavType.Manual));
        }
    }

    public void Init()
    {
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, CheckBreakAwardCanGet);
        EventSys.Instance.AddHandler(Event.LimitBreakTaskComplete, RefreshLimitBreakData);
        EventSys.Instance.AddHandler(Event.EndCreateScene, CheckNeedGenImage);
    }

    public void Reset()
    {
        m_LimitBreakData = null;
        m_rewardData = null;
        ImageRid = 0;
        _isAsking = false;
    }

    public void InitData() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_DATA, new(), answer =>
    {
        if (answer.body?.breakStateData is { } data)
        {
            m_rewardData = data.got_sec_boxes;
            SetDataPhaseAndProgressByStage(data.level);
        }
    });

    public void UpdateDataAfterTaskFinished() => InitData();

    /// <param name="stage">Counts only while there is no record.</param>
    public void SetDataPhaseAndProgressByStage(int stage)
    {
        var (data, last) = (m_LimitBreakData ??= new() { stage = stage }, Array.FindLast(Sections, IsFinished)?.ID);
        data.progress = Math.Max(GetCurrentLimitBreakTask() % 10, 0);
        data.phase = last != null && last.section < GetStageContainPhaseNum(last.state) ? last.section : 0;
        RefreshRedPoint();
    }

    public LimitBreakData? GetLBData() => m_LimitBreakData;

    public int GetCurrentLimitBreakTask() => ShownTasks.Where(row => row.type == TaskKind.Realm).Select(row => row.ID).DefaultIfEmpty().Max();

    public tarvo_resource.Task? GetCurrentImageTask() => ShownTasks.FirstOrDefault(row => row.completeType == Completion.Duel);

    public int GetPreTaskID(int taskId) => TableLoader.Instance.Find<tarvo_resource.Task>(taskId)?.pretask ?? 0;

    public int GetStageContainPhaseNum(int stage) => Sections.Count(row => row.ID.state == stage);

    public int GetBreakStateTaskNum(int stage, int section) => SectionsOf(stage).Find(row => row.ID.section == section)?.sectiontaskNum ?? 0;

    public ResBreakState? GetBreakStateCfgByState(int stage) => TableLoader.Instance.Find<ResBreakState>(stage);

    /// <summary>The box has not been taken; whether it has been earned is another matter.</summary>
    public bool CheckRewardCanBeRecieve(int stage, int section) => m_rewardData?.Exists(box => (box.level, box.sec) == (stage, section)) != true;

    public bool CheckBreakAwardByStage(int stage) => SectionsOf(stage).Exists(HasBoxWaiting);

    public bool CheckBreakAwardCanGet() => Array.Exists(Sections, HasBoxWaiting);

    public bool HasBoxWaiting(ResBreakStateTask section) => IsFinished(section) && CheckRewardCanBeRecieve(section.ID.state, section.ID.section);

    /// <summary>0 when there is no next realm.</summary>
    public int GetNextBreakOpenLevel() =>
        ConstantsData.CheckFunctionIsOn(EnumFunctionID.LimitBreak) ? GetBreakStateCfgByState((m_LimitBreakData?.stage ?? 0) + 1)?.openLevel ?? 0 : 0;

    public void SendRecieveRewardReq(int stage, int section, Action? callback)
    {
        CSBreakStateGetSecBox box = new() { level = stage, sec = section };
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_GET_SEC_BOX, new() { breakStateGetSecBox = box }, _ =>
        {
            (m_rewardData ??= []).Add(box);
            RefreshRedPoint();
            callback?.Invoke();
        });
    }

    /// <summary>Handing in that task leads to the next realm.</summary>
    public bool IsLastBeforeBreak(int task) => GetBreakStateCfgByState((m_LimitBreakData?.stage ?? 0) + 1)?.needTask == task;

    /// <summary>Says where to go on when a handed-in task was a section's last.</summary>
    public static void TellOfSection(int task)
    {
        const int SectionDone = 4041011;
        if (Array.Find(Sections, row => row.sectionlastTask == task) is { } section)
        {
            BaseUI.ShowTips(SectionDone, section.sectionName);
        }
    }

    public void SendLimitBreakReq()
    {
        _isAsking = true;
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_REQ, new(), answer =>
        {
            if (answer.body?.breakStateReqAck is not { } reached)
            {
                _isAsking = false;
                return;
            }
            m_LimitBreakData = new() { stage = reached.level };
            ActorManager.Instance?.GetHeroActor()?.attributeComponent.scenePlayerData?.m_limitBreakLevel = reached.level;
            EventSys.Instance.AddEvent(Event.UpdatePlayerInSceneLabel, null);
            // Some ornaments wait for a realm.
            EventSys.Instance.AddEvent(Event.RoleEquipChange);
            EventSys.Instance.AddEvent(Event.LimitBreakTaskComplete);
            TimerSys.Instance.AddWaitUntilEvent(
                ShowBreak, static () => !IsOpen(TarvoWindowEnum.tip_lvlup_ui_window) && !HandleMessageTopLabelWindow.IsSpeaking);
        }, () => _isAsking = false);
    }

    /// <summary>Lets the double of a duel appear, unless he is there or belongs on another map.</summary>
    public void CallImage(tarvo_resource.Task? duel)
    {
        if (duel != null && Image == null && TableLoader.Instance.Find<ResBreakStateImage>(duel.param_1) is { } row && row.map == MapMgr.Instance.CurrentMapID)
        {
            (ImageRid, ImageResid, ImageTaskid) = (SceneSys.Instance.GetSerailID(-1), duel.param_1, duel.ID);
            GameActorManager.ThisInstance.OnCreatePlayer(new(row, ImageRid));
        }
    }

    public void HandleImageDead()
    {
        if (Image is { } image && image.GetActorComponent<ActorBubbleComponent>() is { } bubbles && ImageRow is { } row)
        {
            bubbles.bubbleAllTime = true;
            bubbles.ShowBubble(image, new(row.deathbubble));
        }
        if (TaskSys.Instance.GetTaskById(ImageTaskid)?.m_task is { } duel)
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BREAK_STATE_PHASE_FINISH, new() { breakStatePhaseFinish = new() { id = duel.param_1 } },
                static _ => { });
        }
    }

    /// <summary>He goes back to his place, and waits for another try.</summary>
    public void HandleImageKillHero()
    {
        const float StopDistance = 0.5f;
        if (Image is not { } image)
        {
            return;
        }
        if (ImageRow is { } row)
        {
            image.SendStateEvent(new NavEvent
            {
                m_desPos = new(row.bornPosx, row.bornPosy, row.bornPosz),
                m_stopDis = StopDistance,
                m_navType = SceneNavType.AutoFight
            });
        }
        image.attributeComponent.camp = CampType.GreenCamp;
        PVPSys.Instance.CheckShowPlayerHP(image);
    }

    public void HandleImageFallDown() => ActorManager.Instance.Destroy(ImageRid, false);

    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance?.CheckWindowOpen(window) == true;

    private static void Meet(bool hasArrived)
    {
        if (hasArrived)
        {
            Instance.Image?.SendActorComponentEvent(new ActorClickEvent());
        }
    }

    private void ShowBreak()
    {
        if (_isAsking)
        {
            _isAsking = false;
            BaseUI.OpenWindow(TarvoWindowEnum.LimitBreakSucWindow);
        }
    }

    private void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    private void RefreshLimitBreakData()
    {
        if (m_LimitBreakData != null)
        {
            SetDataPhaseAndProgressByStage(m_LimitBreakData.stage);
        }
    }

    private void CheckNeedGenImage() => CallImage(GetCurrentImageTask());

    [ScriptVisible]
    public sealed class LimitBreakData
    {
        /// <summary>The highest realm reached.</summary>
        public int stage;

        /// <summary>The highest finished section of the next; 0 again once all are.</summary>
        public int phase;

        /// <summary>The step within the present section.</summary>
        public int progress;
    }
}
