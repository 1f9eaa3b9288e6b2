namespace Client;

/// <summary>What a member can do to the guild or to another member.</summary>
public enum GuildOperatorType
{
    None,
    Disband,
    Quit,
    Kick,
    SetViceLeader,
    SetElder,
    SetMember,
    Enroll,
    Approval,
    Transfer,
    Assign,
    SetFlower,
    SetCommander,
    delCommander,
}
