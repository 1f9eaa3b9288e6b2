/*
 * Turns a server skill event into a local cast: the monster is turned, placed and given its
 * target, and then a MonsterSkillEvent goes to its state. In the other direction, skill movement
 * is reported to the area server, but only while the actor last named by ReplicateSendActorChange
 * is the hero.
 */
namespace Client;

/// <summary>Lets monsters cast the skills that the server says, and reports where these take them when that is the hero's duty.</summary>
public sealed class SyncMonsterSkill : ActorCommand
{
    private SceneActor? m_SendPosActor;

    public override void Initialize()
    {
        m_ActorCommandComponent.RegisterCommandEvent<SendMonsterSkillMoveEvent>(OnSkillMove);
        m_ActorCommandComponent.RegisterCommandEvent<ReplicateSendActorChange>(OnSendActorChange);
        m_ActorCommandComponent.RegisterCommandEvent<ReplicateMonsterSkillEvent>(OnReplicateSkill);
    }

    public override void UnInitialize()
    {
        m_ActorCommandComponent.UnRegisterCommandEvent<SendMonsterSkillMoveEvent>(OnSkillMove);
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateSendActorChange>(OnSendActorChange);
        m_ActorCommandComponent.UnRegisterCommandEvent<ReplicateMonsterSkillEvent>(OnReplicateSkill);
    }

    private void OnSendActorChange(ReplicateSendActorChange evt) => m_SendPosActor = evt.m_SendActor;

    private void OnSkillMove(SendMonsterSkillMoveEvent evt)
    {
        // Null until a first ReplicateSendActorChange arrives, so nothing is reported before that.
        if (m_SendPosActor is not { m_IsHero: true })
        {
            return;
        }
        CSAImonsterSkillPos place = new() { seq = Owner.m_SerialID, skill_seq = evt.m_SkillSeq, posNow = new() };
        place.posNow.Set(Owner.viewComponent.position);
        MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_AREA_CMD_AIMONSTER_SKILL_POS, new() { AImonsterSkillPos = place }, needErrowWindow: false);
    }

    private void OnReplicateSkill(ReplicateMonsterSkillEvent evt)
    {
        var view = Owner.viewComponent;
        view.EulerAngle = new(0, Geometry.Yaw(evt.m_Rotation), 0);
        // Without ground the target's height is used; without a target either, the monster stays
        // where it is and only turns.
        if ((TarvoTools.FindGround(evt.m_PosNow) ?? (evt.m_Target == null ? null : evt.m_PosNow with { Y = evt.m_Target.viewComponent.position.Y }))
            is { } place)
        {
            view.position = place;
        }
        // Set before the cast is sent, and also when null, so a target from an earlier skill
        // doesn't linger.
        Owner.GetActorComponent<ActorAIComponent>()!.TargetByServ = evt.m_Target;
        // A skill that the monster's data doesn't hold is not cast, though place, turn and target
        // have already been taken over.
        if (Owner.attributeComponent.creatureData is MonsterData data && data.m_attackSkill.TryGetValue(evt.m_SkillID, out var skill))
        {
            skill.m_isMonsterSkill = true;
            var cast = MonsterSkillEvent.Default;
            cast.m_skill = skill;
            cast.m_IsNetWork = true;
            cast.m_SkillSeq = evt.m_SkillSeq;
            Owner.SendStateEvent(cast);
        }
    }
}
