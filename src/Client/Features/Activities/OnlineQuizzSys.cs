namespace Client;

/// <summary>The quiz that all play at once.</summary>
[Pending]
[RegisterSystem(typeof(OnlineQuizzSys), isInitNeed: false)]
public sealed class OnlineQuizzSys : TCoreSystem<OnlineQuizzSys>
{
    public void InitNetData(SCPackage answer) { }

    public void RequestOnlineQuizz() => BaseUI.ShowNotOpenYet();
}
