namespace Client;

/// <summary>The arena of single fights.</summary>
[Pending]
[RegisterSystem(typeof(ArenaSys), isInitNeed: false)]
public sealed class ArenaSys : TCoreSystem<ArenaSys>
{
    public void InitData(SCPackage answer) { }

    public UnitDetailInfo? GetSelfUserInfo() => null;

    public UnitDetailInfo? GetOpponentUserInfo() => null;

    public List<CCardSys.CCard> GetOpponentCardInfo() => [];

    public void SetOpponentPet(bool isShown) { }

    public void UpdateFightPet() { }

    public void RequestChallengeFinish(bool isWon) { }
}
