namespace Client;

/// <summary>The player's friends.</summary>
[Pending]
[RegisterSystem(typeof(FriendSys), isInitNeed: false)]
public sealed class FriendSys : TCoreSystem<FriendSys>
{
    /// <summary>Somebody waits for an answer.</summary>
    public bool CheckRedPoint() => false;

    public string GetFriendListLua() => "{}";

    public void loadData(SCPackage answer) { }

    public FriendInfo? GetFriendByRid(long rid) => null;

    /// <summary>The friend who helps in the next dungeon; -1 for none.</summary>
    public long GetcurrentFriendID() => -1;

    public void ResetFriendHelp() { }

    public int GetfriendNum() => 0;

    public List<FriendInfo> GetFriendList() => [];

    public bool IsInFriendList(long rid) => false;

    public bool InBlackList(long rid) => false;

    public void SendAddFriend(long rid) => BaseUI.ShowNotOpenYet();

    public void SendDelFriend(long rid) => BaseUI.ShowNotOpenYet();

    public int GetBlackListCount() => 0;

    public int GetMaxFriendNum() => 0;

    public void RemoveBlackList(long rid) { }

    public void DelFriend(long rid) { }
}
