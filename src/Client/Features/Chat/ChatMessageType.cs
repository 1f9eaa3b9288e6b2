namespace Client;

/// <summary>The channel of a line of the chat.</summary>
[Pending]
public enum ChatMessageType
{
    SystemOnly = 15,
}
