namespace Client;

/// <summary>In which casts a kind of step takes part: those that this client begins, those that it replays, or both.</summary>
public enum EffectExecuteType
{
    Local = 0,
    Remote = 1,
    Always = 2,
}
