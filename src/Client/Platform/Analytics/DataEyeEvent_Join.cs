namespace Client;

/// <summary>What players are counted taking part in.</summary>
public enum DataEyeEvent_Join
{
    Join_DataEye_Fuben_Ex = 1,
    DataEye_Fujiang_Ex = 4,
}
