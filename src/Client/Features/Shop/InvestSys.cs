namespace Client;

/// <summary>Investments that pay back with the days.</summary>
[Pending]
[RegisterSystem(typeof(InvestSys), isInitNeed: false)]
public sealed class InvestSys : TCoreSystem<InvestSys>
{
    public void InitNetData(SCPackage answer) { }

    public void InvestTaskInfo(SCPackage answer) { }

    /// <summary>The offer of generals for a limited time is on.</summary>
    public bool CheckXianZhaoMuOpen() => false;
}
