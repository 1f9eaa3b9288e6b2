namespace Client;

/// <summary>The generals who fight for the player.</summary>
[Pending]
[RegisterSystem(typeof(CCardSys), isInitNeed: false)]
public sealed class CCardSys : TCoreSystem<CCardSys>
{
    public sealed class CCard
    {
        public int m_monsterID { get; init; }
    }
}
