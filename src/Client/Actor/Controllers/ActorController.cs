using System.Diagnostics.CodeAnalysis;

namespace Client;

/// <summary>
/// Sits on an actor's model and links it with the engine: input becomes state events, touches become clicks, and the model moves with its
/// animation where that is allowed.
/// </summary>
public abstract class ActorController : Component, IRootMotion
{
    private const string ReviveKey = "9";
    private const string ArtifactKey = "Y";
    private const string SecondWeaponKey = "Z";
    private const float ReviveSeconds = 1.5f;
    private const int CollectableMonster = 18;

    /// <summary>Neither stick nor skill buttons reach the actor.</summary>
    public bool m_disableInput;

    /// <summary>How far a hit has thrown the body up.</summary>
    public float height;

    /// <summary>The skill in progress can't push through enemies.</summary>
    public bool m_IsSkillBlocking;

    /// <summary>The model touched an enemy in this step of physics.</summary>
    protected bool m_IsSkillTouching;

    private readonly List<Action> m_LateUpdateList = [];
    private SceneActor? m_SceneActor;
    private ActorCreatureComponent? m_creature;
    private ActorWeaponControllerComponent? m_weaponComponent;
    private CharacterController? m_CharacterController;
    private Node? m_rootNodeTrans;

    public SceneActor? sceneActor => m_SceneActor;

    /// <summary>Where the stick points to, since it was last used.</summary>
    public Vector3 m_MoveDir { get; set; }

    /// <summary>The radius of the body; 0 without one.</summary>
    public float radius => m_CharacterController == null ? 0 : m_CharacterController.Radius * Node.LocalScale.Z;

    /// <summary>Whether animations may move the model: not into an enemy.</summary>
    public virtual bool IsApplyRootMotion => !m_IsSkillBlocking || !m_IsSkillTouching;

    /// <summary>The node that hit reactions lift.</summary>
    protected virtual string RootNodeName => "Root_node";

    bool IRootMotion.AllowMove(Animator animator, Vector3 way, Quaternion turn) => IsApplyRootMotion;

    public virtual void AttachActor(SceneActor actor)
    {
        m_SceneActor = actor;
        m_creature = null;
        CheckNeedSceneCollection();
    }

    public virtual void DetachActor()
    {
        m_SceneActor = null;
        m_weaponComponent = null;
        m_LateUpdateList.Clear();
        height = 0;
    }

    /// <summary>Each frame, after the actor's components.</summary>
    public void ActorUpdate() { }

    /// <summary>Runs a callback at the end of each frame until the model goes.</summary>
    public void RegisterLateUpdate(Action callback)
    {
        if (!m_LateUpdateList.Contains(callback))
        {
            m_LateUpdateList.Add(callback);
        }
    }

    public void UnRegisterLateUpdate(Action callback) => m_LateUpdateList.Remove(callback);

    public void ResetHeight()
    {
        height = 0;
        if (m_rootNodeTrans != null)
        {
            m_rootNodeTrans.LocalPosition = default;
        }
    }

    /// <summary>An enemy's model touches this one's skill collider.</summary>
    public virtual void OnSkillTriggerStay(bool value, ActorController controller) => m_IsSkillTouching = value;

    /// <summary>The model was touched or clicked.</summary>
    public virtual void HandleClick()
    {
        if (m_SceneActor is { IsShield: false } actor && !LateClick.IsHere)
        {
            actor.SendActorComponentEvent(default(ActorClickEvent));
        }
    }

    /// <summary>Whether the actor would walk by the keys now: not on a rope or a ride, nor within a blow.</summary>
    public bool MayWalk => CanSteer(out var actor) && actor.ActiveState is { } state
        && actor.ActiveStateMachine?.GetState(ActorStateType.Move) is { } walk && state.TryTransitState(walk, MoveEvent.Default);

    /// <summary>Walks in a direction of the world, at the actor's own speed.</summary>
    public void Move(Vector3 moveDir)
    {
        if (!CanSteer(out var actor))
        {
            return;
        }
        m_MoveDir = moveDir;
        var move = MoveEvent.Default;
        move.m_MoveDir = moveDir;
        move.m_MoveSpeed = float.NaN;
        move.m_keepMoving = false;
        actor.SendStateEvent(move);
        FightInput.Instance.RecordLastManualOperation(PlayerManualOperation.Move);
    }

    /// <summary>A skill button was pressed or let go.</summary>
    public void CastSkill(string pressedKey, bool isRelease)
    {
        if (!CanSteer(out var actor) || Weapons(actor) is not { CurWeapon.m_tableData: { } item } weapons
            || (pressedKey == SecondWeaponKey && weapons.SecWeapon == null)
            || (isRelease && actor.StateType != ActorStateType.Skill))
        {
            return;
        }
        if (FindCombo(actor, item.set, pressedKey) is { } combo)
        {
            m_creature ??= actor.GetActorComponent<ActorCreatureComponent>();
            var button = PSkillSys.SwitchComboKeyToBtnKey(combo.m_triggerKey, actor);
            if (!isRelease && m_creature?.CheckSkillCD(button) == false)
            {
                return;
            }
            Cast(actor, combo, isRelease);
            if (pressedKey != ReviveKey)
            {
                FightInput.Instance.RecordLastManualOperation(PlayerManualOperation.Cast);
            }
        }
        if (pressedKey == ReviveKey)
        {
            TimerSys.Instance.AddTimerEventByLeftTime(EndRevival, ReviveSeconds);
        }
    }

    /// <summary>Lets somebody else than the hero get up. No player's hand is in it.</summary>
    public void Rise()
    {
        if (m_SceneActor is { } actor && FindCombo(actor, Weapons(actor)?.CurWeapon?.m_tableData?.set ?? 0, ReviveKey) is { } combo)
        {
            Cast(actor, combo, false);
            TimerSys.Instance.AddTimerEventByLeftTime(EndRevival, ReviveSeconds);
        }
    }

    /// <summary>Shows a skill on a model in a window.</summary>
    public void PreviewCastSkill(string skillKey, int skillId, int weapon)
    {
        if (m_SceneActor?.attributeComponent.creatureData is { } data
            && CComboMgr.GetPreviewCombo(data.m_skill_tree_list, weapon, skillKey, skillId, CComboMgr.Self) is { } combo)
        {
            Cast(m_SceneActor, combo, false);
        }
    }

    protected override void OnWake()
    {
        m_CharacterController = Node.Get<CharacterController>();
        m_rootNodeTrans = Node.Find(RootNodeName);
        ResetHeight();
        if (Node.Find("SkillCollider") is { } touching)
        {
            touching.GetOrAdd<SkillCollider>().m_ActorController = this;
        }
    }

    protected override void OnFixedStep() => m_IsSkillTouching = false;

    protected override void OnLateFrame()
    {
        for (var i = 0; i < m_LateUpdateList.Count; i++)
        {
            m_LateUpdateList[i]();
        }
        if (height != 0 && m_rootNodeTrans != null && m_rootNodeTrans.LocalPosition.Y < height)
        {
            m_rootNodeTrans.LocalPosition = new(0, height, 0);
        }
    }

    protected override void OnDisabled() => ResetHeight();

    private static void Cast(SceneActor actor, CCombo combo, bool isRelease)
    {
        var skill = SkillEvent.Default;
        skill.m_Combo = combo;
        skill.IsRelease = isRelease;
        actor.SendStateEvent(skill);
    }

    private static CCombo? FindCombo(SceneActor actor, int weaponSet, string key)
    {
        var distance = actor.GetActorComponent<ActorAIComponent>()?.GetDistanceToTarget(false) ?? 0;
        var isAssaultCooling = actor.GetActorComponent<ActorPlayerComponent>()?.CheckSkillCD(PSkillSys.ASSAULTCDKEY) == false;
        var trees = actor.attributeComponent.creatureData.m_skill_tree_list;
        return (key == ArtifactKey ? null : CComboMgr.GetComboByWeaponAndKey(trees, weaponSet, key, distance, CComboMgr.Self, isAssaultCooling))
            ?? CComboMgr.GetComboByWeaponAndKey(null, 0, key, distance, CComboMgr.Self, false);
    }

    private bool CanSteer([NotNullWhen(true)] out SceneActor? actor)
    {
        actor = m_disableInput || GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Complete ? null : m_SceneActor;
        return actor != null;
    }

    private ActorWeaponControllerComponent? Weapons(SceneActor actor) => m_weaponComponent ??= actor.GetActorComponent<ActorWeaponControllerComponent>();

    private void EndRevival()
    {
        if (m_SceneActor?.ActiveState is SkillState { CurrentCombo.m_triggerKey: ReviveKey })
        {
            m_SceneActor.SendStateEvent(IdleEvent.Default);
        }
    }

    /// <summary>Monsters to gather from get a volume that the hero walks into.</summary>
    private void CheckNeedSceneCollection()
    {
        const string Name = "SceneCollCollider";
        var volume = Node.Find(Name);
        if (m_SceneActor?.attributeComponent.creatureData is not MonsterData { m_type: CollectableMonster })
        {
            volume?.SetActive(false);
            return;
        }
        volume ??= new Node(Name, Node);
        volume.LocalPosition = default;
        volume.Layer = LayerConstants.SceneTrigger;
        volume.SetActive(true);
        volume.GetOrAdd<SceneCollCollider>().SetInfo(this);
    }
}
