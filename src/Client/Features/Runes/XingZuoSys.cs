namespace Client;

/// <summary>The paths of inner force.</summary>
[Pending]
[RegisterSystem(typeof(XingZuoSys), isInitNeed: false)]
public sealed class XingZuoSys : TCoreSystem<XingZuoSys>
{
    public void InitData(SCPackage answer) { }
}
