namespace Client;

/// <summary>What the race's clock counts.</summary>
public enum RideMatchCountTimeType
{
    Sign,
    Start,
    Game,
    End,
    None,
}
