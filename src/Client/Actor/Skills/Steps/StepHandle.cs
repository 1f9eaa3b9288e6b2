namespace Client;

/// <summary>What all handles share: each step of the skill is copied for the cast, hastened by the speed of attack, and queued.</summary>
public abstract class StepHandle<T>(EffectExecuteType type) : BaseEffectHandle
    where T : BaseEffectInfo
{
    public void InitByCombo(CSkill cskill, int skillSeq, int repeatNum, float tempAnimLength, ActorFightLogicComponent fightLogic)
    {
        var steps = StepsOf(cskill);
        for (var i = 0; i < steps.Count; i++)
        {
            Queue(steps[i], new(cskill, skillSeq, repeatNum, tempAnimLength, fightLogic));
        }
    }

    public void Execute(ActorFightLogicComponent componenet, BaseEffectInfo effecInfo) => Begin(componenet, (T)effecInfo);

    public virtual void Update(ActorFightLogicComponent componenet, BaseEffectInfo effecInfo) { }

    public void EndExecute(ActorFightLogicComponent componenet, BaseEffectInfo effecInfo, bool isForceStop) =>
        End(componenet, (T)effecInfo, isForceStop);

    public EffectExecuteType GetEffectExecuteType() => type;

    protected abstract IReadOnlyList<T> StepsOf(CSkill skill);

    protected virtual void Queue(T pattern, in Cast cast) => cast.Logic.QueueEffect(cast.Copy(pattern));

    protected abstract void Begin(ActorFightLogicComponent logic, T step);

    protected virtual void End(ActorFightLogicComponent logic, T step, bool isForceStop) { }

    /// <summary>A cast that begins now.</summary>
    protected readonly record struct Cast(CSkill Skill, int Seq, int Rounds, float RoundLength, ActorFightLogicComponent Logic)
    {
        /// <summary>A step as it comes in a round of the animation.</summary>
        public T Copy(T pattern, int round = 0)
        {
            var step = (T)pattern.Clone();
            (step.m_skillSeq, step.m_SkillStartPlayTime, step.m_speedAdd) = (Seq, GameRoot.m_gameTime, Logic.m_attackTimeAdd);
            step.m_time = (step.m_time / step.m_speedAdd) + new Vector2(round * RoundLength);
            return step;
        }
    }
}
