namespace Client;

/// <summary>Leads new players step by step.</summary>
[Pending]
[RegisterSystem(typeof(NewPlayerGuideSys), isInitNeed: false)]
public sealed class NewPlayerGuideSys : TCoreSystem<NewPlayerGuideSys>, IInitializeable, IResetable, IUpdateable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void Update() { }

    public bool IsNeedTrigger(int conditionType) => false;

    public void Trigger(int conditionType, string[] parameters) { }

    public void ResetFuBenGuide() { }
}
