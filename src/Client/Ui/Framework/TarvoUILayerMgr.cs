namespace Client;

/// <summary>
/// The places in which open windows stand side by side, so that each camera sees its own window only. A window holds its place from its
/// opening until its camera is released.
/// </summary>
public static class TarvoUILayerMgr
{
    /// <summary>Used until the tables say otherwise; wider than the widest picture, and than hidden nodes are moved.</summary>
    private const int UsualInterval = 8000;

    private const int UsualNumber = 30;

    private static readonly List<string?> s_places = [];

    private static int MAX_WINDOW_LAYER_NUM => ConstantsData.GetIntValue(EnumConstants.EC_MaxOpenWindow) is > 0 and var number ? number : UsualNumber;

    private static int WINDOW_X_PosInterval => ConstantsData.GetIntValue(EnumConstants.EC_WindowOffset) is > 0 and var interval ? interval : UsualInterval;

    /// <summary>The place that a window holds; the middle when it holds none.</summary>
    public static Vector3 PlaceOf(WindowRoot window) => PositionOf(s_places.IndexOf(new CWindow(window.m_currentWindowEnum, window.m_windowName).m_windowName));

    /// <summary>The window's place. Takes the last free one if it holds none, and makes room when all are taken.</summary>
    public static Vector3 GetWindowLocalPosition(CWindow win)
    {
        while (s_places.Count < MAX_WINDOW_LAYER_NUM)
        {
            s_places.Add(null);
        }
        var place = s_places.IndexOf(win.m_windowName);
        if (place < 0)
        {
            place = s_places.LastIndexOf(null);
            if (place < 0)
            {
                place = s_places.Count;
                s_places.Add(null);
            }
            s_places[place] = win.m_windowName;
        }
        return PositionOf(place);
    }

    public static int GetLayerByType(LayerType type) => (int)type;

    public static void OnRemoveCamera(Vector3 windowPos)
    {
        var place = ((int)windowPos.X / WINDOW_X_PosInterval) - 1;
        if (place >= 0 && place < s_places.Count)
        {
            s_places[place] = null;
        }
    }

    /// <summary>Where a node lies as another window's camera sees the screen: for tips and marks beside it.</summary>
    public static Vector3 GetNodePositionByTrans(Node? trans, Camera mCam) =>
        TarvoUITools.FindWindowTrans(trans)?.Get<WindowRoot>()?.m_cameraStruct?.m_camera is { } camera
            ? mCam.ScreenToWorld(camera.WorldToScreen(trans!.Origin)) : default;

    private static Vector3 PositionOf(int place) => new((place + 1) * WINDOW_X_PosInterval, 0, 0);
}
