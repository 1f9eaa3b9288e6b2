/*
 * Keeps the kind of the present fight in one field and lets the timer system read it as a number.
 * Init hands TimerSys a function rather than a value, so a later setFightType or Reset takes
 * effect without another Init.
 */
namespace Client;

/// <summary>The record of the single-player fight in progress.</summary>
[Pending]
[RegisterSystem(typeof(CFightInfoSys), isInitNeed: false)]
public sealed class CFightInfoSys : TCoreSystem<CFightInfoSys>, IInitializeable, IResetable
{
    private FightType m_gameType;

    /// <summary>
    /// TYPE_Fuben gives 1 and TYPE_Tower 6; any other kind, TYPE_None included, gives 0.
    /// </summary>
    public void Init() => TimerSys.Instance.KindOfFight = () => getFightType() switch { FightType.TYPE_Fuben => 1, FightType.TYPE_Tower => 6, _ => 0 };

    public void Release() { }

    public void Reset() => resetFightType();

    public FightType getFightType() => m_gameType;

    public void setFightType(FightType type) => m_gameType = type;

    public void resetFightType() => m_gameType = FightType.TYPE_None;

    public void setUsePeerless() { }

    public void resetFinishLevelData() { }

    public void resetCurFightAccount() { }

    public void setRandomSeed(List<int> seed) { }

    public void setHelpByFriend() { }

    public void ClearConditionList() { }

    public void addUsedWeaponID(int set) { }

    public void HandleTimeForVictoryNow() { }

    public void showLevelEndWindow() => MapMgr.Instance.ExitCurMap(null);
}
