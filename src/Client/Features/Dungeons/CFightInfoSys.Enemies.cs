namespace Client;

public sealed partial class CFightInfoSys
{
    private readonly List<CEnemyMonsterData> m_enemyHeadDataList = [];

    public string m_tipsMsg { get; private set; } = "";

    public void setTipsMsg(string text) => m_tipsMsg = text;

    public void AddEnemyHeadData(CEnemyMonsterData record) => m_enemyHeadDataList.Add(record);

    public void RetEnemeyHeadData() => m_enemyHeadDataList.Clear();

    public List<CEnemyMonsterData> GetEnemeyHeadDataList() => m_enemyHeadDataList;

    /// <summary>What stands over an enemy's head.</summary>
    public sealed record CEnemyMonsterData(
        Node? m_nameTrans = null, SceneActor? m_creature = null, string m_name = "", string m_guildName = "", int m_VIPLevel = 0, int m_titleID = 0,
        bool m_hideTitle = false)
    {
        public int m_petOwnerType;
        public string m_ownerName = "";
    }
}
