namespace Client;

public sealed partial class TarvoWindowMgr
{
    private const int UICAMERA_SysWindow_START_DEPTH = 15;
    private const int UICAMERA_PopWindow_START_DEPTH = 55;
    private const int UICAMERA_DELTA_DEPTH = 5;

    private readonly List<UICameraStruct> m_usedCameraList = [];
    private readonly Stack<UICameraStruct> _spareCameras = [];

    /// <summary>Off while cameras must outlive their windows.</summary>
    private bool m_needDisbleCamera = true;

    /// <summary>The camera of one open window.</summary>
    public sealed class UICameraStruct(Node trans, Camera camera, EventCamera uicamera)
    {
        public readonly Node m_trans = trans;
        public readonly Camera m_camera = camera;
        public readonly EventCamera m_uicamera = uicamera;
        public int m_depth;
        public int m_layer = LayerConstants.UI;

        /// <summary>The window asked for this depth.</summary>
        public bool m_isSpecialWindow;

        /// <summary>The window is one of those below all ordinary ones.</summary>
        public bool m_systemWindow;

        public TarvoWindowEnum m_curWindow;
        public string m_luaWindowName = "";
    }

    public List<UICameraStruct> getUsedCameraList() => m_usedCameraList;

    /// <summary>Half the height that cameras of windows see, in units of the root.</summary>
    public float UICameraSize() => Math.Max(1, 1136f / 720 / (App.ScreenSize.X / App.ScreenSize.Y));

    /// <summary>Gives a window a camera of its own, above all others or at a depth that it asks for.</summary>
    public UICameraStruct? GetUICameraLayer(int SpecialDepth, bool sysWindow, bool isTipWindow)
    {
        if ((_spareCameras.TryPop(out var spare) ? spare : NewCamera()) is not { } item)
        {
            return null;
        }
        item.m_isSpecialWindow = SpecialDepth != -1;
        item.m_depth = item.m_isSpecialWindow ? SpecialDepth : GetNotSpecialWindowDepth(ref sysWindow);
        item.m_systemWindow = sysWindow;
        item.m_camera.Depth = item.m_depth;
        item.m_camera.HalfHeight = UICameraSize() / item.m_trans.WorldScale.Y;
        item.m_trans.OwnActive = true;
        (item.m_camera.Enabled, item.m_uicamera.Enabled) = (true, true);
        if (!isTipWindow)
        {
            SetUIAllowMultiTouch(false);
        }
        m_usedCameraList.Add(item);
        return item;
    }

    /// <summary>Releases the camera and the place of a window.</summary>
    public void RemoveCamera(string? winName)
    {
        var place = m_needDisbleCamera ? m_usedCameraList.FindLastIndex(camera => camera.m_luaWindowName == winName) : -1;
        if (place < 0)
        {
            return;
        }
        var item = m_usedCameraList[place];
        m_usedCameraList.RemoveAt(place);
        if (item.m_trans.IsDestroyed)
        {
            return;
        }
        TarvoUILayerMgr.OnRemoveCamera(item.m_trans.LocalPosition);
        item.m_uicamera.Enabled = false;
        item.m_trans.OwnActive = false;
        _spareCameras.Push(item);
    }

    public bool CheckWindowIsOpenByCamera(Camera camera) => m_usedCameraList.Exists(item => item.m_camera == camera);

    public void SetUIAllowMultiTouch(bool allow)
    {
        foreach (var item in m_usedCameraList)
        {
            item.m_uicamera.MultiTouch = allow;
        }
    }

    /// <summary>The highest depth among all other cameras.</summary>
    public static float GetMaxCameraDepth(Camera? cam) => Scenes.Loaded.SelectMany(scene => scene.Roots)
        .SelectMany(root => root.GetAllBelow<Camera>(withInactive: true)).Where(camera => camera != cam).Select(camera => camera.Depth).Append(0).Max();

    protected override void OnEnabled() => App.Resized += FitCameras;

    protected override void OnDisabled() => App.Resized -= FitCameras;

    private void FitCameras() => m_usedCameraList.ForEach(item => item.m_camera.HalfHeight = UICameraSize() / item.m_trans.WorldScale.Y);

    /// <summary>
    /// Above the highest window of its kind. A system window that is asked for while ordinary ones are open becomes one of them.
    /// </summary>
    private int GetNotSpecialWindowDepth(ref bool sysWindow)
    {
        UICameraStruct? top = null;
        foreach (var item in m_usedCameraList)
        {
            if (!item.m_isSpecialWindow && (top == null || item.m_depth > top.m_depth))
            {
                top = item;
            }
        }
        sysWindow &= top is null or { m_systemWindow: true };
        return top == null || top.m_systemWindow != sysWindow
            ? sysWindow ? UICAMERA_SysWindow_START_DEPTH : UICAMERA_PopWindow_START_DEPTH
            : top.m_depth + UICAMERA_DELTA_DEPTH;
    }

    private UICameraStruct? NewCamera()
    {
        if ((ResourceMgr.InitAsset(RessType.RT_CommonUItem, "UICamera", RessStorgeType.RST_Always) as Node)?.Copy(m_cameraRootTrans) is not { } node)
        {
            return null;
        }
        node.Name = "Camera_" + LayerConstants.UI;
        (node.LocalScale, node.LocalPosition) = (Vector3.One, default);
        node.SetLayer(LayerConstants.UI, true);
        UICameraStruct item = new(node, node.GetOrAdd<Camera>(), node.GetOrAdd<EventCamera>());
        item.m_camera.LayerMask = item.m_uicamera.LayerMask = 1 << LayerConstants.UI;
        return item;
    }
}
