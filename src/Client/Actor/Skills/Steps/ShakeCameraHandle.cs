/*
 * Asks the camera to shake when the step begins, and to stop only when the step is broken off.
 */
namespace Client;

public sealed class ShakeCameraHandle : CameraStepHandle<ShakeCamera>
{
    protected override IReadOnlyList<ShakeCamera> StepsOf(CSkill skill) => skill.m_shakeCameraList;

    protected override void Queue(ShakeCamera pattern, in Cast cast)
    {
        var shake = cast.Copy(pattern);
        // A charge has no known end, so its shake is left open. This must follow Copy, which
        // divides the times by the attack speed.
        shake.m_time.Y = cast.Skill.m_chargeSkillType ? float.MaxValue : shake.m_time.Y;
        cast.Logic.QueueEffect(shake);
    }

    protected override void Ask(ShakeCamera step) => EventSys.Instance.AddEventNow(Event.ShakeCamera, step, true);

    protected override void End(ActorFightLogicComponent logic, ShakeCamera step, bool isForceStop)
    {
        if (isForceStop)
        {
            EventSys.Instance.AddEventNow(Event.ShakeCamera_End, step);
        }
    }
}
