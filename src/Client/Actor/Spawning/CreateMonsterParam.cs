namespace Client;

/// <summary>What it takes to create any creature that is no player.</summary>
public sealed class CreateMonsterParam
{
    public long m_SerialID;

    /// <summary>A monster; <see cref="NPCActor.DescribedModel"/> for the model that <see cref="m_sceneData"/> names.</summary>
    public uint m_PrefabID;

    /// <summary>The model may wait until the hero is near.</summary>
    public bool m_AsyncLoading;

    public CampType m_campType;
    public CreatureData m_monsterData = new MonsterData();
    public RTMonsterBaseData? m_RTObjectData;
    public Vector3 m_Position;
    public Vector3 m_Scale = Vector3.One;

    /// <summary>In degrees.</summary>
    public Vector3 m_Rotation;

    /// <summary>The volume that notices clicks and visitors; 0 keeps that of the model.</summary>
    public Vector3 m_boxSize;

    public PointType m_pointType;

    /// <summary>The area server knows it too.</summary>
    public bool m_isSupportNetWork;

    /// <summary>The answer to an entry names it: whom the next one leaves out has gone.</summary>
    public bool IsServers;

    /// <summary>This client decides what it does.</summary>
    public bool m_IsAuthorizedActor = true;

    /// <summary>Who summoned it.</summary>
    public SceneActor? m_parent;

    public SceneTableData? m_sceneData;
    public bool m_willChat;
    public List<int> m_chatTriggerTypes = [];
    public bool m_isIgnoreDamage;
    public bool m_isCollection;
    public string m_GuildName = "";
    public OwnerInfo? m_OwnerInfo;
    public int m_WildBossType;

    /// <summary>The way that it is on.</summary>
    public SCAImonsterMove? m_monsterMove;

    public PetSys.PetData? m_petData;

    /// <summary>It has been hit.</summary>
    public bool m_isAttackedByPlayer;

    public float m_visionField;
    public float m_chaseField;
    public int m_collectTypeId;
    public int m_collectBreakTimes;
    public bool m_showPatrolView;
    public List<BufferInfo> m_AddBuffList = [];
    public List<BufferInfo> m_EffectBuffList = [];
}
