namespace Client;

/// <summary>The record of the signed-in role.</summary>
[Pending]
[RegisterSystem(typeof(CAccMgr), isInitNeed: true)]
public sealed class CAccMgr : TCoreSystem<CAccMgr>, IInitializeable, IResetable
{
    public Sex Sex => Sex.Male;

    public void Init() { }

    public void Release() { }

    public void Reset() { }
}
