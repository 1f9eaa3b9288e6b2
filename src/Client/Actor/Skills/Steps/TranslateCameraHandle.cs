/*
 * Sends the step's duration and distance to the camera when it begins, and nothing when it ends.
 */
namespace Client;

public sealed class TranslateCameraHandle : CameraStepHandle<TranslateCamera>
{
    protected override IReadOnlyList<TranslateCamera> StepsOf(CSkill skill) => skill.m_TranslateCameraList;

    protected override void Ask(TranslateCamera step) => EventSys.Instance.AddEventNow(Event.TranslateCamera, step.Duration, step.m_Distance);
}
