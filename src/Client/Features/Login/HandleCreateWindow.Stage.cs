/*
 * Sets up the place of the hero and the camera before it, and clears both when the window closes.
 * AddUICameraToMainCamear waits for the scene and the systems, puts the hero's place below a new
 * parent, and requests the camera rig, which the callback then attaches and configures.
 * InitWindowDetail starts the routine each time, but it builds only when no living m_parentTrans
 * exists.
 */
namespace Client;

/// <summary>The stage: the place where the hero stands, and the camera before it.</summary>
public sealed partial class HandleCreateWindow
{
    private const string CameraRig = ResourcePathConst.PLAYER_HERO_PATH + "yundongjingtou.prefab";
    private const int AllButLastLayer = int.MaxValue;

    private Node? player_Pos;
    private Node? m_parentTrans;
    private NewRoleCamera? m_roleCamera;

    /// <summary>
    /// Null until the rig has loaded and after it is destroyed, so callers have to do without a
    /// camera at times.
    /// </summary>
    public Node? CameraTrans() => m_roleCamera is { IsDestroyed: false } rig ? rig.Node.GetBelow<Camera>()?.Node : null;

    private IEnumerator AddUICameraToMainCamear()
    {
        // The pools belong to the systems of the second phase.
        while ((player_Pos = Scenes.Find("Player_pos")) == null || GameRoot.Instance is not { m_initSysDone: true })
        {
            yield return null;
        }
        if (m_parentTrans is { IsDestroyed: false })
        {
            yield break;
        }
        // The parent takes over the position of the hero's place, which then moves to its origin.
        // The hero stays where he was, and the rig can be placed relative to him.
        m_parentTrans = new("parent_root") { Position = player_Pos.Position };
        player_Pos.SetParent(m_parentTrans);
        player_Pos.LocalPosition = default;
        var body = player_Pos.GetOrAdd<CapsuleCollider>();
        (body.Height, body.Radius, body.Center) = (3.49f, 0.75f, Vector3.UnitY);
        // One callback serves both outcomes and tells them apart by the missing object.
        GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(
            CameraRig, _CreateCameraInstanceCallback, _CreateCameraInstanceCallback, null, true, null);
    }

    private void _CreateCameraInstanceCallback(InstanceObject? instance, string? error, string resourcePath, object? param)
    {
        // The window may have closed while the rig was loading. LeaveStage has then emptied these
        // fields, and the late rig is not attached.
        if (instance?.m_GameObject is not { } rig || m_parentTrans == null || player_Pos == null)
        {
            return;
        }
        TarvoUITools.SetParent(m_parentTrans, rig);
        if (rig.GetBelow<Camera>(withInactive: true) is { } camera)
        {
            camera.Node.Tag = "MainCamera";
            camera.LayerMask = (1 << LayerConstants.Pet) | (1 << LayerConstants.Hidden) | (1 << LayerConstants.Player) | (1 << LayerConstants.UI);
            (GetModuleByType(ModuleType.CameraControllModuleType) as CameraControllModule)?.Init(camera);
            // The mask int.MaxValue sets bits 0 to 30 and leaves out only layer 31.
            var events = camera.Node.GetOrAdd<EventCamera>();
            (events.Kind, events.LayerMask) = (EventCameraKind.World, AllButLastLayer);
            player_Pos.GetOrAdd<CDragRotate>().Init(player_Pos, camera, false, m_sex, false, null, "");
        }
        m_roleCamera = rig.GetOrAdd<NewRoleCamera>();
        rig.GetBelow<Animator>(withInactive: true)?.Play(NewRoleCamera.IdleState);
        Scenes.Find("camera_pos")?.SetActive(false);
        StopRayLight(rig);
    }

    private static void StopRayLight(Node rig) => rig.GetBelow<PostprocessChainBehavior>(withInactive: true)?.TogglePostprocess<LightShaftPostprocess>(false);

    private void LeaveStage()
    {
        // The hero's place and the rig hang below this parent and go with it. References to them
        // and to their weapons and effects must be dropped too, or the next opening would use
        // destroyed nodes.
        m_parentTrans?.Destroy();
        (m_parentTrans, m_roleCamera, player_Pos) = (null, null, null);
        m_isPlaying = false;
        m_weaponAnimatorList.Clear();
        m_fxTrans.Clear();
    }
}
