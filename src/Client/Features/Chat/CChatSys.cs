namespace Client;

/// <summary>Chat. What it says is looked at by <c>CChatSys.BannedWords.cs</c>.</summary>
[RegisterSystem(typeof(CChatSys), isInitNeed: false)]
public sealed partial class CChatSys : TCoreSystem<CChatSys>, IInitializeable, IResetable
{
    public void Init()
    {
        if (xingStr.Length == 0)
        {
            productXingStrLisg();
        }
    }

    public void Release() { }

    public void Reset() { }

    [Pending]
    public void saveNetData(SCChatInfoRsp? chat) { }

    public void setCurSelectRoleInfoFromOther(CRoleInfo info) { }
}
