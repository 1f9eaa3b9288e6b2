namespace Client;

/// <summary>Looks at a talk from the side, so that neither of the two hides the other.</summary>
public partial class FollowCamera
{
    /// <summary>Degrees between the way from one to the other and the camera's.</summary>
    private const float Aside = 38;

    /// <summary>Whoever stands farther away, in metres, is not the one that the hero talks to now.</summary>
    private const float Earshot = 8;

    private static bool IsTalking => TarvoWindowMgr.Instance is { } windows
        && (windows.CheckWindowOpen(TarvoWindowEnum.plot_ui_window) || windows.CheckWindowOpen(TarvoWindowEnum.task_npc_ui_window));

    private ActorViewComponent? Partner =>
        IsTalking && TaskNPCSys.Instance.targetNPC?.viewComponent is { } partner && Vector3.Distance(partner.position, target!.position) < Earshot
            ? partner : null;

    private void StepAside(ActorViewComponent partner, float time)
    {
        var present = Geometry.Angles(Node.Rotation);
        var way = Geometry.Yaw(partner.position - target!.position);
        var turned = Geometry.AngleDifference(way, present.Y);
        var wanted = way + MathF.CopySign(Math.Clamp(Math.Abs(turned), Aside, 180 - Aside), turned);
        m_CameraEulerAngles = m_OriginEulerAngles = Fold(present with { Y = Geometry.LerpAngle(present.Y, wanted, time * Camera_BackToFixedSpeed) });
    }
}
