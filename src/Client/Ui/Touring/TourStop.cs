namespace Client;

/// <summary>How one window is shown with typical data: on the tour of the tests, and by "--window".</summary>
public sealed record TourStop(TarvoWindowEnum Window, string Name)
{
    public TourStop(TarvoWindowEnum window) : this(window, TarvoWindowMgr.GetNamesByStr(window)) { }

    /// <summary>A script's window that has no id of its own.</summary>
    public TourStop(string name) : this(TarvoWindowEnum.luaWindow, name) { }

    /// <summary>Its pages or modes; it is visited in each.</summary>
    public int[] States { get; init; } = [0];

    /// <summary>Hands over what the window shows, before each opening.</summary>
    public Action? Prepare { get; init; }

    /// <summary>Opens it in a state, where asking the window manager is not enough. It may ask the server first.</summary>
    public Action<int>? Open { get; init; }

    /// <summary>Whether this hero can get to it at all: the newcomer has no mount to feed.</summary>
    public Func<bool>? When { get; init; }

    /// <summary>GM commands that are sent first, like "item 1001 5".</summary>
    public string[] Commands { get; init; } = [];

    /// <summary>It is seen before a hero is in the world.</summary>
    public bool IsBeforeLogin { get; init; }

    /// <summary>The state of the game that opens it, before a scene of its own; pictures show it there.</summary>
    public EGameStateType? Stage { get; init; }

    /// <summary>The game closes it, or it stays; the player needs no way out.</summary>
    public bool ClosesItself { get; init; }

    /// <summary>Pieces of lines that it may log.</summary>
    public string[] Expects { get; init; } = [];

    public WindowRoot? Shown => TarvoWindowMgr.Instance?.GetWindowRoot(Window, Name) is { m_open: true } window ? window : null;

    public void Show(int state)
    {
        Prepare?.Invoke();
        if (Open != null)
        {
            Open(state);
        }
        else
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(Window, true, state, Name);
        }
    }
}
