namespace Client;

public sealed class BulletHandle() : StepHandle<BulletTime>(EffectExecuteType.Local)
{
    /// <summary>Time that stood still would never reach the end of the step.</summary>
    protected override IReadOnlyList<BulletTime> StepsOf(CSkill skill) => skill.m_bulletTime is { m_timeScale: > 0 } step ? [step] : [];

    protected override void Begin(ActorFightLogicComponent logic, BulletTime step)
    {
        if (Clock.TimeScale == 1)
        {
            (Clock.TimeScale, step.m_isInForce) = (step.m_timeScale, true);
        }
    }

    protected override void End(ActorFightLogicComponent logic, BulletTime step, bool isForceStop)
    {
        if (step.m_isInForce && Clock.TimeScale == step.m_timeScale)
        {
            Clock.TimeScale = 1;
        }
    }
}
