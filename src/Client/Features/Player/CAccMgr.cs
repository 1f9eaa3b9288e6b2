namespace Client;

/// <summary>The record of the signed-in role.</summary>
[Pending]
[RegisterSystem(typeof(CAccMgr), isInitNeed: true)]
public sealed class CAccMgr : TCoreSystem<CAccMgr>, IInitializeable, IResetable
{
    /// <summary>The server has ended this session, most often because the account signed in elsewhere.</summary>
    public bool m_isKickedOff;

    public Sex Sex => Sex.Male;

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void InitInfo(SCLogicAccInfo Info, bool onlyUserInfo, bool isTrueUserInfo) { }
}
