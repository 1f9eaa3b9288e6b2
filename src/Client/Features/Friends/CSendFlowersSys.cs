namespace Client;

/// <summary>Flowers sent and received.</summary>
[Pending]
[RegisterSystem(typeof(CSendFlowersSys), isInitNeed: false)]
public sealed class CSendFlowersSys : TCoreSystem<CSendFlowersSys>
{
    /// <summary>The flowers are not known yet.</summary>
    public bool checkNeedReq() => false;

    public void SaveNetFlowersData(SCSendflowersDataRsp? flowers) { }

    public void ReqActorCharm(long rid, Action<int> callback) => callback(0);
}
