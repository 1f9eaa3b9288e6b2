namespace Client;

/// <summary>Reminds the player once when much luck of a series, of wings or of constellations, is about to run out.</summary>
/// <param name="window">Where he can use it; its state says which series.</param>
/// <param name="constant">The thousandths of all luck that are much. The next one is how many seconds before the end he is told.</param>
/// <param name="series">Their numbers, in the window's order.</param>
/// <param name="luckOf">The luck of a series, the most that it can have, and when it runs out.</param>
/// <param name="words">What is said of a series.</param>
public sealed class LuckReminder(TarvoWindowEnum window, int constant, List<int> series, Func<int, (int Luck, int Most, long Ends)> luckOf, Func<int, string> words)
{
    private readonly HashSet<int> _told = [];
    private int? _due;
    private double _looked;

    public void Reset()
    {
        _told.Clear();
        (_due, _looked) = (null, 0);
    }

    /// <summary>Each frame while the hero is in the world.</summary>
    public void Update()
    {
        if (GameRoot.m_gameTime - _looked < 1 || !MayAsk())
        {
            return;
        }
        _looked = GameRoot.m_gameTime;
        if (_due == null)
        {
            // One question is enough for all that are due by now.
            foreach (var type in series)
            {
                if (!_told.Contains(type))
                {
                    Look(type);
                }
            }
        }
        if (_due is { } due)
        {
            _due = null;
            Tell(due);
        }
    }

    /// <summary>The luck of a series has changed.</summary>
    public void Look(int type)
    {
        var (luck, most, ends) = luckOf(type);
        if (luck <= 0 || (float)luck / most < ConstantsData.GetValue(constant) / 1000)
        {
            return;
        }
        if (ends - TimerSys.Instance.GetCurrentDateTimeLong() >= ConstantsData.GetIntValue(constant + 1))
        {
            _told.Remove(type);
            return;
        }
        _told.Add(type);
        _due = type;
    }

    private void Tell(int type) => HandleErrorWindow.Ask(words(type), () => BaseUI.OpenWindow(window, 0, series.IndexOf(type)));

    private bool MayAsk() => TarvoWindowMgr.Instance is { } windows && !windows.CheckWindowOpen(window) && !windows.CheckWindowOpen(TarvoWindowEnum.charge_ui_window)
        && MapMgr.Instance.IsInMainCity() && !YaBiaoSys.Instance.IsBeging;
}
