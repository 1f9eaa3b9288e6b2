namespace Client;

/// <summary>Dungeons for teams, and battles against whoever the server finds.</summary>
[Pending]
public sealed class OnlineFubenMap : OnlineMap
{
    public static OnlineFubenMap Instance { get; } = new();

    /// <summary>The dungeon tells a story.</summary>
    public bool m_IsPlot { get; set; }

    public void EnterRandomBattle(string ip, int port, int onlinemapID, int aid, Possition? pos) => BaseUI.ShowNotOpenYet();
}
