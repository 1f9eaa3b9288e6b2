namespace Client;

/// <summary>What a line can carry besides words.</summary>
public enum ChatMoreType
{
    None,
    Emotion,
    Card,
    Postion,
    RedPacket,
    Prop,
    WordExpression,
    SystemInfo,
}
