namespace Client;

/// <summary>In the wardrobe one finger turns the camera round the hero and two push and pull it. The module only raises the events.</summary>
public sealed class CameraControllForWaiguanModule : ModuleRoot
{
    private const float PixelsOfAStep = 200, GroundDistance = 80;
    private const string Ground = "CameraControlBg", Background = "bg_window";

    private readonly List<int> touchIDs = [];
    private readonly Dictionary<int, TouchPos> touchs = [];

    /// <summary>A press that got no record, as there were as many as fingers.</summary>
    private int m_ConfusedKey;
    private Vector2 delta;

    /// <summary>Where a finger is, and where it was before its last movement.</summary>
    private record struct TouchPos(Vector2 currentPos, Vector2 LastPos);

    /// <summary>Makes a camera's picture a place for fingers.</summary>
    public void Init(Camera? cam)
    {
        if (cam == null)
        {
            return;
        }
        SetActive("drag_ground", false);
        windowRoot?.GetTrans(Background)?.GetOrAdd<CameraWheel>();
        var ground = (cam.Node.Parent ?? cam.Node).FindDeep(Ground) ?? new Node(Ground) { Layer = LayerConstants.Player };
        ground.SetParent(cam.Node, false);
        ground.SetLocal(new(0, 0, GroundDistance), Quaternion.Identity, Vector3.One);
        var plane = ground.GetOrAdd<BoxCollider>();
        (plane.Size, plane.IsTrigger) = (new(2000, 2000, 10), true);
        var touch = cam.Node.GetOrAdd<EventCamera>();
        (touch.Kind, touch.LayerMask) = (EventCameraKind.World, (touch.LayerMask == -1 ? 0 : touch.LayerMask) | 1 << LayerConstants.UI);
        TarvoWindowMgr.Instance?.SetUIAllowMultiTouch(true);
    }

    /// <summary>Whether a drag that begins on something steers the camera. A list keeps its drags to itself.</summary>
    public bool IsSelectBg(Node obj) => obj.Name == Background
        || (windowRoot?.m_cameraStruct != null && obj.Layer is LayerConstants.UI or LayerConstants.Player or LayerConstants.Enemy
            && obj.Get<DragScroll>() == null);

    public void OnDragGroundPress(Node obj, bool isDown)
    {
        if (!IsSelectBg(obj) || EventCamera.CurrentTouch is not { } touch)
        {
            return;
        }
        if (!isDown)
        {
            var id = touchIDs.Contains(touch.Id) ? touch.Id : m_ConfusedKey;
            touchs.Remove(id);
            touchIDs.Remove(id);
            EventSys.Instance.AddEventNow(Event.RotationCameraAngle, false, default(Vector2));
        }
        else if (touchs.Count >= Input.TouchCount && !touchs.ContainsKey(touch.Id))
        {
            m_ConfusedKey = touch.Id;
        }
        else if (touchs.TryAdd(touch.Id, new(touch.Position, touch.Position)))
        {
            touchIDs.Add(touch.Id);
        }
    }

    public void OnDragGroundDrag(Node obj, Vector2 way)
    {
        if (IsSelectBg(obj) && EventCamera.CurrentTouch is { } touch && touchs.TryGetValue(touch.Id, out var known))
        {
            touchs[touch.Id] = new(touch.Position, known.currentPos);
            delta += way;
        }
    }

    /// <summary>Each movement counts once.</summary>
    public void DragUpdate()
    {
        if (touchIDs.Count == 1)
        {
            EventSys.Instance.AddEventNow(Event.RotationCameraAngle, true, delta);
        }
        else if (touchIDs is [var one, var other] && delta != default)
        {
            var (first, second) = (touchs[one], touchs[other]);
            var step = Vector2.Distance(first.currentPos, second.currentPos) - Vector2.Distance(first.LastPos, second.LastPos);
            (touchs[one], touchs[other]) = (first with { LastPos = first.currentPos }, second with { LastPos = second.currentPos });
            EventSys.Instance.AddEventNow(Event.PushOrPullCamera, step / PixelsOfAStep);
        }
        delta = default;
    }

    public override void Destroy()
    {
        LetGo();
        base.Destroy();
    }

    protected override void InitModule(bool isOpen, int state)
    {
        base.InitModule(isOpen, state);
        LetGo();
        if (isOpen)
        {
            windowRoot?.RegisterUpdate(DragUpdate);
            EventCamera.Pressed += OnDragGroundPress;
            EventCamera.Dragged += OnDragGroundDrag;
            Init(GetMainCamera());
        }
    }

    private void LetGo()
    {
        windowRoot?.UnRegisterUpdate(DragUpdate);
        EventCamera.Pressed -= OnDragGroundPress;
        EventCamera.Dragged -= OnDragGroundDrag;
        if (touchs.Count > 0)
        {
            EventSys.Instance?.AddEventNow(Event.RotationCameraAngle, false, default(Vector2));
        }
        touchs.Clear();
        touchIDs.Clear();
    }
}
