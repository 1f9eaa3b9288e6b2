namespace Client;

/// <summary>The screen on which the player signs in.</summary>
[Pending]
public sealed class LoginWindow : WindowRoot
{
    /// <summary>The publisher's own logout ended the session.</summary>
    public static bool m_isVellinLogout;

    /// <summary>The chosen server is closed to this account, and the player has been told.</summary>
    public static bool m_whiteLimit;
}
