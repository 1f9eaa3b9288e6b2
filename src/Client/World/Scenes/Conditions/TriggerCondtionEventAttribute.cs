namespace Client;

/// <summary>The event that wakes the triggers of a kind, and what decides whether one of them fires.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TriggerCondtionEventAttribute(EEventType contioneventID, Type type, bool client) : Attribute
{
    public readonly EEventType eventID = contioneventID;
    public readonly Type conditionType = type;

    /// <summary>It needs no server, so it works on shared maps too.</summary>
    public readonly bool clientOnly = client;
}
