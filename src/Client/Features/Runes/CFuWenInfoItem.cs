namespace Client;

/// <summary>The gems of a piece of equipment, as a tip tells of them.</summary>
public sealed class CFuWenInfoItem(List<CFuWenSys.CFuWenData> gems, string text, string suitText, int score)
{
    public List<CFuWenSys.CFuWenData> m_fuwenList = [.. gems];
    public string m_showStr = text;
    public string m_taozhuangStr = suitText;
    public int m_score = score;

    public CFuWenInfoItem(List<CFuWenSys.CFuWenData> gems, string text, int score) : this(gems, text, "", score) { }

    public CFuWenInfoItem(CFuWenInfoItem other) : this(other.m_fuwenList, other.m_showStr, other.m_taozhuangStr, other.m_score) { }
}
