namespace Client;

/// <summary>The dungeons that the hero enters alone.</summary>
[Pending]
public sealed class CFuBenSys
{
    public static bool m_wantNotice;

    /// <summary>What the player goes there for.</summary>
    public static void saveWantItemID(int id) { }

    public static void saveWantItemNum(int num) { }
}
