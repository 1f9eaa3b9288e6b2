namespace Client;

/// <summary>The record of the single-player fight in progress.</summary>
[Pending]
[RegisterSystem(typeof(CFightInfoSys), isInitNeed: false)]
public sealed class CFightInfoSys : TCoreSystem<CFightInfoSys>, IInitializeable, IResetable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public FightType getFightType() => FightType.TYPE_None;

    public void resetFightType() { }

    public void setUsePeerless() { }
}
