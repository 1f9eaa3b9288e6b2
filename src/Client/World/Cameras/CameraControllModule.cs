/*
 * Follows the fingers on the scene and sums their movement until DragUpdate turns it into an
 * event: a turn for one finger, a push or pull for two. InitModule listens to EventCamera while
 * the module is open, and Init gives the camera a far trigger plane, so that a finger on the empty
 * scene hits something. OnDragGroundPress decides which touches are followed, and OnDragGroundDrag
 * ignores the others. The kind of view is kept in the static FollowCamera.m_VisualType, which the
 * button changes.
 */
namespace Client;

/// <summary>
/// Drags over the scene turn the camera, two fingers push and pull it, and the module's button changes who decides about the view. It only
/// raises events; whichever camera listens will move.
/// </summary>
public sealed class CameraControllModule : ModuleRoot
{
    private const float PixelsOfAStep = 200;
    private const float GroundDistance = 80;

    /// <summary>What a drag of the camera may begin on: the empty scene, and whoever stands in it.</summary>
    private const int Grounds = 1 << LayerConstants.IgnoreRaycast | 1 << LayerConstants.Player | 1 << LayerConstants.Enemy
        | 1 << LayerConstants.OnlineEnemy | 1 << LayerConstants.SkillCaster | 1 << LayerConstants.Door;

    /// <summary>
    /// Kept by touch id, from the press to the release, or until DragUpdate or InitModule clears
    /// them all.
    /// </summary>
    private readonly Dictionary<int, TouchPos> touchs = [];
    private Vector2 delta;

    /// <summary>Where a finger is, and where it was before its last movement.</summary>
    public record struct TouchPos(Vector2 currentPos, Vector2 LastPos);

    /// <summary>Logs the touches that it follows, and says how many there are.</summary>
    public int PrintTouchs()
    {
        foreach (var touch in touchs.Values)
        {
            Log.Error($"current pos is {touch.currentPos}");
            Log.Error($"last pos is {touch.LastPos}");
        }
        return touchs.Count;
    }

    /// <summary>Makes a camera's picture a place for fingers.</summary>
    public void Init(Camera? cam)
    {
        if (cam == null)
        {
            return;
        }
        SetActive(TryGetTrans("drag_ground"), false);
        const string Ground = "CameraControlBg";
        // Looked up first, because each opening comes through here again and would otherwise add
        // another plane.
        var ground = cam.Node.Find(Ground) ?? new Node(Ground, cam.Node);
        (ground.Layer, ground.LocalPosition) = (LayerConstants.IgnoreRaycast, new(0, 0, GroundDistance));
        (ground.LocalRotation, ground.LocalScale) = (Quaternion.Identity, Vector3.One);
        var plane = ground.GetOrAdd<BoxCollider>();
        (plane.Size, plane.IsTrigger) = (new(2000, 2000, 10), true);
        ground.GetOrAdd<GroundTouch>();

        var touch = cam.Node.GetOrAdd<EventCamera>();
        (touch.Kind, touch.LayerMask) = (EventCameraKind.World, Grounds);
        TarvoWindowMgr.Instance?.SetUIAllowMultiTouch(true);
        SetCameraSprite();
    }

    public void SetCameraSprite() => SetSprite(GetTrans(m_currentTrans, "btn_bg"), FollowCamera.m_VisualType switch
    {
        VisualType.FreeVisual => "ico_interface_3d",
        VisualType.FixedCurrent => "ico_interface_fushi",
        _ => "ico_interface_camera",
    });

    /// <summary>Hands the view from the player to the game by steps, and back.</summary>
    public void OnVisualButtonClick()
    {
        // Clicks go from DefaultVisual to FreeVisual, to FixedCurrent and back; LockWaiguanVisual
        // also goes to DefaultVisual.
        FollowCamera.m_VisualType = FollowCamera.m_VisualType switch
        {
            VisualType.FreeVisual => VisualType.FixedCurrent,
            VisualType.DefaultVisual => VisualType.FreeVisual,
            _ => VisualType.DefaultVisual,
        };
        SetCameraSprite();
        const int FirstText = 991030;
        // The tip's number is made from the enum's value, 991031 for a value of 1, so renumbering
        // VisualType would change the texts.
        ShowTips(FirstText + (int)FollowCamera.m_VisualType);
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_bg")
        {
            OnVisualButtonClick();
        }
    }

    protected override void InitModule(bool isOpen, int state)
    {
        base.InitModule(isOpen, state);
        // Removed when opening too, so that a second opening doesn't have each event handled
        // twice.
        EventCamera.Pressed -= OnDragGroundPress;
        EventCamera.Dragged -= OnDragGroundDrag;
        if (touchs.Count > 0)
        {
            // Clearing the touches cuts off a drag under way, so its listeners are told here that
            // it is over.
            EventSys.Instance.AddEventNow(Event.RotationCameraAngle, false, default(Vector2));
        }
        touchs.Clear();
        if (isOpen)
        {
            windowRoot?.RegisterUpdate(DragUpdate);
            EventCamera.Pressed += OnDragGroundPress;
            EventCamera.Dragged += OnDragGroundDrag;
            Init(Camera.Main);
        }
        else
        {
            windowRoot?.UnRegisterUpdate(DragUpdate);
        }
    }

    public override void Destroy()
    {
        // The events are static and would go on holding and calling this module.
        EventCamera.Pressed -= OnDragGroundPress;
        EventCamera.Dragged -= OnDragGroundDrag;
        base.Destroy();
    }

    private void OnDragGroundPress(Node obj, bool isDown)
    {
        if (!IsSelectBg(obj) || EventCamera.CurrentTouch is not { } touch)
        {
            return;
        }
        if (!isDown)
        {
            touchs.Remove(touch.Id);
            // If one other finger is still down, the next DragUpdate takes up the turn again.
            EventSys.Instance.AddEventNow(Event.RotationCameraAngle, false, default(Vector2));
            EventSys.Instance.AddEventNow(Event.UI_Msg_AnythingClick, null);
        }
        else if (touchs.Count <= 2)
        {
            // Up to three fingers are followed, and with three DragUpdate raises nothing. Both
            // places start alike, so a finger that hasn't moved adds nothing to a pinch.
            touchs.TryAdd(touch.Id, new(touch.Position, touch.Position));
        }
    }

    private void OnDragGroundDrag(Node obj, Vector2 way)
    {
        if (IsSelectBg(obj) && EventCamera.CurrentTouch is { } touch && touchs.TryGetValue(touch.Id, out var known))
        {
            touchs[touch.Id] = new(touch.Position, known.currentPos);
            delta += way;
        }
    }

    private void DragUpdate()
    {
        if (touchs.Count > Input.TouchCount)
        {
            // A finger was lifted where nobody told of it.
            Log.Info($"touch count error {touchs.Count}");
            touchs.Clear();
            delta = default;
        }
        if (touchs.Count == 1)
        {
            // Raised without movement too, so a resting finger still holds the view.
            EventSys.Instance.AddEventNow(Event.RotationCameraAngle, true, delta);
        }
        else if (touchs.Count == 2 && delta != default)
        {
            // Fingers that go from 300 to 400 apart give 100 / 200 = 0.5, and closing ones a
            // negative step. The places stay stored when the fingers rest, so without the test of
            // delta the same step would be raised again in each update.
            var (first, second) = (touchs.Values.First(), touchs.Values.Last());
            var step = Vector2.Distance(first.currentPos, second.currentPos) - Vector2.Distance(first.LastPos, second.LastPos);
            EventSys.Instance.AddEventNow(Event.PushOrPullCamera, step / PixelsOfAStep);
        }
        delta = default;
    }

    private static bool IsSelectBg(Node obj) => (Grounds & 1 << obj.Layer) != 0;
}
