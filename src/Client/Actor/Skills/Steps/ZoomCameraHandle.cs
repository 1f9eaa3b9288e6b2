/*
 * Passes a skill's camera zoom step on to the event system, with its duration and its already
 * scaled distance.
 */
namespace Client;

public sealed class ZoomCameraHandle : CameraStepHandle<ZoomCamera>
{
    protected override IReadOnlyList<ZoomCamera> StepsOf(CSkill skill) => skill.m_ZoomCameraList;

    protected override void Ask(ZoomCamera step) => EventSys.Instance.AddEventNow(Event.ZoomCamera, step.Duration, step.m_Distance);
}
