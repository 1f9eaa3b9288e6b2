/*
 * Carries a level action from its table row through waiting, running and ending. Create picks the
 * subclass by the row's type and attaches the map item and the row. BaseExecute then either starts
 * the action or sets a delay, which BaseUpdate counts down before it starts the action and updates
 * it. EndExecute hands the trigger to the scene's trigger component for removal. Subclasses supply
 * Execute and find what they act on through the shared helpers, most of which give null or an
 * empty list when nothing matches.
 */
using tools.MapData;

namespace Client;

/// <summary>One action of a level: an item of the map file, and the row that it names. Times in rows are milliseconds.</summary>
public abstract class BaseSceneTrigger : IComparable<BaseSceneTrigger>
{
    /// <summary>
    /// Seconds left to wait. At 0 or below nothing is pending, which also keeps BaseUpdate from
    /// starting the action twice.
    /// </summary>
    private float m_delayLastTime;

    /// <summary>
    /// Set by Create after construction, so a subclass must not read Row in its constructor or
    /// field initializers.
    /// </summary>
    public ResSceneTrigger resSceneTrigger { get; private set; } = null!;

    public ReqMapItem reqMapItem { get; private set; } = null!;

    /// <summary>The action has started.</summary>
    public bool IsUpdate { get; private set; }

    public int triggerConditionType => Row.condition;

    /// <summary>
    /// In milliseconds as the row has it, whereas m_delayLastTime and the delay given to
    /// BaseExecute are in seconds.
    /// </summary>
    public float delayExecuteTime => Row.delayTriggerTime;

    /// <summary>
    /// BaseUpdate reads this so that an action which ended while starting gets no Update in the
    /// same call. This class does not set it itself.
    /// </summary>
    internal bool HasEnded { get; set; }

    protected static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    protected static EventSys Events => EventSys.Instance;

    protected ResSceneTrigger Row => resSceneTrigger;

    /// <summary>The first monster of the row's kind, or else the hero.</summary>
    protected SceneActor? Target => Row.monsterID != 0 && SceneSys.Instance.GetSerialList(Row.monsterID) is [var first, ..]
        ? ActorManager.Instance.GetActorByID(first) as SceneActor : Hero;

    /// <summary>All monsters of the row's kind; the hero when it names none.</summary>
    protected List<SceneActor> Targets => Row.monsterID == 0 ? Hero is { } hero ? [hero] : []
        : [.. SceneSys.Instance.GetSerialList(Row.monsterID).Select(id => ActorManager.Instance.GetActorByID(id)).OfType<SceneActor>()];

    /// <summary>
    /// Null when the row has no tag, without searching the scene.
    /// </summary>
    protected Node? Tagged => Row.animTag.Length > 0 ? Scenes.FindByTag(Row.animTag) : null;

    /// <summary>The figure that was loaded under the row's first number.</summary>
    protected Node? Creature => SceneSys.Instance.sceneTriggerManager?.GetSceneCreature(Row.param1)?.m_instance.m_GameObject;

    /// <summary>Null for a row whose type does nothing.</summary>
    public static BaseSceneTrigger? Create(ReqMapItem item, ResSceneTrigger row)
    {
        // The enum member and the class do not always share a name: BlackScreenTrigger makes an
        // OpenWindowTrigger and PreloadMainUITrigger a ScenePreloadUITrigger. Each call makes a
        // new object, since a trigger holds its own delay and progress. A new type needs a line
        // here, or its rows yield null.
        BaseSceneTrigger? trigger = (SceneTriggerExecuteType)row.type switch
        {
            SceneTriggerExecuteType.NextStateTimerTrigger => new SceneNextStateTimerTrigger(),
            SceneTriggerExecuteType.PlayerEnableColliderTrigger => new PlayerEnableColliderTrigger(),
            SceneTriggerExecuteType.CameraReturnToPlayerTrigger => new CameraReturnToPlayerTrigger(),
            SceneTriggerExecuteType.CameraSetParentTrigger => new CameraSetParentTrigger(),
            SceneTriggerExecuteType.ActorMeshTrigger => new ActorMeshTrigger(),
            SceneTriggerExecuteType.SceneFinishTrigger => new SceneFinishTrigger(),
            SceneTriggerExecuteType.BlackScreenTrigger => new OpenWindowTrigger(),
            SceneTriggerExecuteType.CameraFxTrigger => new CameraFxTrigger(),
            SceneTriggerExecuteType.PlayerParentNodeTrigger => new PlayerParentTrigger(),
            SceneTriggerExecuteType.ScenePlotTrigger => new ScenePlotTrigger(),
            SceneTriggerExecuteType.BulletTimeTrigger => new BulletTimeTrigger(),
            SceneTriggerExecuteType.NoVictoryFinishTrigger => new NoVictoryFinishTrigger(),
            SceneTriggerExecuteType.ScenePreloadMonsterTrigger => new ScenePreloadMonsterTrigger(),
            SceneTriggerExecuteType.PlayerHideWeaponTrigger => new PlayerHideWeaponTrigger(),
            SceneTriggerExecuteType.SceneFogTrigger => new SceneFogTrigger(),
            SceneTriggerExecuteType.PreloadMainUITrigger => new ScenePreloadUITrigger(),
            SceneTriggerExecuteType.CameraAnimTrigger => new CameraPlayAnimTrigger(),
            SceneTriggerExecuteType.MonsterPlayAnimTrigger => new MonsterPlayAnimTrigger(),
            SceneTriggerExecuteType.PlayerPlayAnimTrigger => new PlayerPlayAnimTrigger(),
            SceneTriggerExecuteType.ScenePlayAnimTrigger => new ScenePlayAnimTrigger(),
            SceneTriggerExecuteType.PlayerReturnRootTrigger => new PlayerRetrunRootTrigger(),
            SceneTriggerExecuteType.NextStateTrigger => new SceneNextStateTrigger(),
            SceneTriggerExecuteType.PlayerInSceneOverTrigger => new PlayerInsceneOverTrigger(),
            SceneTriggerExecuteType.PlayerReturnWeaponTrigger => new PlayerReturnWeaponTrigger(),
            SceneTriggerExecuteType.HideOrShowPlayWindowTrigger => new HideOrShowPlayUITrigger(),
            SceneTriggerExecuteType.SceneLevel_MonsterStandBy => new SceneMonsterStandby(),
            SceneTriggerExecuteType.SceneLevel_Normal => new SceneLevelNormalTrigger(),
            SceneTriggerExecuteType.MonsterStateTrigger => new MonsterStateTrigger(),
            SceneTriggerExecuteType.MonsterWarningTrigger => new MonsterWarningTrigger(),
            SceneTriggerExecuteType.PlayerClearAttack => new PlayerClearAttackTrigger(),
            SceneTriggerExecuteType.MovieModeTrigger => new MovieModeTrigger(),
            SceneTriggerExecuteType.SceneActiveTrigger => new SceneActiveTrigger(),
            SceneTriggerExecuteType.ZiplineTrigger => new ZiplineTrigger(),
            SceneTriggerExecuteType.DestoryMonsterTrigger => new DestoryMonsterTrigger(),
            SceneTriggerExecuteType.PlayerEnterTowerOverTrigger => new PlayerEnterTowerOverTrigger(),
            SceneTriggerExecuteType.PlayerClimbeTowerEndTrigger => new PlayerClimbeTowerEndTrigger(),
            SceneTriggerExecuteType.PlayBgMusicTrigger => new PlayBgMusicTrigger(),
            SceneTriggerExecuteType.SetBgMusicParamTrigger => new SetBgMusicParamTrigger(),
            SceneTriggerExecuteType.StopBgMusicTrigger => new StopBgMusicTrigger(),
            SceneTriggerExecuteType.PlayAudioEffectTrigger => new PlayAudioEffectTrigger(),
            SceneTriggerExecuteType.StopAudioEffectTrigger => new StopAudioEffectTrigger(),
            SceneTriggerExecuteType.ActorPaticleTrigger => new ActorPaticeAddTrigger(),
            SceneTriggerExecuteType.ActorPaticeRemoveTrigger => new ActorPaticeRemoveTrigger(),
            _ => null,
        };
        trigger?.reqMapItem = item;
        trigger?.resSceneTrigger = row;
        return trigger;
    }

    /// <summary>
    /// Sorts by the row's index. A missing other counts as the lowest number, so null comes first.
    /// </summary>
    public virtual int CompareTo(BaseSceneTrigger? other) => Row.index.CompareTo(other?.Row.index ?? int.MinValue);

    /// <summary>Each frame while the action runs.</summary>
    public virtual void Update() { }

    /// <summary>
    /// Called by BaseExecute before the delay is looked at, so it runs at once even when the action
    /// itself has to wait. Its result is not used there.
    /// </summary>
    public virtual bool PreExecute() => true;

    /// <summary>Starts the action; true when it runs on until it calls <see cref="EndExecute"/>.</summary>
    public abstract bool Execute();

    /// <summary>
    /// An override has to call this base method, or the trigger component is not told to remove the
    /// trigger.
    /// </summary>
    public virtual void EndExecute() => SceneSys.Instance.sceneTriggerManager?.RemoveTrigger(this);

    /// <summary>Cuts the action short; one that still waits is brought forward by some seconds instead.</summary>
    public virtual void BaseSkipTrigger(float value)
    {
        // With 3 seconds left, a value of 2 leaves 1 second to wait, and a value of 5 starts the
        // action now. A value of 0 ends even a waiting trigger, whose action then never starts.
        if (value > 0 && !IsUpdate)
        {
            BaseUpdate(value);
        }
        else
        {
            SkipTrigger();
        }
    }

    public virtual void SkipTrigger() => EndExecute();

    public virtual bool CanSkip() => true;

    /// <summary>The condition holds; true when the trigger now waits or runs.</summary>
    /// <param name="delay">A delay of up to so many seconds is not waited for.</param>
    public bool BaseExecute(float delay)
    {
        PreExecute();
        // With a row delay of 3000 and a delay of 2, the trigger waits the full 3 seconds, not the
        // difference; with 3 or more it starts at once. A row without delay also starts at once
        // when 0 is passed.
        if (delay < Seconds(Row.delayTriggerTime))
        {
            m_delayLastTime = Seconds(Row.delayTriggerTime);
            return true;
        }
        IsUpdate = true;
        // False means the action is already over. EndExecute is not called on this path, so the
        // caller has to deal with the result, unlike in BaseUpdate.
        return Execute();
    }

    public void BaseUpdate(float time)
    {
        // The time is subtracted inside the test, so the wait passes zero only once: with 0.3 left
        // and a step of 0.5 it becomes -0.2, the action starts, and later calls fail the first
        // half.
        if (m_delayLastTime > 0 && (m_delayLastTime -= time) <= 0)
        {
            IsUpdate = true;
            if (!Execute())
            {
                EndExecute();
            }
        }
        // Not an else branch: an action started just above gets its first Update in this same
        // call, with the same frame's time already spent on the delay.
        if (IsUpdate && !HasEnded)
        {
            Update();
        }
    }

    protected static float Seconds(int milliseconds) => milliseconds * Constants.VALUE_RATIO;

    protected static void Hang(Node? node, Node? parent)
    {
        // The parent is set first because the position, rotation and scale that follow are
        // relative to it. A missing node is passed over.
        node?.SetParent(parent, false);
        node?.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    /// <summary>A node whose content is loaded when it is needed.</summary>
    protected static bool IsLoadedLate(string name) => SceneAnimationManager.CheckNeedLoadPrefab("dian", [name]) != null;

    /// <summary>Puts such content below its node; null when there is none.</summary>
    protected static Node? LoadContent(Node root, string name)
    {
        Node? content = null;
        // Newly loaded content is hung below the named node, reset and renamed; cached content is
        // only returned. The result is null if neither callback has run by the time this call
        // returns.
        SceneAnimationManager.Instance.LoadAnimationPrefab(
            GameStateMgr.Instance.m_sceneName, name,
            loaded =>
            {
                (content = loaded).SetParent(root.FindDeep(name), false);
                (loaded.LocalPosition, loaded.LocalRotation, loaded.Name) = (Vector3.Zero, Quaternion.Identity, name + "_child");
            },
            cached => content = cached, null);
        return content;
    }

    /// <summary>
    /// GetOrAdd keeps a figure that is shaded repeatedly from collecting several controllers; a
    /// figure without that node is left as it is.
    /// </summary>
    protected static void Shade(Node figure) => figure.FindDeep("MeshRenderer")?.GetOrAdd<ShaderController>();

    /// <summary>
    /// The root is compared first, so a row may name the root itself as well as a node below it.
    /// </summary>
    protected Node? NodeIn(Node root) => root.Name == Row.animNode ? root : root.FindDeep(Row.animNode);
}
