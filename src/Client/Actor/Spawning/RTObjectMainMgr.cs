/*
 * Routes requests about open-map objects to the manager registered for their type number. The
 * monster manager is the only one registered, so for other types a lookup or creation yields null
 * and DestroyObject does nothing.
 */
namespace Client;

/// <summary>Makes and finds what rows put on open maps. Only monsters become actors.</summary>
public sealed class RTObjectMainMgr
{
    private readonly OrderedDictionary<RTObjectType, RTBaseObjectMgr> m_MgrDic = [];

    public RTObjectMainMgr() => Init();

    public enum RTObjectType
    {
        None = 0,
        Player = 1,
        Monster = 2,
        Mineral = 3,
        CountryWarCreature = 4,
        RTHeadLabelObject = 5,
        Max = 6,
    }

    public IReadOnlyList<RTObjectType> m_MgrDicKeys => m_MgrDic.Keys;

    /// <summary>
    /// A new manager replaces the old one, so a repeated call forgets the registered actors without
    /// destroying them.
    /// </summary>
    public void Init() => (m_MgrDic[RTObjectType.Monster] = new RTMonsterMgr()).Init();

    public SceneActor? CreatureObject(RTMonsterBaseData? data) => data == null ? null : ManagerOf(data.m_ID.type)?.CreateRTObject(data);

    public void DestroyObject(RTObjectID id) => ManagerOf(id.type)?.DestroyObject(id);

    public SceneActor? GetRTCretureByID(int type, RTObjectID id) => ManagerOf(type)?.GetRTCretureByID(id);

    /// <summary>
    /// Any number may be cast: 2 finds the monster manager, while 4 or 99 finds no entry and gives
    /// null.
    /// </summary>
    private RTBaseObjectMgr? ManagerOf(int type) => m_MgrDic.GetValueOrDefault((RTObjectType)type);
}
