namespace Client;

/// <summary>The life-cycle kinds that a game system can take part in; the index of its execute orders.</summary>
public enum SystemModuleType
{
    Initializeable = 0,
    Resetable = 1,
    Updateable = 2,
    FixedUpdateable = 3,
    LateUpdateable = 4,
    Count = 5,
}
