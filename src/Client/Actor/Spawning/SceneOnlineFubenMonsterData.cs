/*
 * Unpacks an AImonster message into the values that describe the creature. The constructor does
 * all the work, and the readonly fields hold the state at the time of the message; of the fields
 * declared here, only the route in m_monsterMove can be replaced later. Name and model are not in
 * what it reads, so they keep their empty defaults.
 */
namespace Client;

/// <summary>Describes a creature that the area server drives.</summary>
public sealed class SceneOnlineFubenMonsterData : SceneObjectData
{
    /// <summary>The actor's id.</summary>
    public readonly long m_seq;

    public readonly long m_hP;
    public readonly int m_paVal;
    public readonly bool m_isCollapse;
    public readonly Vector3 m_scale;

    /// <summary>In degrees.</summary>
    public readonly Vector3 m_rot;

    public readonly int m_level;
    public readonly int m_Difficult;
    public readonly int m_pointType;
    public readonly int m_WildBossType;
    public readonly OwnerInfo? m_owner;
    public readonly SCACTAttackCityVehicleCD? m_attackCityVehicleCD;

    /// <summary>The way that it is on.</summary>
    public SCAImonsterMove? m_monsterMove;

    public readonly bool m_willChat;
    public readonly List<int> m_chatTriggerTypes;
    public readonly float m_atk_coef;
    public readonly float m_max_hp_coef;
    public readonly bool m_showPatrolView;
    public readonly int m_camp;

    public SceneOnlineFubenMonsterData(AImonster monster)
    {
        m_ID = monster.id;
        m_seq = monster.seq;
        m_hP = monster.info.hp;
        m_paVal = monster.pabodyvalue;
        m_isCollapse = monster.is_collapse;
        // The position needs converting to metres, while the rotation below is taken over number
        // by number.
        m_pos = monster.info.pos.ToMetres();
        // A scale of 0 counts as 1, since the model would otherwise shrink to nothing; 2 gives 2
        // on all three axes.
        m_scale = new(monster.info.scale == 0 ? 1 : monster.info.scale);
        m_rot = new(monster.info.rotation.x, monster.info.rotation.y, monster.info.rotation.z);
        m_level = monster.info.level;
        m_Difficult = monster.info.difficult;
        m_pointType = monster.p_type;
        m_WildBossType = monster.type;
        m_owner = monster.owner;
        m_attackCityVehicleCD = monster.attackCityVehicleCD;
        m_monsterMove = monster.AImonsterMove;
        // Any number but 0 turns chatting on, not just 1.
        m_willChat = monster.m_willChat != 0;
        m_chatTriggerTypes = monster.m_chatTriggerTypes;
        // The two factors are only stored: m_hP above is the message's value and has not been
        // multiplied by them.
        m_atk_coef = monster.atk_coef;
        m_max_hp_coef = monster.max_hp_coef;
        m_showPatrolView = monster.show_patrol_view;
        m_camp = monster.camp;
        m_AddBuffList = monster.add_buffer_list;
        m_EffectBuffList = monster.effect_buffer_list;
    }
}
