namespace Client;

/// <summary>Whom the card on another player is about, and where it is to stand.</summary>
public sealed class CWatchPeopleData
{
    /// <summary>0 beside a widget, 1 at a place, 2 beside a player in the scene.</summary>
    public int m_type;

    public Node? m_touchTrans;
    public CRoleInfo m_selectRoleInfo;
    public Node? m_dragCameraTrans;
    public Vector3 m_3dPos;

    /// <summary>-1 for none.</summary>
    public int m_touxianId = -1;

    public CWatchPeopleData(Node? trans, CRoleInfo roleInfo, int touxianId, Node? dragCameraTrans)
    {
        m_touchTrans = trans;
        m_selectRoleInfo = roleInfo;
        m_touxianId = touxianId;
        m_dragCameraTrans = dragCameraTrans;
    }

    public CWatchPeopleData(Vector3 pos, CRoleInfo roleInfo) : this(roleInfo, pos, 1) { }

    public CWatchPeopleData(CRoleInfo roleInfo, Vector3 pos, int type) => (m_selectRoleInfo, m_3dPos, m_type) = (roleInfo, pos, type);
}
