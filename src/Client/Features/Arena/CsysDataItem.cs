namespace Client;

/// <summary>Another player: who he is, and all that he has.</summary>
public sealed record CsysDataItem(Opponent? m_basic, DetailInfo? m_detailInfo);
