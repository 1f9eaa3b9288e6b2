/*
 * Plays a state on the caster's weapon by sending an event when a step begins. Queue makes one
 * step, or one for each round of the animation if it repeats, and marks those of charge skills.
 */
namespace Client;

public sealed class SkillWeaponAnimHandle() : StepHandle<SkillWeaponAnim>(EffectExecuteType.Always)
{
    protected override IReadOnlyList<SkillWeaponAnim> StepsOf(CSkill skill) => skill.m_skillWeaponAnim;

    /// <summary>It begins at once; the time of its row is how long it lasts.</summary>
    protected override void Queue(SkillWeaponAnim pattern, in Cast cast)
    {
        for (var round = 0; round < (pattern.m_isRepeat ? cast.Rounds : 1); round++)
        {
            var step = cast.Copy(pattern);
            // Copy has already divided X by the attack speed, so an X of 0.8 runs from 0 to 0.8.
            // Repeats use the round length instead: at 0.8, the third round runs from 1.6 to 2.4.
            step.m_time = pattern.m_isRepeat ? new Vector2(round, round + 1) * cast.RoundLength : new(0, step.m_time.X);
            step.m_isChargeSkill = cast.Skill.m_chargeSkillType;
            cast.Logic.QueueEffect(step);
        }
    }

    protected override void Begin(ActorFightLogicComponent logic, SkillWeaponAnim step) =>
        logic.SendActorComponentEvent(new SkillWeaponAnimEvent(step.m_animName, step.m_isChargeSkill));

    protected override void End(ActorFightLogicComponent logic, SkillWeaponAnim step, bool isForceStop)
    {
        // A step that runs out sends nothing; only a broken one sends a second event.
        if (isForceStop)
        {
            logic.SendActorComponentEvent(new SkillWeaponAnimEvent("", false));
        }
    }
}
