using System.Numerics;

namespace Client;

public sealed partial class TarvoWindowMgr
{
    private const int MostLines = 30;
    private const int LineWidth = 1000;
    private const int LogDepth = 5000;

    /// <summary>Below all places of windows.</summary>
    private static readonly Vector3 s_logPlace = new(0, -20000, 0);

    private readonly Queue<string> m_logList = [];
    private Label? _log;

    /// <summary>Writes a line on the screen, over everything else, for testers. The last thirty stay.</summary>
    public void Log(string log)
    {
        while (m_logList.Count >= MostLines)
        {
            m_logList.Dequeue();
        }
        m_logList.Enqueue(log);
        ShowLog();
    }

    public void ClearLog()
    {
        m_logList.Clear();
        ShowLog();
    }

    private void ShowLog()
    {
        if (_log == null && (m_logList.Count == 0 || !MakeLog()))
        {
            return;
        }
        _log!.Text = string.Join('\n', m_logList);
        _log.Node.Parent!.OwnActive = m_logList.Count > 0;
    }

    private bool MakeLog()
    {
        if (m_windowRootTrans == null || NewCamera() is not { } eye)
        {
            return false;
        }
        eye.m_uicamera.Enabled = false;
        (eye.m_camera.Depth, eye.m_camera.HalfHeight, eye.m_camera.Near) = (LogDepth, UICameraSize() / eye.m_trans.WorldScale.Y, -5);
        eye.m_trans.LocalPosition = s_logPlace;
        eye.m_trans.OwnActive = eye.m_camera.Enabled = true;
        Node panel = new("log", m_windowRootTrans) { LocalPosition = s_logPlace };
        panel.Add<Panel>();
        _log = new Node("lines", panel).Add<Label>();
        (_log.Pivot, _log.Overflow, _log.FontSize, _log.Color) = (Pivot.TopLeft, TextOverflow.GrowHeight, 20, new(1, 0, 0));
        (_log.Width, _log.Markup) = (LineWidth, false);
        _log.Node.LocalPosition = new(-GetScreenWidth() / 2, GetScreenHeight() / 2, 0);
        panel.SetLayer(LayerConstants.UI, true);
        return true;
    }
}
