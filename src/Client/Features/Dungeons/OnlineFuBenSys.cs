namespace Client;

/// <summary>Dungeons for teams.</summary>
[Pending]
[RegisterSystem(typeof(OnlineFuBenSys), isInitNeed: false)]
public sealed class OnlineFuBenSys : TCoreSystem<OnlineFuBenSys>
{
    /// <summary>The fight is one against whoever the server finds.</summary>
    public bool isRandBattle => false;

    public tarvo_resource.OnlineMap? m_ResOnlineMap { get; set; }

    public bool IsTimeOut { get; set; }
}
