namespace Client;

/// <summary>On shared maps the server gives the buffs of skills.</summary>
public sealed class BuffTriggerHandle() : StepHandle<BuffTrigger>(EffectExecuteType.Always)
{
    protected override IReadOnlyList<BuffTrigger> StepsOf(CSkill skill) => skill.m_buffID.ConvertAll(id => new BuffTrigger(id));

    protected override void Begin(ActorFightLogicComponent logic, BuffTrigger step)
    {
        if (!MapMgr.Instance.CurrentMapIsOnlion)
        {
            logic.SendActorComponentEvent(new ActorAddBuffEvent
            {
                m_fromActor = logic.GetOwner(),
                m_targetActor = logic.GetOwner(),
                m_buffId = step.m_buffId,
                m_triggerSkillID = logic.CurSkill?.m_id ?? 0,
                m_causeType = BuffCauseType.Skill,
            });
        }
    }
}
