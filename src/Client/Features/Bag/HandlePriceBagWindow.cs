namespace Client;

/// <summary>Shows what a package holds.</summary>
[Pending]
public sealed class HandlePriceBagWindow : WindowRoot
{
    public static int m_hasNumber;

    public static void InitData(ResItem bagData, Action? succCb, bool bCanClose, int gettime, bool is_tips) { }
}
