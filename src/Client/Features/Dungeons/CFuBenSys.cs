namespace Client;

/// <summary>The dungeons that the hero enters alone.</summary>
[Pending]
public sealed class CFuBenSys
{
    public static bool m_wantNotice;

    /// <summary>What the player goes there for.</summary>
    public static void saveWantItemID(int id) { }

    public static void saveWantItemNum(int num) { }

    public static int m_curMapId { get; private set; }

    public static void setSelectedMapID(int id) => m_curMapId = id;

    public static int getSelectDiffcult() => 1;

    public static CLevelData? getCurrentFightLevelData() => TableLoader.Instance.Find<map>(m_curMapId) is { } row ? new(row.ID, row.monsterlevel, row.timelimit) : null;

    public static void setSingleLevelReviveTime(int times) { }

    public static void savePlayerLevelBeforeFight() { }

    public static void setMonsterList(Dictionary<int, int> counts) { }

    public sealed record CLevelData(int m_id, int m_monsterLevel, int m_timeLimit);
}
