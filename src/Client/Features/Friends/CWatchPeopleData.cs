namespace Client;

/// <summary>Whom the card of a player shows, and where he was clicked.</summary>
/// <param name="m_touxianId">-1 for no rank.</param>
public sealed record CWatchPeopleData(Node? m_trans, CRoleInfo m_selectRoleInfo, int m_touxianId, Node? m_dragCameraTrans);
