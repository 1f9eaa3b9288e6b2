namespace Client;

public partial class WindowRoot
{
    /// <summary>Cameras that this window switched off, as it covers what they show.</summary>
    private readonly List<Camera> m_otherCamera = [];

    /// <summary>The camera in use; none while the window is hidden.</summary>
    public TarvoWindowMgr.UICameraStruct? m_cameraStruct { get; private set; }

    /// <summary>The layer of its nodes; -1 before it was ever shown.</summary>
    public int m_layer { get; private set; } = -1;

    public TarvoWindowMgr.UICameraStruct? GetCameraStruct() => m_cameraStruct;

    public int GetLayer() => m_layer;

    public static void SetLayer(Node? trans, int layer) => trans?.SetLayer(layer, true);

    public void SetMultiTouch(bool enable) => TarvoWindowMgr.Instance?.SetUIAllowMultiTouch(enable);

    /// <summary>
    /// Takes a camera for an opening that has none yet. The base does it by what the window says of itself; call it before the base only
    /// where that differs from opening to opening.
    /// </summary>
    public void InitCamera(bool open, bool hasScrollView, bool fullCoverage, bool sysWindow, int specialDepth)
    {
        if (!open || IsWindowActive || m_cameraStruct != null || TarvoWindowMgr.Instance is not { } windows)
        {
            return;
        }
        m_cameraStruct = windows.GetUICameraLayer(specialDepth, sysWindow, m_IsTipWindow);
        if (m_cameraStruct == null)
        {
            return;
        }
        (m_cameraStruct.m_curWindow, m_cameraStruct.m_luaWindowName) = (m_currentWindowEnum, Key.m_windowName);
        m_layer = m_cameraStruct.m_layer;
        m_cameraStruct.m_camera.Near = -5;
        Stand();
        if (fullCoverage && !windows.m_isRecovering)
        {
            SaveCamera();
            CloseOtherCamera();
        }
    }

    public void InitCamera(bool open, bool hasScrollView, int specialDepth = -1, bool sysWindow = false) =>
        InitCamera(open, hasScrollView, false, sysWindow, specialDepth);

    public void SaveCamera()
    {
        m_otherCamera.Clear();
        foreach (var node in TarvoWindowMgr.Instance?.m_cameraRootTrans?.Children ?? [])
        {
            if (node.OwnActive && node.Get<Camera>() is { Enabled: true } camera && camera.Depth < m_cameraStruct?.m_depth
                && node.Name is not ("fingercam" or "targetcam"))
            {
                m_otherCamera.Add(camera);
            }
        }
    }

    /// <summary>Hides another window that has opened behind this one, until this one closes.</summary>
    private void Cover(WindowRoot? other)
    {
        if (other?.m_cameraStruct is { } behind && behind.m_depth < m_cameraStruct?.m_depth)
        {
            m_otherCamera.Add(behind.m_camera);
            behind.m_camera.Enabled = false;
        }
    }

    public void CloseOtherCamera() => m_otherCamera.ForEach(camera => camera.Enabled = false);

    public void OpenOtherCamera()
    {
        foreach (var camera in m_otherCamera)
        {
            // It may have been given to another window meanwhile, or to none.
            camera.Enabled = true;
        }
        m_otherCamera.Clear();
    }

    /// <summary>Moves window and camera to the place that belongs to them alone.</summary>
    private void Stand()
    {
        if (m_cameraStruct != null)
        {
            Node.LocalPosition = m_cameraStruct.m_trans.LocalPosition = TarvoUILayerMgr.GetWindowLocalPosition(Key);
        }
    }
}
