/*
 * Hides the caster or his weapons when the step begins and shows them again when it ends, both
 * through Hide. End takes no heed of isForceStop, so a skill that is broken off brings them back
 * too.
 */
namespace Client;

public sealed class MeshDisappearHandle() : StepHandle<MeshDisappear>(EffectExecuteType.Always)
{
    private const int Figure = 1;

    protected override IReadOnlyList<MeshDisappear> StepsOf(CSkill skill) => skill.m_meshDisappearList;

    protected override void Begin(ActorFightLogicComponent logic, MeshDisappear step) => Hide(logic, step, true);

    protected override void End(ActorFightLogicComponent logic, MeshDisappear step, bool isForceStop) => Hide(logic, step, false);

    private static void Hide(ActorFightLogicComponent logic, MeshDisappear step, bool isHidden)
    {
        if (step.m_Scenetype == Figure)
        {
            // Whom the player doesn't want to see stays unseen.
            logic.SendActorComponentEvent(new ActorDisappearEvent(isHidden || logic.GetOwner().IsShield));
        }
        else
        {
            // Showing sends 0 whichever weapon was hidden, so a listener can't tell from that
            // event which one comes back.
            logic.SendActorComponentEvent(new ActorHideWeaponEvent(isHidden, isHidden ? step.m_Scenetype : 0));
        }
    }
}
