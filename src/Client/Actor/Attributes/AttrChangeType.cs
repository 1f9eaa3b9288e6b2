namespace Client;

/// <summary>What changes an attribute.</summary>
public enum AttrChangeType
{
    None = 0,
    Attack = 1,
    Buff = 2,
}
