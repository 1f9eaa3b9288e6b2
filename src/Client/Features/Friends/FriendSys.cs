namespace Client;

/// <summary>The player's friends.</summary>
[Pending]
[RegisterSystem(typeof(FriendSys), isInitNeed: false)]
public sealed class FriendSys : TCoreSystem<FriendSys>
{
    public void loadData(SCPackage answer) { }
}
