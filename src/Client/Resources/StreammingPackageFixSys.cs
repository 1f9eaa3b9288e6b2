namespace Client;

/// <summary>Checks the files that a small edition has fetched, and fetches the damaged ones again.</summary>
[Pending]
[RegisterSystem(typeof(StreammingPackageFixSys), isInitNeed: false)]
public sealed class StreammingPackageFixSys : TCoreSystem<StreammingPackageFixSys>
{
    public bool IsFixing => false;

    public void StartValidateAndFix() => BaseUI.ShowNotOpenYet();
}
