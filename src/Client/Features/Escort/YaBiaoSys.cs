namespace Client;

/// <summary>Escorts for the guild.</summary>
[Pending]
[RegisterSystem(typeof(YaBiaoSys), isInitNeed: false)]
public sealed class YaBiaoSys : TCoreSystem<YaBiaoSys>
{
    public void GetGuildEscortInfo(Action? callback) { }

    public void ShowYaBiaoMainWindow() => BaseUI.ShowNotOpenYet();
}
