namespace Client;

/// <summary>Who helps in the next dungeon: a friend, or the built-in assistant.</summary>
public sealed partial class FriendSys
{
    /// <summary>The guide shows how it works: the assistant is not used up.</summary>
    public bool m_isGuideFriend;

    /// <summary>Those who have helped today.</summary>
    private readonly List<FriendInfo> m_FriendUseList = [];

    private bool m_TainerUsed, m_TainerInUse;
    private FriendInfo? m_currentUseFriend;
    private ExpeditionOpponent? m_CurrentFriendInfo;

    /// <summary>When all may help again.</summary>
    private int m_FriendUseLeftTime;

    public int GetMaxAssisFriend() => VipSys.Instance.GetCurrentVip()?.friendAssist ?? 0;

    public bool CanUse() => m_FriendUseList.Count < GetMaxAssisFriend();

    public int GetUseFriendCount() => Math.Min(m_FriendUseList.Count, GetMaxAssisFriend());

    public bool UseFriends(int rid)
    {
        const int Price = 10, PoorText = 400459;
        if (GetFriendByRid(rid) is not { } friend)
        {
            return false;
        }
        if (!CanUse() && PackSys.Instance.GetSPItemCountByID(ItemIds.BoundDiamonds) <= Price)
        {
            ShowTips(TextData.GetText(PoorText));
            return false;
        }
        m_FriendUseList.Add(m_currentUseFriend = friend);
        m_TainerInUse = false;
        return true;
    }

    /// <param name="id">0 for the assistant.</param>
    public void UnUseFriends(int id)
    {
        if (id == 0)
        {
            m_TainerUsed = m_TainerInUse = false;
        }
        Remove(m_FriendUseList, id);
    }

    public void UseMystery()
    {
        (m_TainerInUse, m_TainerUsed) = (true, m_TainerUsed || !m_isGuideFriend);
        ReSetCurrentFriend();
    }

    public void ResetMystery() => m_TainerInUse = false;

    public void ReSetCurrentFriend() => (m_currentUseFriend, m_CurrentFriendInfo) = (null, null);

    public void ResetFriendHelp()
    {
        ReSetCurrentFriend();
        m_TainerInUse = m_isGuideFriend = false;
    }

    /// <summary>Seconds until all may help again.</summary>
    public int RefreshTime() => m_FriendUseLeftTime - TimerSys.Instance.GetCurrentDateTime();

    /// <param name="id">Here the assistant goes by the player's level.</param>
    public bool IsUsed(int id) => (m_TainerUsed && id == CAccMgr.Instance.Level) || m_FriendUseList.Exists(friend => friend.rid == id);

    public int GetLastTimes(int id) => IsUsed(id) ? RefreshTime() : 0;

    public bool IsMisteryOnfight() => m_TainerInUse;

    public ExpeditionOpponent? GetCurrentFriend() => m_CurrentFriendInfo;

    public string GetCurrentHelpFriendName() => m_CurrentFriendInfo?.basicInfo?.name ?? "";

    public string GetMagicHeroHeadIcon() => "";

    /// <summary>0 for the assistant, -1 for nobody.</summary>
    public long GetcurrentFriendID() => m_currentUseFriend?.rid ?? (m_TainerInUse ? 0 : -1);

    /// <summary>A dungeon has begun.</summary>
    public void initCurrentFriendInfo(SCPackage answer) => m_TainerInUse = false;
}
