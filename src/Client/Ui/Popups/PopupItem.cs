namespace Client;

/// <summary>A window that waits for its turn to pop up.</summary>
/// <param name="m_WindowEnum">The window.</param>
/// <param name="p1">Handed over as <see cref="WindowRoot.s_argc1"/>.</param>
/// <param name="p2">The state that it opens in.</param>
public sealed record PopupItem(TarvoWindowEnum m_WindowEnum, int p1 = 0, int p2 = 0);
