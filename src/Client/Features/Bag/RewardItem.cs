namespace Client;

/// <summary>One reward line: what, and how many.</summary>
[ScriptVisible]
public sealed class RewardItem(int id = 0, int num = 0, int addNum = 0, bool isDropItem = false)
{
    public int m_id = id;
    public int m_num = num;

    /// <summary>A bonus in the result of a task; the kind of label in the hint window.</summary>
    public int m_addNum = addNum;

    /// <summary>It comes from a drop or a package.</summary>
    public bool m_isDropItem = isDropItem;

    /// <summary>What the player was busy with when he got it.</summary>
    private readonly WindowRoot[] _windows = TarvoWindowMgr.Instance?.WindowsInUse() ?? [];

    /// <summary>One of the windows is still open that the player was busy with when he got it.</summary>
    internal bool IsOfWindow => Array.Exists(_windows, static window => window is { IsDestroyed: false, m_open: true });

    /// <summary>The hero was in a level when he got it, or on his way there.</summary>
    internal bool IsOfLevel { get; } = PopupWindowManager.IsInLevel;
}
