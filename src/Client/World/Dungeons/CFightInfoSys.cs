namespace Client;

/// <summary>The record of the single-player fight in progress.</summary>
[Pending]
[RegisterSystem(typeof(CFightInfoSys), isInitNeed: false)]
public sealed class CFightInfoSys : TCoreSystem<CFightInfoSys>, IInitializeable, IResetable
{
    public void Init() => TimerSys.Instance.KindOfFight = () => getFightType() switch { FightType.TYPE_Fuben => 1, FightType.TYPE_Tower => 6, _ => 0 };

    public void Release() { }

    public void Reset() { }

    public FightType getFightType() => FightType.TYPE_None;

    public void resetFightType() { }

    public void setUsePeerless() { }
}
