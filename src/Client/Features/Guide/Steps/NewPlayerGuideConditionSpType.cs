namespace Client;

/// <summary>Special triggers that a step can ask for.</summary>
public enum NewPlayerGuideConditionSpType
{
    None = 40000,
    TriggerQTE = 40001,
    Max = 40002,
}
