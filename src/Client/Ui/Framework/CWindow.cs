namespace Client;

/// <summary>What a window is known by: its name, which is that of its id unless it was given one.</summary>
public readonly struct CWindow(TarvoWindowEnum windowEnum, string? windowName) : IEquatable<CWindow>
{
    public readonly TarvoWindowEnum m_windowEnum = windowEnum;
    public readonly string m_windowName = string.IsNullOrEmpty(windowName) ? TarvoWindowMgr.GetNamesByStr(windowEnum) : windowName;

    public bool Equals(CWindow other) => m_windowName == other.m_windowName;

    public override bool Equals(object? obj) => obj is CWindow other && Equals(other);

    public override int GetHashCode() => m_windowName.GetHashCode();

    public override string ToString() => m_windowName;
}
