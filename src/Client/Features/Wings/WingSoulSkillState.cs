namespace Client;

public enum WingSoulSkillState
{
    Locked,
    UnlockEnable,
    Unlocked,
}
