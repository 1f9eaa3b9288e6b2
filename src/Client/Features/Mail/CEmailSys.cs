namespace Client;

/// <summary>The player's letters.</summary>
[Pending]
[RegisterSystem(typeof(CEmailSys), isInitNeed: false)]
public sealed class CEmailSys : TCoreSystem<CEmailSys>
{
    public void saveNetData(SCPackage answer) { }

    public bool checkRedPoint() => false;

    public int getNotReadedMail() => 0;
}
