/*
 * Numbers the game events passed to RvxSDKMgr.SendEvent; the value 9 is unassigned.
 */
namespace Client;

public enum RvxEventType
{
    RoleCreate = 1,
    RoleCreateSuc = 2,
    RoleCreateFirstSuc = 3,
    FinishNewPlayerTask = 4,
    AcceptTask = 5,
    FinishTask = 6,
    PlayerLevelUp = 7,
    PlayerExpUp = 8,
    BecomeActive = 10,
    DailyCheck = 11,
}
