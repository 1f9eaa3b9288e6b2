namespace Client;

public sealed partial class CChatSys
{
    private readonly List<CSystemChatInoItem> _newBroadcasts = [];

    /// <summary>Broadcasts wait until a draw has shown its prize.</summary>
    public bool isDelayMsg { get; set; }

    /// <summary>Broadcasts that the top message has not looked at yet, the newest first.</summary>
    public List<CSystemChatInoItem> getSystemChatInfoList() => _newBroadcasts;

    [Pending]
    public string getTopShowMeg(int textID, List<string> para) => TextData.GetText(TableLoader.Instance.Find<SystemInformation>(textID)?.information ?? "", para);

    /// <summary>A line for everybody.</summary>
    public sealed class CSystemChatInoItem
    {
        /// <summary>1 a row of the table with parameters, 2 a game master's words, 3 anything else.</summary>
        public int m_type;
        public int m_msgId;
        public List<string> m_para = [];
        public int m_exId;
        public GMMessage? m_gmMsg;
        public ChatTargetType m_target;
        public DateTime m_recTime;
    }
}
