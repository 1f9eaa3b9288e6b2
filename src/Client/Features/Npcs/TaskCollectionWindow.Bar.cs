/*
 * Runs a timed gathering from the first frame of its bar to the request that goes to the server.
 * SetCollectSection arms m_onUpdate, StepBar invokes it, and UpdateCollect fills the slider, which
 * StepBar then reads to call StopColleciton once. From there HandleDoneCollect raises the events
 * and lets SendCollectReq choose the message. InterruptCollection is the other way out and drops
 * the work unreported. The report and its answer share m_closeTimer, which is cancelled before it
 * is set again.
 */
namespace Client;

/// <summary>The bar that fills while the hero works, what breaks it off, and the report to the server.</summary>
public partial class TaskCollectionWindow
{
    private const int OpenAnywhereScene = 20007, OpenedByAreaScene = 20006;
    private const int DoneText = 6111000, DoneTold = 600;
    private const float SecondsToDone = 0.2f, SecondsToClose = 2;

    /// <summary>The bar's length in seconds; for the running light, when it ends.</summary>
    private float m_collectTime;
    private float m_curTime;

    /// <summary>Hits that the hero has taken at this work.</summary>
    private int m_breakTime;
    private SceneActor? hero;
    /// <summary>
    /// canStop lets a full bar count once: InitWindowDetial arms it and StepBar clears it.
    /// canCloseWindow is false while a drawn quality is on show, which keeps InterruptCollection
    /// from closing the window.
    /// </summary>
    private bool canStop = true, canCloseWindow = true;

    public void SetCollectSection()
    {
        (m_onUpdate, hero) = (UpdateCollect, ActorManager.Instance.GetHeroActor());
        ShowSchedule(withSlider: true);
        SetActBtnInfo(m_curShowData, "");
        m_scheduleSlider?.Value = 0;
        (m_curTime, m_collectTime) = (0, (m_curShowData?.collectTime ?? 0) / 1000);
        // The data is in milliseconds, so 3000 gives a bar of 3 seconds. With 0, or without data,
        // the bar is hidden and the work is done at the first update.
        SetActive(m_scheduleTrans, m_collectTime > 0);
    }

    public void UpdateCollect()
    {
        // A missing hero, or one below 1 HP, ends the work. goesOn is false so that auto play
        // isn't started again, and the return keeps the bar from filling further.
        if (hero?.attributeComponent?.creatureData is not { m_currentHP: >= 1 })
        {
            InterruptCollection(goesOn: false);
            CloseSelf();
            return;
        }
        m_curTime += Clock.Delta;
        // At 1.5 of 3 seconds this gives 0.5. A length of 0 gives 1 directly, which avoids the
        // division and lets StepBar finish in the same frame.
        m_scheduleSlider?.Value = m_collectTime > 0 ? m_curTime / m_collectTime : 1;
        if (m_curTime >= m_collectTime)
        {
            // The window closes before the work is wound up: StepBar reads the full slider next
            // and calls StopColleciton, which still needs m_curCollection and m_curShowData.
            // Closing must therefore leave those two alone.
            CloseSelf();
        }
    }

    /// <summary>The bar is full.</summary>
    public void StopColleciton()
    {
        _isInCollecting = false;
        // Taken now because the default case reports 0.2 seconds later, when a new opening may
        // have replaced these fields.
        var (row, data, isOneKey) = (m_curCollection, m_curShowData, Points.isOneKeyToCollect);
        StopCollectAnim();
        switch (row?.collType)
        {
            case null:
                break;
            case Creature:
                HandleDoneCollect(row, data, isOneKey);
                SetCollectActorState(ActorCollectionState.Collectable);
                CloseSelf();
                break;
            case Intelligence:
                // Nothing is reported for this kind; the task refresh that was held back is
                // released instead.
                TaskSys.Instance.needDelayRefresh = false;
                TaskSys.Instance.DelayReferesh();
                SetCollectActorState(ActorCollectionState.Collectable);
                break;
            default:
                // Off and on again, so that the node is activated anew even if it was still
                // active.
                SetActive(GetTrans(m_scheduleTrans, "fx_caijiUI"), false);
                SetActive(GetTrans(m_scheduleTrans, "fx_caijiUI"), true);
                TimerSys.Instance.AddTimerEventByLeftTime(
                    () =>
                    {
                        // The point comes to rest first: a level's objective may wake it again at once.
                        if (!IsDestroyed)
                        {
                            SetCollectActorState(ActorCollectionState.Collected);
                            HandleDoneCollect(row, data, isOneKey);
                        }
                    },
                    SecondsToDone);
                break;
        }
    }

    public void RestartAI()
    {
        // Callers that need the old value of isAutoCollection must read it first, since it is
        // cleared here.
        ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ActorAIEvent(true));
        isAutoCollection = false;
    }

    /// <summary>Auto play that has pressed the button goes on, or is over for good.</summary>
    public void EndAutoCollection(bool goesOn)
    {
        if (isAutoCollection && goesOn)
        {
            RestartAI();
        }
        isAutoCollection = false;
    }

    /// <param name="goesOn">Auto play may go on: the player himself has not taken over.</param>
    public void InterruptCollection(bool goesOn = true)
    {
        // Without work in progress there is nothing to undo, and just the state and the window are
        // dealt with. Clearing m_onUpdate stops StepBar before the bar can count as full.
        if (isInCollecting)
        {
            (_isInCollecting, m_onUpdate, Points.isOneKeyToCollect) = (false, null, false);
            StopCollectAnim();
            SetCollectActorState(ActorCollectionState.Collectable);
            EndAutoCollection(goesOn);
        }
        m_curActType = CollectionActType.CAT_NON;
        if (canCloseWindow && m_open)
        {
            CloseSelf();
        }
    }

    /// <summary>A box with a lock goes before what can be gathered at any time.</summary>
    public bool CheckNeedInterruptCollectState() =>
        m_preCollection?.collectionType == TaskCollectionSys.AlwaysInTask && Points.TargetCollection?.collectionType == TaskCollectionSys.LockedBox;

    public static void SetCollectActorState(ActorCollectionState state) =>
        Points.TargetCollectActor?.SendActorComponentEvent(new UpdateCollectionStateEvent(state));

    public static void StopCollectAnim() => ActorManager.Instance.GetHeroActor()?.SendStateEvent(IdleEvent.Default);

    private static void OpenItem(SceneActor point) => MapNetSys.Instance.SendMsgToPVPSrv(
        CS_CMD.CS_AREA_CMD_ITEM_OPEN, new() { itemOpen = new() { seq = point.m_SerialID } },
        _ =>
        {
            PackSys.Instance.m_isNeedDelayRefresh = true;
            PackSys.Instance.showDelayBagChangeData();
            PackSys.Instance.m_isNeedDelayRefresh = false;
        },
        refusal =>
        {
            // The server no longer has the item, so the local actor is removed too; other refusals
            // pass without a word here.
            if (refusal.head?.errno == (int)CS_ERRNO.ERRNO_ITEM_IS_NOT_EXIST)
            {
                ShowTips(refusal.head.errno);
                ActorManager.Instance.Destroy(point.m_SerialID, false);
            }
        });

    private void StepBar()
    {
        if (m_onUpdate == null)
        {
            return;
        }
        // A catch holds while the pet is in view and active and the hero is still in the skill of
        // the Collect key. Once one of these fails, the work is broken off.
        if (m_curCollection?.ID.type == PetToCatch
            && (Points.TargetCollectActor is not { viewComponent: not null, gameObject.Active: true }
                || hero?.ActiveState is not SkillState { CurrentCombo.m_triggerKey: SkillKey.Collect }))
        {
            InterruptCollection();
        }
        // Tested again because InterruptCollection may just have cleared it.
        m_onUpdate?.Invoke();
        if (m_scheduleSlider?.Value >= 1 && canStop)
        {
            canStop = false;
            StopColleciton();
        }
    }

    private void HandleDoneCollect(ResSceneCollection row, CollectShowData? data, bool isOneKey)
    {
        // An offline map skips the report, but the sound and both events below come all the same.
        if (MapMgr.Instance.CurrentMapIsOnlion && SendCollectReq(row, isOneKey))
        {
            // An older timer must go first, or its number would be overwritten and it could no
            // longer be cancelled.
            CancelClose();
            if (row.unlimitCollect != 1)
            {
                m_closeTimer = TimerSys.Instance.AddTimerEventByLeftTime(CloseIfIdle, SecondsToClose);
            }
        }
        AudioSys.Instance.PlayEffect("UI/UI_caiji_finish");
        EventSys.Instance.AddEvent(Event.SceneCollectionDone, row);
        EventSys.Instance.AddEventNow(Event.SceneCollectionDone, data);
        if (isAutoCollection)
        {
            RestartAI();
        }
        if (MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_Mystery)
        {
            Points.TargetCollectActor?.gameObject?.Get<BoxCollider>()?.Enabled = false;
        }
    }

    /// <summary>False when the point is gone.</summary>
    private bool SendCollectReq(ResSceneCollection row, bool isOneKey)
    {
        void Report(CSCollectionReq request, NetMsgCallBack? answered) => CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_COLLECTION, new() { collectionReq = request }, answered, notConnectCB: CloseIfIdle);

        // The order of the cases matters: a creature is reported by its own serial even during a
        // one-key gathering, and a one-key gathering goes before the scene of the row.
        if (row.collType == Creature)
        {
            if (Points.TargetCollectActor is not { } creature)
            {
                return false;
            }
            Report(new() { type = row.collType, is_new = true, obj_id = creature.m_SerialID }, null);
        }
        else if (isOneKey)
        {
            Report(new() { type = 0, is_new = true, is_all_by_task = true }, answer => OnReported(answer, row));
        }
        else if (row.sceneID == TaskCollectionSys.FromArea)
        {
            var isBox = row.collectionType == TaskCollectionSys.LockedBox;
            // A box, or a kind that is placed several times, is looked up by the serial of the
            // target, the rest by the ID of the row.
            if ((isBox || IsKnownBySerial(row) ? TargetBySerial() : TaskCollectionSys.ActorOf(row.ID)) is not { } point)
            {
                return false;
            }
            Action open = () => OpenItem(point);
            if (isBox)
            {
                // The open request is handed to the key window as an action, so the method returns
                // true while the question is still unanswered.
                OpenWindow(TarvoWindowEnum.Usekey_ui_window, 0, new List<object> { TextData.GetText(row.box_title), row.cost_id, 1, new ScriptAction(open) });
                WatchQuestion(point.m_SerialID);
            }
            else
            {
                open();
            }
        }
        else if (row.sceneID is OpenAnywhereScene or OpenedByAreaScene)
        {
            if (TaskCollectionSys.ActorOf(row.ID) is not { } point)
            {
                return false;
            }
            MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_ITEM_OPEN, new() { itemOpen = new() { seq = point.m_SerialID } });
        }
        else
        {
            Report(new() { type = row.collType, is_new = true, obj_id = Points.TargetCollection_seq }, answer => OnReported(answer, row));
        }
        return true;
    }

    /// <summary>The question about a key ends when its box is gone or out of reach: from afar nothing opens.</summary>
    private static void WatchQuestion(long box)
    {
        const float Reach = 8, Pause = 0.3f;
        // The timer fires once and is set again by the check itself, about every 0.3 seconds,
        // until the window is shut. At exactly 8 units the question stays; at 8.1 it is closed.
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                if (TarvoWindowMgr.Instance is not { } windows || windows.GetWindowRoot(TarvoWindowEnum.Usekey_ui_window) is not { m_open: true })
                {
                    return;
                }
                if (ActorManager.Instance.GetActorByID(box) is SceneActor { viewComponent: { } place }
                    && Vector3.Distance(ActorManager.Instance.GetHeroPos(), place.position) <= Reach)
                {
                    WatchQuestion(box);
                }
                else
                {
                    windows.SetWindowStatus(TarvoWindowEnum.Usekey_ui_window, false);
                }
            },
            Pause);
    }

    private void OnReported(SCPackage answer, ResSceneCollection row)
    {
        // Without a response body the pending close timer is left running, so it can still shut
        // the window.
        if (answer.body?.collectionRsp == null)
        {
            return;
        }
        CancelClose();
        if (row.textAfterCollect.Length > 0)
        {
            OpenWindow(TarvoWindowEnum.msgeverywhere_ui_window, 1);
            EventSys.Instance.AddEvent(Event.UI_Msg_NoticeText, row.textAfterCollect, 1);
        }
        if (row.collType == DoneTold)
        {
            ShowTips(DoneText);
        }
    }

    /// <summary>
    /// Runs from the close timer, or when a report finds no connection. Work begun in the meantime
    /// keeps the window open.
    /// </summary>
    private void CloseIfIdle()
    {
        m_closeTimer = None;
        if (!IsDestroyed && m_open && !isInCollecting)
        {
            CloseSelf();
        }
    }

    private void CancelClose()
    {
        TimerSys.Instance?.RemoveTimerEvt(m_closeTimer);
        m_closeTimer = None;
    }

    /// <summary>
    /// The second argument decides on auto play: true lets it go on, false ends it.
    /// </summary>
    private void HandleInterruptCollection(bool _, bool wasStruck) => InterruptCollection(wasStruck);

    private void HandleBeAttacked()
    {
        // With collectBreakTimes at 3 the third hit breaks the work off; at 0 the count isn't even
        // raised and hits change nothing.
        if (isInCollecting && m_curCollection is { collectBreakTimes: > 0 } row && ++m_breakTime >= row.collectBreakTimes)
        {
            InterruptCollection();
        }
    }
}
