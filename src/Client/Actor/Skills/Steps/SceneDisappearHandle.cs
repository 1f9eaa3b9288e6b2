/*
 * Raises CullingCameraStart when the step begins and CullingCameraEnd when it ends, even by force,
 * so that a skill broken off doesn't leave the scene hidden.
 */
namespace Client;

public sealed class SceneDisappearHandle() : StepHandle<SceneDisappear>(EffectExecuteType.Always)
{
    protected override IReadOnlyList<SceneDisappear> StepsOf(CSkill skill) => skill.m_sceneDisappearList;

    protected override void Begin(ActorFightLogicComponent logic, SceneDisappear step) =>
        EventSys.Instance.AddEventNow(Event.CullingCameraStart);

    protected override void End(ActorFightLogicComponent logic, SceneDisappear step, bool isForceStop) =>
        EventSys.Instance.AddEventNow(Event.CullingCameraEnd);
}
