namespace Client;

public enum SkillCDState
{
    Casting = 0,
    CoolDown = 1,
    Ready = 2,

    /// <summary>All charges are stored.</summary>
    Full = 3,
}
