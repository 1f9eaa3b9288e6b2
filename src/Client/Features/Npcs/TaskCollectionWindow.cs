/*
 * Drives the gathering window from the offer of a point to the end of its work. InitWindow is the
 * way in and out: on opening, its state number picks the button, the bar or the running light
 * through InitWindowDetial, and on closing OnClosed resets the run. A press by the player, by
 * AutoCollection or by CountDown ends in HanldeActBtnClick, which hands an actor to
 * Points.GoToCollection; the work counts as begun once InitWindowDetial sees a working state.
 * OnFrame advances the countdown, the clock of the running light and the bar, in that order.
 * m_curCollection and m_curShowData outlive a close, because the finish still reads them.
 */
namespace Client;

/// <summary>
/// Gathering on the screen: the button beside a point, the bar that fills, or the light that runs over five qualities. Its state is a
/// <see cref="CollectionActType"/>. This file has the button; .Bar.cs the work and its report, .Marquee.cs the qualities.
/// </summary>
public sealed partial class TaskCollectionWindow : WindowRoot
{
    private const int CountdownConstant = 501320, None = -1;

    /// <summary>Kinds of points with rules of their own.</summary>
    private const int PetToCatch = 4001, NeverAuto = 91103, NeverCounted = 91105;

    /// <summary>Values of collType with rules of their own.</summary>
    private const int Intelligence = 1, Creature = 5;

    /// <summary>
    /// Null means that no bar is running, and StepBar then does nothing. The running light doesn't
    /// set it and ends through its own routine.
    /// </summary>
    private Action? m_onUpdate;
    private Node? m_informationTrans, m_scheduleTrans, m_sliderTrans, m_chooseTrans, m_resultTrans, m_getItemTrans, m_actBtnTrans, m_plusTrans, m_numLabelTrans;
    private ProgressBar? m_scheduleSlider;
    private TweenPosition? m_resultTween;
    private List<Node?> m_icoTransList = [];
    private CollectionActType m_curActType = CollectionActType.CAT_NON;
    private CollectShowData? m_curShowData;
    /// <summary>
    /// The state of the last close. SYS_AUTO_CLOSE_STATE makes the next InitWindow close at once,
    /// unless EndCreateScene has set this back to 0 by then.
    /// </summary>
    private int m_lastCloseState;
    private int m_closeTimer = None;
    private ResSceneCollection? m_curCollection, m_preCollection;
    private bool _isInCollecting;

    /// <summary>Seconds until the button presses itself, and how many they are at first.</summary>
    private float m_CountDown, m_DeadCount;

    /// <summary>Auto play pressed the button, and goes on afterwards.</summary>
    private bool isAutoCollection;

    public bool isInCollecting => _isInCollecting;

    /// <summary>Something has come of it, and is still to be read.</summary>
    public bool IsShowingResult => !canCloseWindow;

    protected override int SpecialDepth => 2;

    private static TaskCollectionSys Points => TaskCollectionSys.Instance;

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        if (!open)
        {
            OnClosed(state);
            return;
        }
        m_CountDown = m_DeadCount;
        if (m_lastCloseState == SYS_AUTO_CLOSE_STATE)
        {
            // What asks for it belongs to the scene that is gone.
            CloseSelf();
            return;
        }
        // A close timer left from the last report would otherwise shut the button that has just
        // been opened.
        CancelClose();
        m_curActType = (CollectionActType)state;
        InitWindowDetial();
        // InitWindowDetial may have closed the window again, for instance when the point is in no
        // task; the button is then neither locked nor pressed.
        if (m_open)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_LockActBtn, true);
            AutoCollection();
        }
        m_lastCloseState = 0;
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "actBtn")
        {
            // A press by hand is the player's own, so auto play isn't restarted when the work
            // ends.
            isAutoCollection = false;
            HanldeActBtnClick();
        }
    }

    public void InitWindowDetial()
    {
        // The hero brushes past a second point while he works at the first: that one is what gets reported.
        if (m_curActType == CollectionActType.CAT_ACTBTN && isInCollecting)
        {
            // m_curCollection and m_curShowData stay as they are, so the bar goes on with the
            // first row. Work at an AlwaysInTask point gives way if the new target is a LockedBox.
            m_preCollection = m_curCollection;
            if (CheckNeedInterruptCollectState())
            {
                InterruptCollection();
            }
            return;
        }
        m_curShowData = UITempDataPool.GetData(EnumUITempData.ETD_CollectionData) as CollectShowData;
        (m_preCollection, m_curCollection) = (m_curCollection, Points.TargetCollection);
        SetActive(GetTrans(m_scheduleTrans, "fx_caijiUI"), false);
        if (m_curActType == CollectionActType.CAT_ACTBTN)
        {
            SetShowActBtnSection();
            if (m_open && m_curCollection?.collectionType == TaskCollectionSys.PressedInAutoPlay)
            {
                AutoCollection();
            }
        }
        else if (m_curActType is CollectionActType.CAT_DIALOG or CollectionActType.CAT_COLLECT)
        {
            (_isInCollecting, m_breakTime) = (true, 0);
            SetCollectActorState(ActorCollectionState.Collecting);
            // The flag is up before either section is prepared: without data SetPaomadengSection
            // calls InterruptCollection, which undoes the work just while the flag is set.
            if (m_curActType == CollectionActType.CAT_DIALOG)
            {
                SetPaomadengSection();
            }
            else
            {
                SetCollectSection();
                SetActive(m_actBtnTrans, false);
            }
        }
        // Read last, because the section may have broken the work off already. A button gets
        // false, so a slider left full can't finish anything.
        canStop = isInCollecting;
    }

    public void SetShowActBtnSection()
    {
        if (m_curCollection is not { } row || !Points.IsCollectionInTask(row))
        {
            CloseSelf();
            return;
        }
        SetActive(m_actBtnTrans, true);
        ShowSchedule(withSlider: false);
        SetSlider(GetTrans(m_actBtnTrans, "slider_CountDown"), 0);
        SetActBtnInfo(m_curShowData, row.autoCollect == 1 ? "" : row.textBeforeCollect);
    }

    public void SetActBtnInfo(CollectShowData? data, string title)
    {
        if (data == null)
        {
            return;
        }
        SetLabel(GetTrans(m_actBtnTrans, "name"), data.collectionName);
        // The button writes to collectTitle, the other states to title. For the running light
        // neither caption is switched on or off.
        var (caption, other) = (GetTrans(m_scheduleTrans, "title"), GetTrans(m_scheduleTrans, "collectTitle"));
        if (m_curActType == CollectionActType.CAT_ACTBTN)
        {
            (caption, other) = (other, caption);
        }
        if (m_curActType is CollectionActType.CAT_ACTBTN or CollectionActType.CAT_COLLECT)
        {
            SetActive(caption, true);
            SetActive(other, false);
        }
        SetActive(GetTrans(m_scheduleTrans, "fx_kecaijiUI"), title.Length > 0);
        SetLabel(caption, title.Length > 0 ? title : data.collectStr);
        if (data.icon.Length > 0)
        {
            SetSprite(GetTrans(GetTrans(m_actBtnTrans, "collect"), "ico"), data.icon);
        }
        // With a cost_id of 0 both number and plus are hidden. With a cost, owning 3 shows the 3,
        // and owning none shows the plus.
        var cost = m_curCollection?.cost_id ?? 0;
        var owned = cost >= 1 ? PackSys.Instance.GetSPItemCountByID(cost) : 0;
        SetActive(m_numLabelTrans, owned >= 1);
        SetLabel(m_numLabelTrans, owned);
        SetActive(m_plusTrans, cost >= 1 && owned < 1);
    }

    /// <summary>Auto play presses the button, but tries no lock without a key.</summary>
    public void AutoCollection()
    {
        if (!isInCollecting && ActorManager.Instance.GetHeroActor() is { ActiveState: not DeadState } player
            && player.GetActorComponent<ActorAIComponent>() is { EnableAI: true } ai
            && m_curCollection is { ID.type: not NeverAuto, collType: not Creature, collectionType: not TaskCollectionSys.AlwaysInTask } row
            && !(row is { collectionType: TaskCollectionSys.LockedBox, cost_id: > 0 } && PackSys.Instance.GetSPItemCountByID(row.cost_id) < 1))
        {
            var rode = IsRiding();
            HanldeActBtnClick();

            // One who rides gets off first, and begins when the server knows.
            var getsOff = rode && !IsRiding();
            // It counts as auto work if he has just got off, or if the press has switched the AI
            // off. A press that leaves the AI running needs no restart later.
            isAutoCollection = getsOff || !ai.EnableAI;
            if (!getsOff && !Points.IsAtWork)
            {
                // He carries the best already.
                EndAutoCollection(goesOn: true);
            }
        }
    }

    public void HanldeActBtnClick()
    {
        if (m_curCollection is not { } row)
        {
            return;
        }
        // A missing item ends the press with a tip. A locked box passes, since its key is asked
        // for after the work, when SendCollectReq opens the key window.
        if (row is { cost_id: > 0, collectionType: not TaskCollectionSys.LockedBox } && PackSys.Instance.GetSPItemCountByID(row.cost_id) < 1)
        {
            ShowItemTips(row.cost_id, 1);
            return;
        }
        // These kinds, and the two in the next case, skip the test for a task and for work in
        // progress, so both cases must come before it.
        if (IsKnownBySerial(row))
        {
            Points.GoToCollection(TargetBySerial());
        }
        else if (row.ID.type == PetToCatch || row.collectionType == TaskCollectionSys.AlwaysInTask)
        {
            Points.GoToCollection(Points.TargetCollectActor);
        }
        else if (!Points.IsCollectionInTask(row) || isInCollecting)
        {
            return;
        }
        else
        {
            var isLevel = MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleFuben;
            Points.GoToCollection(isLevel ? Points.TargetCollectActor : TaskCollectionSys.ActorOf(row.ID));
        }
        SetActBtnInfo(m_curShowData, "");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_InterruptCollection, HandleInterruptCollection);
        events.AddHandler(Event.OnTriggerCollection, ShowSceneObjectActBtn);
        events.AddHandler(Event.UI_Msg_BeAttacked, HandleBeAttacked);
        events.AddHandler(Event.BagChange, HandleBagChange);
        events.AddHandler(Event.EndCreateScene, HandleResetParam);
        m_informationTrans = GetTrans("paomadeng");
        m_scheduleTrans = GetTrans("actionSchedule");
        m_resultTrans = GetTrans("collectResult");
        m_getItemTrans = GetTrans("getItem");
        (m_sliderTrans, m_actBtnTrans, m_chooseTrans) = (GetTrans(m_scheduleTrans, "slider"), GetTrans(m_scheduleTrans, "actBtn"),
            GetTrans(m_informationTrans, "choose"));
        (m_plusTrans, m_numLabelTrans) = (GetTrans(m_actBtnTrans, "plus"), GetTrans(m_actBtnTrans, "num"));
        (m_scheduleSlider, m_resultTween) = (m_sliderTrans?.Get<ProgressBar>(), m_resultTrans?.Get<TweenPosition>());
        // Node ico1 lands at index 0 and ico5 at index 4, so a quality is its index plus 1.
        m_icoTransList = [.. Enumerable.Range(1, Qualities).Select(quality => GetTrans(m_informationTrans, $"ico{quality}"))];
        m_DeadCount = ConstantsData.GetValue(CountdownConstant);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        CountDown();
        // HandlePaomadengResult compares this clock with its end time, so it must advance even
        // when no bar is running.
        m_lastUpdateTime += Clock.Delta;
        StepBar();
        // Checked after StepBar, so work that ended in this frame counts as ended. During work the
        // distance isn't tested.
        if (m_open && m_actBtnTrans is { Active: true } && !isInCollecting && !IsHeroNear())
        {
            CloseSelf();
        }
    }

    private static bool IsRiding() => ActorManager.Instance.GetHeroActor() is PlayerActor { mountComponent.IsRide: true };

    /// <summary>The server places several of one kind.</summary>
    private static bool IsKnownBySerial(ResSceneCollection row) => row.ID.type is NeverCounted or 7101 or 5050 or 8011 or 8012;

    /// <summary>
    /// Null when the actor is gone or is no SceneActor, which SendCollectReq reads as a point that
    /// is gone.
    /// </summary>
    private static SceneActor? TargetBySerial() => ActorManager.Instance.GetActorByID(Points.TargetCollection_seq) as SceneActor;

    private void OnClosed(int state)
    {
        (m_lastCloseState, _isInCollecting, canCloseWindow) = (state, false, true);
        Points?.StopCollectingMusic();
        m_onUpdate = null;
        // The light stops before EndDraw saves what it had drawn, so the two don't both handle one
        // quality.
        StopRoutines();
        if (state == SYS_AUTO_CLOSE_STATE)
        {
            // This state ends auto work. On other closes the flag must survive, because
            // UpdateCollect closes the window before HandleDoneCollect reads it.
            isAutoCollection = false;
        }
        else
        {
            EndDraw();
            EventSys.Instance.AddEventNow(Event.UI_Msg_LockActBtn, false);
            CancelClose();
        }
    }

    private void ShowSchedule(bool withSlider)
    {
        SetActive(m_scheduleTrans, true);
        SetGray(m_scheduleTrans, false);
        Array.ForEach([m_resultTrans, m_informationTrans, m_getItemTrans], node => SetActive(node, false));
        SetActive(m_sliderTrans, withSlider);
        SetActive(GetTrans(m_scheduleTrans, "title"), true);
    }

    /// <summary>It presses once: a tip that something is missing must not come again with every frame.</summary>
    private void CountDown()
    {
        // At 0 or below the countdown rests until InitWindow refills it, so a constant of 0 means
        // no press at all. During work it pauses.
        if (m_curCollection is not { autoTaskCollection: 1 } row || isInCollecting || m_CountDown <= 0)
        {
            return;
        }
        m_CountDown -= Clock.Delta;
        // With 5 seconds at first and 2 left the slider shows 0.4; when the time is up it jumps to
        // 1.
        SetSlider(GetTrans(m_actBtnTrans, "slider_CountDown"), m_CountDown > 0 ? m_CountDown / m_DeadCount : 1);
        // For NeverCounted the slider still runs, but no press follows.
        if (m_CountDown <= 0 && row.ID.type != NeverCounted)
        {
            HanldeActBtnClick();
        }
    }

    /// <summary>
    /// The reach is the x of the third bornPos entry plus 1: an x of 3 allows 4 units, and a row
    /// with fewer entries allows 1. FromArea and OpenAnywhereScene skip the distance, but without a
    /// row or a target the answer is still false.
    /// </summary>
    private bool IsHeroNear() =>
        m_curCollection is { } row && Points.TargetCollectActor is { } point
        && (row.sceneID is TaskCollectionSys.FromArea or OpenAnywhereScene
            || Vector3.Distance(ActorManager.Instance.GetHeroPos(), point.viewComponent.position) <= (row.bornPos.ElementAtOrDefault(2)?.x ?? 0) + 1);

    private void HandleResetParam() => m_lastCloseState = 0;

    /// <summary>The hero has left a point, or it notices him anew.</summary>
    private void ShowSceneObjectActBtn(SceneObjectType kind)
    {
        // Just None closes; other kinds change nothing here. Work, or a result on show, is left to
        // end by itself.
        if (m_open && kind is SceneObjectType.None && !isInCollecting && !IsShowingResult)
        {
            CloseSelf();
        }
    }

    private void HandleBagChange()
    {
        // A changed bag may alter the number or the plus. SetShowActBtnSection also closes the
        // window if the row is no longer in a task.
        if (m_open && !isInCollecting && !IsShowingResult)
        {
            SetShowActBtnSection();
        }
    }

    /// <summary>What the window shows of a gathering.</summary>
    public sealed class CollectShowData
    {
        /// <summary>In milliseconds.</summary>
        public float collectTime;
        public int collType;
        public string collectStr = "", collectionName = "";
        public Action<bool>? afterCB;
        public string icon = "";

        /// <summary>Where the running light stops, and where it starts; from 0.</summary>
        public int stopIndex, minIndex;
        public List<string> iconList = [], frameList = [];
        public bool isRepeat;
    }
}
