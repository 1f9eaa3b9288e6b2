namespace Client;

/// <summary>Red packets.</summary>
[Pending]
[RegisterSystem(typeof(RedPacketSys), isInitNeed: false)]
public sealed class RedPacketSys : TCoreSystem<RedPacketSys>
{
    public void InitData(SCPackage answer) { }
}
