namespace Client;

/// <summary>How an actor has lost control of itself.</summary>
public enum DamageStateType
{
    CGS_None = 0,
    CGS_Dizziness = 1,
    CGS_Frozen = 2,
    CGS_Silence = 3,
}
