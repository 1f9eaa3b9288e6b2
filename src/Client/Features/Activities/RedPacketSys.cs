namespace Client;

/// <summary>Red packets.</summary>
[Pending]
[RegisterSystem(typeof(RedPacketSys), isInitNeed: false)]
public sealed class RedPacketSys : TCoreSystem<RedPacketSys>
{
    public void InitData(SCPackage answer) { }

    public bool CheckHasGoldRP() => false;

    public enum RPSendPos
    {
        None = 3,
    }

    public sealed class RedPacketPool
    {
        public enum Status
        {
            CanSend = 3,
        }

        public int itemCount => 0;

        public static RedPacketPool GetPoolList(Status status, RPSendPos place) => new();
    }
}
