/*
 * Turns a weapon animation step of a skill into an event for the actor's components, carrying its
 * duration and state.
 */
namespace Client;

public sealed class WeaponAnimHandle() : StepHandle<WeaponAnim>(EffectExecuteType.Always)
{
    protected override IReadOnlyList<WeaponAnim> StepsOf(CSkill skill) => skill.m_weaponAnimList;

    protected override void Begin(ActorFightLogicComponent logic, WeaponAnim step) =>
        logic.SendActorComponentEvent(new WeaponAnimEvent(step.Duration, step.m_state));
}
