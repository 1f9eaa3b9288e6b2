namespace Client;

/// <summary>Describes something that is to stand in the scene. Places are in metres.</summary>
public abstract class SceneObjectData
{
    /// <summary>A player's role, a pet's number; of a server's monster its row, as <see cref="SceneOnlineFubenMonsterData.m_seq"/> is its id.</summary>
    public long m_ID;

    public string m_name = "";
    public string m_model = "";
    public Vector3 m_pos;

    /// <summary>Buffs that it comes with, and those of them that are in effect already.</summary>
    public List<BufferInfo> m_AddBuffList = [];
    public List<BufferInfo> m_EffectBuffList = [];

    public bool m_isMarried;
}
