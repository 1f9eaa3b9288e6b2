namespace Client;

/// <summary>The managers of what the area server puts on open maps.</summary>
[Pending]
public sealed class RTObjectMainMgr
{
    public enum RTObjectType
    {
        None = 0,
        Player = 1,
        Monster = 2,
        Mineral = 3,
        CountryWarCreature = 4,
        RTHeadLabelObject = 5,
        Max = 6,
    }
}
