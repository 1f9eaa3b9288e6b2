/*
 * Carries one creature skill from cast to end. EnterState keeps the skill and the place it began
 * at, then sends the attack and starts the animation; Update pushes the body along if the skill
 * moves. LeaveState may put the creature back, undoes the layer and blocking changes and clears
 * m_skill. The rules set in Create read m_skill to decide what may interrupt the cast.
 */
namespace Client;

/// <summary>A creature casts one skill, as long as its animation lasts.</summary>
public sealed class MonsterSkillState : ActorState
{
    /// <summary>The type of monsters that are doors.</summary>
    internal const int Gate = 14;

    private int m_SkillSeq;
    private Vector3 m_CheckSendPos;

    public CSkill? m_skill { get; private set; }

    private ActorViewComponent View => m_Owner.viewComponent;

    public override int GetStateType() => ActorStateType.Skill;

    public override void Create()
    {
        // Only a higher priority interrupts: against a running 3, another 3 is refused and a 4
        // passes. With no skill running the comparison with null is false, and its negation lets
        // the new one in.
        StateLeaveTransit(ActorStateType.Skill, (_, evt) => evt is MonsterSkillEvent { m_skill: { } next } && !(m_skill?.m_skillPri >= next.m_skillPri));
        // Walking off is possible once the animation has played up to m_hardTime.Y, or when there
        // is no skill.
        StateLeaveTransit(ActorStateType.Move, (_, _) => !(View.m_AnimationContext.m_playAnimTime < m_skill?.m_hardTime.Y));
    }

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        if (evt is MonsterSkillEvent { m_skill: { } skill } cast)
        {
            (m_skill, m_CheckSendPos) = (skill, View.position);
            PlaySkill(skill, cast.m_IsNetWork, cast.m_SkillSeq);
        }
    }

    public override void Update(float deltaTime)
    {
        if (m_skill is { m_moveSpeed: > 0 } && m_Owner.m_ActorController is { } controller && controller.m_MoveDir != default)
        {
            View.AddDeltaPosition(controller.m_MoveDir * (m_skill.m_moveSpeed * deltaTime));
        }
    }

    /// <summary>
    /// A gate's state does not end with its animation, so the gate keeps the pose it finished in.
    /// </summary>
    public override bool IsStateEnded() => m_Owner.attributeComponent.creatureData is not MonsterData { m_type: Gate } && View.m_AnimationContext.IsStop(0);

    public override void LeaveState(ActorState? nextState)
    {
        if (m_Owner.attributeComponent.isSupportNetWork && ActorManager.Instance.GetHeroActor()?.viewComponent.navAgent is { } legs)
        {
            ReportPlace(legs);
        }
        m_Owner.m_ActorController?.m_IsSkillBlocking = false;
        m_Owner.SendActorComponentEvent(new ChangeLayerEvent(true));
        m_skill = null;
    }

    private void PlaySkill(CSkill skill, bool isNetWork, int seq)
    {
        // A number below 1 means that none was given, and the count goes on from the last cast:
        // after 7, a 0 gives 8, while a 12 is taken over and the next 0 gives 13.
        m_SkillSeq = seq < 1 ? m_SkillSeq + 1 : seq;
        m_Owner.SendActorComponentEvent(new PlayAttackEvent { m_CurrentCombo = skill, m_IsNetworkEvent = isNetWork, m_SkillSeq = m_SkillSeq });
        View.m_AnimationContext.PlayAnimator(skill.m_animName, skill.m_animSpeed);
        if (!skill.m_ingoreBlock)
        {
            m_Owner.SendActorComponentEvent(new ChangeLayerEvent(false, LayerConstants.SkillCaster));
        }
        m_Owner.m_ActorController?.m_IsSkillBlocking = !skill.m_ingoreBlock;
    }

    /// <summary>A skill that has carried it to where the hero can't go is undone.</summary>
    private void ReportPlace(NavAgent legs)
    {
        var wasEnabled = legs.Enabled;
        // The hero's own agent is borrowed to test the way, so its enabled flag and route are
        // noted before SetDestination overwrites them.
        legs.Enabled = true;
        var (wasWalking, goal) = (legs.HasPath, legs.Destination);
        // A path that leads only part of the way counts as unreachable.
        var isReachable = legs.SetDestination(View.position) && legs.PathStatus == PathStatus.Complete;
        // Gives the hero his old route back. If he had none, or it can't be set again, the path is
        // cleared, or he would walk to the creature.
        if (!wasWalking || !legs.SetDestination(goal))
        {
            legs.ClearPath();
        }
        legs.Enabled = wasEnabled;
        if (!isReachable)
        {
            View.position = m_CheckSendPos;
        }
        // The distance is squared, so 0.25 means half a unit; smaller shifts are not reported. A
        // creature put back is reported although it stands where it began.
        if (!isReachable || Vector3.DistanceSquared(View.position, m_CheckSendPos) > 0.25f)
        {
            m_Owner.m_ActorCommandComponent.SendCommand(new SendMonsterSkillMoveEvent(m_SkillSeq));
        }
    }
}
