namespace Client;

/// <summary>The notices on the main screen.</summary>
[Pending]
[RegisterSystem(typeof(NoticeSys), isInitNeed: false)]
public sealed class NoticeSys : TCoreSystem<NoticeSys>
{
    public int GetNoticeNum() => 0;
}
