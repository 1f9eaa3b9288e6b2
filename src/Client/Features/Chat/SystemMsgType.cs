namespace Client;

/// <summary>What a line of the system in the chat is about.</summary>
public enum SystemMsgType
{
    SystemMsg_None,
    SystemMsg_Guild,
    SystemMsg_TeamFuben,
    SystemMsg_rtPvp,
    SystemMsg_TeamFight,
}
