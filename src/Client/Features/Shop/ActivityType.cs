namespace Client;

/// <summary>Who runs an entry of the plans' menu.</summary>
public enum ActivityType
{
    ReChargeActivity,
    GMActivity,
    PVP_PVE,
}
