namespace Client;

/// <summary>The window of the chat.</summary>
[Pending]
public sealed class ChatMainWindow : WindowRoot
{
    /// <summary>The partner whom it opens with: his place in the list, and his id.</summary>
    public static int m_select_privateBtn_index;
    public static long m_select_privateChat_roleID;
}
