namespace Client;

/// <summary>Notices when the player has gone.</summary>
[Pending]
[RegisterSystem(typeof(UserIdleDetectSys), isInitNeed: false)]
public sealed class UserIdleDetectSys : TCoreSystem<UserIdleDetectSys>
{
    public void Init() { }
}
