using tarvo_resource;

namespace Client;

/// <summary>What the server has told of a monster of an open map.</summary>
[Pending]
public class RTMonsterBaseData
{
    public ResRTMonster? m_tableData;
}
