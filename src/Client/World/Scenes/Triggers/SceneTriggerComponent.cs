/*
 * Enter builds the triggers from the map file and arms them by condition type. An event bound to a
 * condition goes through HandleTrigger, which sets it aside during a pause, to TriggerCondition,
 * which fires the armed triggers that fit. Those that go on running are kept in
 * m_usingSceneTriggers and driven by Update until they are marked as ended. Init must come before
 * Enter, since nothing fires without the conditions it creates. HandleSkip and RemoveAllTriggers
 * cut running triggers short.
 */
using System.Reflection;

namespace Client;

/// <summary>
/// What happens in a level when the hero comes somewhere or something has been done. The map file says in which state a trigger is armed,
/// its row what it waits for and what it does. Each fires once.
/// </summary>
public sealed class SceneTriggerComponent : ISceneComponent
{
    /// <summary>
    /// Maps the number of a condition to the attribute on its field, read once by reflection. Two
    /// bound fields with the same number would make ToDictionary throw.
    /// </summary>
    private static readonly Dictionary<int, TriggerCondtionEventAttribute> s_bindings = typeof(SceneTriggerConditionType).GetFields()
        .Where(member => member.GetCustomAttribute<TriggerCondtionEventAttribute>() != null)
        .ToDictionary(member => (int)member.GetValue(null)!, member => member.GetCustomAttribute<TriggerCondtionEventAttribute>()!);

    /// <summary>
    /// The armed triggers by condition type; a trigger leaves its list as it fires.
    /// </summary>
    private readonly Dictionary<int, List<BaseSceneTrigger>> m_sceneTriggers = [];
    private readonly Dictionary<int, ITriggerCondition> m_eventTriggerConditions = [];
    private readonly Dictionary<int, SceneTriggerCreature> m_sceneCreatures = [];
    /// <summary>
    /// Started triggers that are not over yet. Ended ones stay until Update sweeps them out.
    /// </summary>
    private readonly List<BaseSceneTrigger> m_usingSceneTriggers = [];
    /// <summary>
    /// Events that came during a pause, in order of arrival.
    /// </summary>
    private readonly Queue<ConditionCheckData> m_pauseEventList = [];
    private bool m_isPause, m_isSkiping;

    public bool isUpdate => true;

    /// <summary>Where the server moves the level on, what was armed stays armed. A negative batch stands for the whole pass.</summary>
    public static bool ActiveInCurState(CBaseGameType.state triggerState, CBaseGameType.state curState) => MapMgr.Instance.CurrentMapIsOnlion
        ? triggerState <= curState
        : triggerState.m_pass == curState.m_pass && (triggerState.m_batch < 0 || triggerState.m_batch == curState.m_batch);

    public void Init()
    {
        var events = EventSys.Instance;
        foreach (var (type, binding) in s_bindings)
        {
            m_eventTriggerConditions[type] = (ITriggerCondition)Activator.CreateInstance(binding.conditionType)!;
            events.AddHandler(binding.eventID, (_, param1, param2) =>
            {
                // Events raised while a skip is being handled are dropped, so that the triggers it
                // ends do not set off what would normally follow them.
                if (!m_isSkiping)
                {
                    HandleTrigger(type, param1, param2, 0);
                }
            });
        }
        // Where isOnlineleFuben holds, a pause does not stop the triggers.
        events.AddHandler(Event.GamePause, isPause => m_isPause = isPause && !MapMgr.Instance.isOnlineleFuben());
        events.AddHandler(Event.SceneTrigger_RecoverHero, HandleRecoverHero);
        events.AddHandler(Event.SceneTrigger_Skip, HandleSkip);
        events.AddHandler(Event.SceneFinish, RemoveAllTriggers);
    }

    public void PreEnter() { }

    public void QuickEnter() => Enter();

    public void Enter()
    {
        RemoveAllTriggers();
        // A pause left over from before would keep the new scene's triggers from running.
        if (m_isPause)
        {
            Log.Error("SceneTriggerComponent m_isPause is true");
            m_isPause = false;
        }
        if (LoadingState.m_reqmap is not { } file)
        {
            return;
        }
        List<BaseSceneTrigger> built = [];
        foreach (var item in file.m_mapItemList.Where(item => item.m_pointType == (int)PointType.SceneTriggerId))
        {
            // Where CurrentMapIsOnlion holds, rows whose condition is bound but not clientOnly are
            // left out.
            if (TableLoader.Instance.Find<ResSceneTrigger>(item.m_id) is { } row
                && !(MapMgr.Instance.CurrentMapIsOnlion && s_bindings.GetValueOrDefault(row.condition) is { clientOnly: false })
                && BaseSceneTrigger.Create(item, row) is { } trigger)
            {
                built.Add(trigger);
            }
        }
        // GroupBy keeps the sorted order, so triggers of the same condition fire in that order.
        foreach (var alike in built.Order().GroupBy(trigger => trigger.triggerConditionType))
        {
            m_sceneTriggers[alike.Key] = [.. alike];
        }
        // Triggers that wait for nothing start here, as soon as all are armed.
        TriggerCondition((int)SceneTriggerConditionType.Default, null, null, 0);
    }

    public void Update()
    {
        if (m_isPause)
        {
            return;
        }
        // The count is taken beforehand because a handled event may pause the game again. Of three
        // events, if the first pauses, the other two go back into the queue in their old order and
        // the loop still ends after three rounds.
        for (var left = m_pauseEventList.Count; left > 0 && m_pauseEventList.TryDequeue(out var missed); left--)
        {
            HandleTrigger(missed.m_condition, missed.m_param1, missed.m_param2, 0);
        }
        // Triggers start others, and may end the scene, while they are walked.
        for (var i = 0; i < m_usingSceneTriggers.Count; i++)
        {
            if (!m_usingSceneTriggers[i].HasEnded)
            {
                m_usingSceneTriggers[i].BaseUpdate(Clock.Delta);
            }
        }
        // Swept only after the walk, as removing during it would shift the indexes.
        m_usingSceneTriggers.RemoveAll(static trigger => trigger.HasEnded);
    }

    public void Leave()
    {
        RemoveAllTriggers();
        m_sceneCreatures.Clear();
        HideOrShowPlayUITrigger.ShowWindows();
        // A talk's handler outlives its trigger, so ending the running triggers does not reach it.
        EventSys.Instance.RemoveHandlerByType<ScenePlotTrigger>();
    }

    /// <summary>
    /// Disarms the trigger and marks it as ended; it does not touch m_usingSceneTriggers, which may
    /// be being walked.
    /// </summary>
    public void RemoveTrigger(BaseSceneTrigger trigger)
    {
        m_sceneTriggers.GetValueOrDefault(trigger.triggerConditionType)?.Remove(trigger);
        trigger.HasEnded = true;
    }

    public void AddSceneCreature(InstanceObject obj, int mid) => m_sceneCreatures[mid] = new(obj, mid);

    public SceneTriggerCreature? GetSceneCreature(int mid) => m_sceneCreatures.GetValueOrDefault(mid);

    /// <summary>Gives the player back what a cut-scene has taken.</summary>
    private static void HandleRecoverHero()
    {
        if (ActorManager.Instance.GetHeroActor() is not PlayerActor hero)
        {
            return;
        }
        EventSys.Instance.AddEventNow(Event.CameraReset);
        // Without a root the hero stays where he hangs.
        if (ActorManager.Instance.GetActorRoot(ActorManager.PlayerType) is { } root)
        {
            hero.viewComponent.parent = root;
        }
        PlayerReturnWeaponTrigger.Free(hero);
        hero.IsShield = false;
        hero.SendActorComponentEvent(ClearAttackEvent.Default with { m_isForceIdle = true });
        hero.SendActorComponentEvent(new ActorHideWeaponEvent(false));
        CameraReturnToPlayerTrigger.Return();
    }

    private void HandleTrigger(int conditionType, object? param1, object? param2, float delay)
    {
        if (m_isPause)
        {
            m_pauseEventList.Enqueue(new(conditionType, param1, param2));
        }
        else
        {
            TriggerCondition(conditionType, param1, param2, delay);
        }
    }

    private void TriggerCondition(int conditionType, object? param1, object? param2, float delay)
    {
        // Nothing fires without armed triggers, a condition to ask and a current state. The state
        // is copied, so all triggers of this walk are measured by the same one even if the first
        // moves the level on.
        if (m_sceneTriggers.GetValueOrDefault(conditionType) is not { Count: > 0 } armed
            || m_eventTriggerConditions.GetValueOrDefault(conditionType) is not { } condition
            || SceneSys.Instance.curSceneController?.getCurrentState()?.Copy() is not { } state)
        {
            return;
        }
        // Walks a snapshot, since triggers leave the list as they fire and may set off further
        // events meanwhile.
        foreach (var trigger in armed.ToArray())
        {
            // The order matters: Remove comes after the checks, so a trigger that does not fit
            // stays armed, and before BaseExecute, so an event raised by its action cannot fire it
            // again. If Remove finds nothing, the trigger was taken in the meantime and is not
            // run.
            if (ActiveInCurState(trigger.reqMapItem.GetState(), state) && condition.CheckCondition(trigger, param1, param2) && armed.Remove(trigger)
                && trigger.BaseExecute(delay))
            {
                m_usingSceneTriggers.Add(trigger);
            }
        }
    }

    /// <summary>
    /// Ends the running triggers that allow it, then starts what the movie's row names as
    /// following: param4 is the condition type and param3 its argument.
    /// </summary>
    private void HandleSkip(ResSceneTrigger movie)
    {
        m_isSkiping = true;
        var seconds = movie.param5 * Constants.VALUE_RATIO;
        foreach (var trigger in m_usingSceneTriggers.FindAll(trigger => !trigger.HasEnded && trigger.CanSkip()))
        {
            trigger.BaseSkipTrigger(seconds);
        }
        // Called directly, so m_isSkiping does not hold it back as it does the bound events.
        HandleTrigger(movie.param4, movie.param3, null, seconds);
        m_isSkiping = false;
    }

    private void RemoveAllTriggers()
    {
        foreach (var armed in m_sceneTriggers.Values)
        {
            // Emptied as well as dropped: a TriggerCondition still walking its snapshot holds this
            // list, and Remove must fail there for the rest not to fire.
            armed.Clear();
        }
        m_sceneTriggers.Clear();
        m_pauseEventList.Clear();
        // The running triggers are set aside and all lists emptied before they are ended, so that
        // events raised by EndExecute find nothing armed.
        var started = m_usingSceneTriggers.FindAll(trigger => trigger is { IsUpdate: true, HasEnded: false });
        m_usingSceneTriggers.Clear();
        started.ForEach(trigger => trigger.EndExecute());
    }

    /// <summary>A figure that was loaded for a cut-scene.</summary>
    public sealed record SceneTriggerCreature(InstanceObject m_instance, int m_id);

    private readonly record struct ConditionCheckData(int m_condition, object? m_param1, object? m_param2);
}
