namespace Client;

/// <summary>Clicks that are counted.</summary>
public enum DataEyeEvent_click
{
    DataEye_Weapon = 1,
    DataEye_Skill = 3,
    DataEye_Fujiang = 4,
    DataEye_baoshi = 8,
    DataEye_zhenfa = 12,
    DataEye_chelunzhan = 14,
    DataEye_EquipFuWen = 19,
    DataEye_ComposeFuWen = 20,
}
