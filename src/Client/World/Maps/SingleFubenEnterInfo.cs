namespace Client;

/// <summary>A request to enter a dungeon or a floor of the tower.</summary>
public sealed class SingleFubenEnterInfo : EnterMapInfo
{
    /// <summary>It is the dungeon just played.</summary>
    public bool isAgain;

    public int m_chapterIndex;
    public int m_curDiffcult;

    /// <summary>The map file.</summary>
    public string m_mapName = "";

    /// <summary>Runs when the server refuses a first start.</summary>
    public Action? toolAction;

    /// <summary>The caller has remembered the way back himself.</summary>
    public bool m_IsFirstEnter;

    public void SetToolAction(Action? action) => toolAction = action;
}
