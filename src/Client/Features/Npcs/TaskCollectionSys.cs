/*
 * Keeps what the hero gathers and decides which points count. Init subscribes
 * ShowSceneObjectActBtn to the trigger event, and that handler asks IsCollectionInTask, which goes
 * by the row itself, the level's objectives or the tasks. Target fills the three target fields
 * together, and TargetCollectActor uses them to find the actor again. UpdateCollectionLockState
 * puts a point to rest and frees it by timer, and EnableTypeOfCollections passes over those at
 * rest. Reset drops all this state along with any wait for the server.
 */
namespace Client;

/// <summary>
/// Things to gather: which of them count now, and which rest. TaskCollectionSys.Start.cs sets the hero to work, and
/// <see cref="TaskCollectionWindow"/> sees it through.
/// </summary>
[RegisterSystem(typeof(TaskCollectionSys), isInitNeed: false)]
public sealed partial class TaskCollectionSys : TCoreSystem<TaskCollectionSys>, IInitializeable, IResetable
{
    /// <summary>The scene of points that the area server places.</summary>
    public const int FromArea = -1;

    /// <summary>Values of a row's collectionType.</summary>
    public const int PressedInAutoPlay = 1, AlwaysInTask = 2, LockedBox = 3;

    private readonly List<SceneCollectionID> m_LockCollectionList = [];
    private ResSceneCollection? m_targetCollection;
    /// <summary>
    /// The actor's serial number, not the actor, so each use looks him up afresh and notices when
    /// he is gone.
    /// </summary>
    private long m_targetCollection_seq;
    private ActorCollectionComponent? m_targetCollectComponent;
    private List<List<BaseSceneTarget>> mSceneTargetList = [];

    /// <summary>All that the guild's tasks ask for is gathered at one go.</summary>
    public bool isOneKeyToCollect;

    /// <summary>
    /// Null when there is no window manager or the window does not exist.
    /// </summary>
    public static TaskCollectionWindow? TaskWinodw => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.task_collection_ui_window) as TaskCollectionWindow;

    /// <summary>What the hero gathers, or came to last.</summary>
    public ResSceneCollection? TargetCollection => m_targetCollection;

    public long TargetCollection_seq => m_targetCollection_seq;

    /// <summary>Null once it has left the scene.</summary>
    public SceneActor? TargetCollectActor =>
        ActorManager.Instance.GetActorByID(m_targetCollection_seq) is SceneActor actor && m_targetCollectComponent != null
        && actor.GetActorComponent<ActorCollectionComponent>() == m_targetCollectComponent ? actor : null;

    public void Init() => EventSys.Instance.AddHandler(Event.OnTriggerCollection, ShowSceneObjectActBtn);

    public void Release() => EventSys.Instance?.RemoveHander(this);

    public void Reset()
    {
        m_LockCollectionList.Clear();
        m_targetCollection = null;
        m_targetCollection_seq = 0;
        m_targetCollectComponent = null;
        mSceneTargetList = [];
        (isOneKeyToCollect, m_waitingNetMsgTime) = (false, NotWaiting);
    }

    /// <summary>Whether it can be gathered now.</summary>
    public bool IsCollectionInTask(ResSceneCollection? collection)
    {
        if (collection == null)
        {
            return false;
        }
        // These count whatever the tasks say: rows marked so, points placed by the area server,
        // and those on online instance maps.
        if (collection.collectionType == AlwaysInTask || collection.sceneID == FromArea
            || MapMgr.Instance.GetOnlineMapTypeByID(collection.sceneID) == enPworldMapType.enPworldMapType_OnlienFuben)
        {
            return true;
        }
        // In a single-player instance only the level's objectives decide; the tasks below are not
        // looked at.
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleFuben)
        {
            return IsCollectionInTarget(collection);
        }
        var (tasks, result) = (TaskSys.Instance, false);
        // A finished task still wants the thing when the row sets unlimitCollect to 1.
        bool Wants(TaskStatus status) => collection.unlimitCollect == 1 || status.m_state != TaskStateType.TST_Finished;
        foreach (var status in tasks.GetNeedShowTasks() ?? [])
        {
            if (status.m_task is not { } task)
            {
                continue;
            }
            if (task.completeType == Completion.Gather && task.param_1 == collection.collType)
            {
                result = Wants(status);
            }
            // Loop and main guild tasks are carried out in steps, so their steps are searched too;
            // other tasks have none to search.
            foreach (var step in task.type switch { TaskKind.Loop => tasks.GetLoopLine(), TaskKind.GuildMain => tasks.GetGuildTasks(), _ => [] })
            {
                // A step must belong to this task and ask for this type. For a loop step that is
                // not a guild lord's map task the search stops and the result stays as it was;
                // otherwise the step's own state sets the result, and the search stops at the
                // first that still wants it.
                if (step.m_task?.hastask == task.ID && step.m_task.param_1 == collection.collType
                    && ((task.type == TaskKind.Loop && !tasks.CheckGuildLordMapTask(step)) || (result = Wants(step))))
                {
                    break;
                }
            }
        }
        return result;
    }

    /// <summary>An objective of the level asks for it.</summary>
    public bool IsCollectionInTarget(ResSceneCollection collection)
    {
        // Fetched anew at each call, since the objectives belong to the current level. Without a
        // target manager the list is empty and the answer is false.
        mSceneTargetList = SceneSys.Instance.targetManager?.mSceneTargetsList ?? [];
        return mSceneTargetList.SelectMany(stage => stage)
            .Any(target => target is CollectionTarget { m_reachTarget: false } && target.m_resSceneTarget.param1 == collection.collType);
    }

    /// <summary>
    /// Goes by whether the task was committed, not by its state: a finished task counts until it is
    /// handed in.
    /// </summary>
    public bool IsCollectionInGuildTasks(int collType) => TaskSys.Instance.GetGuildTasks()
        .Exists(status => status.m_task?.param_1 == collType && !TaskSys.Instance.m_committedGuildTask.ContainsKey(status.m_task.ID));

    /// <summary>It was gathered a moment ago.</summary>
    public bool IsCollectionLocked(SceneCollectionID id) => m_LockCollectionList.Exists(id.IsSame);

    public void UpdateCollectionLockState(ResSceneCollection? collection, bool isLock)
    {
        if (collection == null)
        {
            return;
        }
        // Removed first in both cases, so locking the same point again leaves one entry and not
        // two.
        m_LockCollectionList.RemoveAll(collection.ID.IsSame);
        if (isLock)
        {
            m_LockCollectionList.Add(collection.ID);
            // The timer calls this method again with false, which removes the entry and adds none.
            // effectTime is passed on as seconds, and the cast drops any fraction.
            TimerSys.Instance.AddTimerEventByLeftTime(() => UpdateCollectionLockState(collection, false), (int)collection.effectTime);
        }
    }

    /// <summary>
    /// Only the type is filled in, so the ID's other fields keep their defaults.
    /// </summary>
    public void EnableCollectionTrigger(int ID) => EnableCollectionTrigger(new SceneCollectionID { type = ID });

    /// <summary>Lets it notice anew a hero who stands at it.</summary>
    public void EnableCollectionTrigger(SceneCollectionID id) => ActorCollectionComponent.Rearm(ActorOf(id)?.gameObject);

    public void EnableTypeOfCollections(int type, bool enable)
    {
        // Points at rest are left out, so enabling a type does not wake one that was just
        // gathered. Rows without an actor in the scene are passed over.
        foreach (var row in TableLoader.Instance.All<ResSceneCollection>().Where(row => row.collType == type && !IsCollectionLocked(row.ID)))
        {
            ActorOf(row.ID)?.SendActorComponentEvent(new UpdateCollectionStateEvent(enable ? ActorCollectionState.Collectable : ActorCollectionState.Disable));
        }
    }

    /// <summary>
    /// The first row of that type decides. A type without a row gives -1, the same value as
    /// FromArea.
    /// </summary>
    public int GetCollectionSceneId(int type) => Array.Find(TableLoader.Instance.All<ResSceneCollection>(), row => row.ID.type == type)?.sceneID ?? -1;

    /// <summary>
    /// Only the first birth place is used. An unknown ID or a row without places gives the zero
    /// vector, which looks like a real position to the caller.
    /// </summary>
    public Vector3 GetCollectionPosByID(SceneCollectionID id) =>
        TableLoader.Instance.Find<ResSceneCollection>(id)?.bornPos is [var place, ..] ? Vector3Util.Vector3(place) : default;

    /// <summary>
    /// Null while the scene has no propManager, so callers must check the result.
    /// </summary>
    internal static SceneActor? ActorOf(SceneCollectionID id) => SceneSys.Instance.propManager?.GetCollectionActor(id);
}
