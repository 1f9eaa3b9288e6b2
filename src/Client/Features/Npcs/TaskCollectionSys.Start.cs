/*
 * Takes the hero from a gathering point to the start of the work. GoToCollection notes the target
 * and gets him off his mount, PrepareCollect turns and halts him, and StartCollect chooses by
 * actType between a bar, a local draw and a draw asked of the server, which OnDrawn completes.
 * ShowSceneObjectActBtn offers the button on arrival, and OneKeyToCollect works without a point.
 * Every path puts its data into UITempDataPool through HandOver before it opens the window.
 */
namespace Client;

/// <summary>From the hero's arrival to the first move of his hands.</summary>
public partial class TaskCollectionSys
{
    /// <summary>Values of a row's actType.</summary>
    public const int DrawnByServer = 1, DrawnHere = 2, WithBar = 3;

    private const int OneKeyText = 2603018;
    private const int SoundMilliseconds = 500, AnswerSeconds = 5;
    /// <summary>
    /// Negative, so IsAtWork does not take it for a wait, and so far back that the five-second
    /// check passes: at clock 10 the difference is 100009.
    /// </summary>
    private const float NotWaiting = -99999;

    /// <summary>When the server was asked for a quality.</summary>
    private float m_waitingNetMsgTime = NotWaiting;

    /// <summary>
    /// Read before each sound, so a stop takes effect at the next beat and does not cancel the
    /// timer itself.
    /// </summary>
    public bool canPlayCollectingMusic = true;

    /// <summary>The hero gathers, waits to hear what he has drawn, or shows it.</summary>
    public bool IsAtWork => m_waitingNetMsgTime >= 0 || TaskWinodw is { isInCollecting: true } or { IsShowingResult: true };

    /// <summary>
    /// A point that has no actor in the scene arrives as null, and nothing happens.
    /// </summary>
    public void GoToCollection(SceneCollectionID id) => GoToCollection(ActorOf(id));

    /// <summary>The hero gets off his mount and begins.</summary>
    public void GoToCollection(SceneActor? actor)
    {
        if (actor?.attributeComponent?.sceneTableData == null)
        {
            return;
        }
        // Must precede the work, because StartCollect reads its row from m_targetCollection and
        // not from the actor.
        Target(actor);
        isOneKeyToCollect = false;
        if (ActorManager.Instance.GetHeroActor() is not PlayerActor hero)
        {
            return;
        }
        if (hero.mountComponent.IsRide)
        {
            // The work begins in the callback, after the dismount; going on here as well would
            // start it twice.
            MountSys.Instance.ChangeRideState(false, true, () => PrepareCollect(actor));
            return;
        }
        PrepareCollect(actor);
    }

    public void PrepareCollect(SceneActor actor)
    {
        if (ActorManager.Instance.GetHeroActor() is not { } hero)
        {
            return;
        }
        if (actor.viewComponent is { } point)
        {
            hero.viewComponent.LookAt(point.position);
            hero.viewComponent.SetActorStand();
        }
        Halt(hero);
        StartCollect();
    }

    public void StartCollect()
    {
        const int Best = 5;
        if (m_targetCollection is not { } row)
        {
            return;
        }
        // With quality 5 already reached there is nothing better to draw, so only a tip is shown.
        if (TaskSys.Instance.GetCurTaskItemQuality(row.collType) >= Best)
        {
            BaseUI.ShowTips(EnumText.ET_BestAlready);
            return;
        }
        // The same object goes on to OnDrawn, which adds the drawn result to it.
        var data = HandOver(row);
        switch (row.actType)
        {
            case WithBar:
                PlayCollectAction(row);
                Open(CollectionActType.CAT_COLLECT);
                break;
            case DrawnHere:
                Open(CollectionActType.CAT_DIALOG);
                break;
            // A second try within five seconds is dropped, sound included: asked at 100, one at
            // 103 is ignored and one at 105 is sent.
            case DrawnByServer when Clock.RealTime - m_waitingNetMsgTime < AnswerSeconds:
                return;
            case DrawnByServer:
                m_waitingNetMsgTime = (float)Clock.RealTime;
                CNetSys.Instance.SendNetMsg(
                    CS_CMD.CS_LOGIC_CMD_COLLECTION, new() { collectionReq = new() { type = row.collType, is_new = true } },
                    answer => OnDrawn(answer, row, data), () =>
                    {
                        // Ends the wait at once, so a new try need not sit out the five seconds
                        // and IsAtWork no longer counts this request.
                        m_waitingNetMsgTime = NotWaiting;
                        TaskWinodw?.EndAutoCollection(ActorManager.Instance.GetHeroActor() is { ActiveState: IdleState });
                    });
                break;
        }
        // One sound for each full half second: a TotalTime of 2600 gives 5.
        PlayCollectingMusic(row.TotalTime / SoundMilliseconds);
    }

    /// <summary>Gathers for all tasks of the guild at once, wherever the hero stands.</summary>
    public void OneKeyToCollect()
    {
        const int Milliseconds = 5000, Everything = 11111;
        if (ActorManager.Instance.GetHeroActor() is not PlayerActor hero)
        {
            return;
        }
        isOneKeyToCollect = true;
        if (hero.mountComponent.IsRide)
        {
            // No callback here: the work below starts without waiting for the dismount.
            MountSys.Instance.ChangeRideState(false, true, null);
        }
        Halt(hero);
        // A row made on the spot with an empty ID. The serial number and component of the last
        // target are left as they were, since no actor belongs to this work.
        m_targetCollection = new() { ID = new(), text = TextData.GetText(OneKeyText), time = Milliseconds, actType = WithBar, collType = Everything };
        HandOver(m_targetCollection);
        PlayCollectAction(m_targetCollection);
        Open(CollectionActType.CAT_COLLECT);
        PlayCollectingMusic(Milliseconds / SoundMilliseconds);
    }

    public void PlayCollectAction(ResSceneCollection collection)
    {
        const int OwnSkill = 60000;
        EventSys.Instance.AddEventNow(Event.UI_Msg_Attack,
            collection.collectSkill == OwnSkill ? SkillMessageType.SpecificCollect : SkillMessageType.Collect, null);
    }

    /// <param name="collectionTime">How often it is heard.</param>
    public void PlayCollectingMusic(int collectionTime)
    {
        // Needed before each start, or an earlier StopCollectingMusic would silence this one too.
        canPlayCollectingMusic = true;
        playCollectionMusic(collectionTime);
    }

    /// <summary>
    /// Plays once and schedules itself with one less: a count of 3 sounds at 0, 0.5 and 1 second,
    /// and the last sound sets no timer.
    /// </summary>
    public void playCollectionMusic(int CollectionTime)
    {
        if (CollectionTime <= 0 || !canPlayCollectingMusic)
        {
            return;
        }
        AudioSys.Instance.PlayEffect("UI/UI_caiji");
        if (CollectionTime > 1)
        {
            TimerSys.Instance.AddTimerEventByLeftTime(() => playCollectionMusic(CollectionTime - 1), SoundMilliseconds / 1000f);
        }
    }

    public void StopCollectingMusic() => canPlayCollectingMusic = false;

    private static void Open(CollectionActType state) => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.task_collection_ui_window, true, (int)state);

    private static void Halt(SceneActor hero)
    {
        EventSys.Instance.AddEventNow(Event.Rarove_Msg_StopSearchPath, 1);
        if (hero.GetActorComponent<ActorAIComponent>() != null)
        {
            hero.SendActorComponentEvent(new ActorAIEvent(false));
        }
    }

    private static TaskCollectionWindow.CollectShowData HandOver(ResSceneCollection row)
    {
        TaskCollectionWindow.CollectShowData data = new()
        {
            collectStr = row.text,
            collType = row.collType,
            collectTime = row.TotalTime,
            collectionName = row.name,
            icon = row.handIcon,
        };
        UITempDataPool.InsetData(EnumUITempData.ETD_CollectionData, data);
        return data;
    }

    /// <summary>
    /// The three are set together, because TargetCollectActor matches the actor by serial number
    /// and component. An actor without table data leaves no target row, and StartCollect then does
    /// nothing.
    /// </summary>
    private void Target(SceneActor actor) => (m_targetCollection, m_targetCollection_seq, m_targetCollectComponent) =
        (actor.attributeComponent.sceneTableData?.m_sceneColliection, actor.m_SerialID, actor.GetActorComponent<ActorCollectionComponent>());

    private void OnDrawn(SCPackage answer, ResSceneCollection row, TaskCollectionWindow.CollectShowData data)
    {
        const int Intelligence = 1, Letter = 2;
        // An answer without content is dropped, and so is one that comes after the wait was ended
        // by Reset or by the request's other callback.
        if (answer.body?.collectionRsp is not { } drawn || m_waitingNetMsgTime < 0)
        {
            return;
        }
        m_waitingNetMsgTime = NotWaiting;
        var rank = VipSys.Instance.GetCurrentVip();
        // Qualities count from 1 and indexes from 0: a minimum of 3 becomes 2, and a drawn 4 gives
        // stopIndex 3. Without a rank, or for other types, the minimum is 1 and the index 0.
        data.minIndex = (row.collType switch { Letter => rank?.minPokeQua, Intelligence => rank?.minIntellQua, _ => null } ?? 1) - 1;
        data.stopIndex = drawn.val - 1;
        UITempDataPool.InsetData(EnumUITempData.ETD_CollectionData, data);
        PlayCollectAction(row);
        Open(CollectionActType.CAT_DIALOG);
    }

    /// <summary>The hero has come to something.</summary>
    private void ShowSceneObjectActBtn(SceneObjectType kind, SceneActor? creature)
    {
        // The button is offered only to a living hero outside a wedding parade, at a thing that
        // IsCollectionInTask wants now and that carries the collection component.
        if (ActorManager.Instance.GetHeroActor() is not { ActiveState: not DeadState } || kind is not (SceneObjectType.Collection or SceneObjectType.RTMonster)
            || creature is not { attributeComponent.sceneTableData.m_sceneColliection: { } row } actor || !IsCollectionInTask(row)
            || actor.GetActorComponent<ActorCollectionComponent>() == null || MarriageSys.Instance.InParade)
        {
            return;
        }
        // Data and target are in place before the window opens, so a press can start the work on
        // them.
        HandOver(row);
        Target(actor);
        Open(CollectionActType.CAT_ACTBTN);
    }
}
