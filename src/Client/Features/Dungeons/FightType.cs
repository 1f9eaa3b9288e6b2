namespace Client;

/// <summary>The kind of single-player fight in progress.</summary>
public enum FightType
{
    TYPE_None = 0,
    TYPE_Fuben = 1,
    TYPE_Tower = 13,
    TYPE_RTPVP = 14,
    TYPE_GuoGuan = 15,
    TYPE_Mystery = 16,
}
