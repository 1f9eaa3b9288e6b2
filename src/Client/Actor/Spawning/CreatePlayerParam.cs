namespace Client;

/// <summary>What it takes to create a player.</summary>
public sealed class CreatePlayerParam
{
    public long m_SerialID;

    /// <summary>The looks.</summary>
    public uint m_PrefabID;

    /// <summary>The model is there when the call returns.</summary>
    public bool m_SyncLoading;

    public bool m_IsHero;

    /// <summary>The model is made at once, however far the hero is.</summary>
    public bool m_IsCreateModelAtFirst;

    public Vector3 m_Scale = Vector3.One;
    public Vector3 m_Position;

    /// <summary>In degrees.</summary>
    public Vector3 m_Rotation;

    public CreatureData m_playerData = new PlayerData();
    public PointType m_pointType = PointType.PT_Player;
    public string m_name = "";
    public string m_Zonename = "";
    public ScenePlayerData? m_sceneData;

    /// <summary>Only the name is shown.</summary>
    public bool m_isNameObjectStatus;

    public List<BufferInfo> m_AddBuffList = [];
    public List<BufferInfo> m_EffectBuffList = [];
}
