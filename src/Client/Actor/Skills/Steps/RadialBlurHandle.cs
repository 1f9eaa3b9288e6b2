/*
 * Passes each blur step whole to the RadialBlur event; its end sends nothing.
 */
namespace Client;

public sealed class RadialBlurHandle : CameraStepHandle<CameraRadialBlur>
{
    protected override IReadOnlyList<CameraRadialBlur> StepsOf(CSkill skill) => skill.m_CameraRadialBlur;

    protected override void Ask(CameraRadialBlur step) => EventSys.Instance.AddEventNow(Event.RadialBlur, RadialBlurType.vary, step);
}
