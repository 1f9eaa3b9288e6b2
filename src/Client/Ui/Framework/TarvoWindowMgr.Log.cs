namespace Client;

public sealed partial class TarvoWindowMgr
{
    private const int MostLines = 30;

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
        if (_log == null)
        {
            _log = Overlay.Add(default, new(1, 0, 0));
        }
        _log.Text = string.Join('\n', m_logList);
    }
}
