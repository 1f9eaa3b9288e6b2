namespace Client;

/// <summary>The row behind a creature that stands at a place of its own: an NPC, something to gather, a mount, a prop of a race.</summary>
public sealed class SceneTableData
{
    public SceneTableData(ResNPC npc)
    {
        m_sceneNPC = npc;
        Id = npc.ID;
        monsterId = npc.monsterID;
        title = npc.title;
    }

    public SceneTableData(ResSceneCollection collection) => m_sceneColliection = collection;

    public SceneTableData(ResSaimaBuff prop)
    {
        m_saimaBuff = prop;
        Id = prop.ID;
    }

    public enum SceneTableDataType
    {
        None = 0,
        NPC = 1,
        SceneCollection = 2,
        Mount = 3,
        SaimaBuff = 4,
    }

    public ResNPC? m_sceneNPC { get; set; }

    public ResSceneCollection? m_sceneColliection { get; set; }

    public ResMount? m_sceneMount { get; set; }

    public ResSaimaBuff? m_saimaBuff { get; set; }

    /// <summary>The row's id; 0 for things to gather.</summary>
    public int Id { get; }

    public int monsterId { get; }

    public string title { get; set; } = "";

    public SceneTableDataType DataType =>
        m_sceneNPC != null ? SceneTableDataType.NPC
        : m_sceneColliection != null ? SceneTableDataType.SceneCollection
        : m_sceneMount != null ? SceneTableDataType.Mount
        : m_saimaBuff != null ? SceneTableDataType.SaimaBuff
        : SceneTableDataType.None;

    public string name => m_sceneMount?.Name ?? m_sceneNPC?.name ?? m_sceneColliection?.name ?? m_saimaBuff?.name ?? "";

    public string model => m_sceneMount?.Model ?? m_sceneNPC?.model ?? m_sceneColliection?.model ?? m_saimaBuff?.model ?? "";

    public Vector3 position => m_saimaBuff is { } prop ? OnGround(new(prop.posX, 0, prop.posZ)) : GetVec(0);

    /// <summary>In degrees.</summary>
    public Vector3 eulerAngle => GetVec(1);

    /// <summary>Where a camera stands that looks at it, and its angles.</summary>
    public Vector3 focusPosition => GetVec(2);

    public Vector3 focusEulerAngle => GetVec(3);

    /// <summary>The volume that notices clicks and visitors; 0 keeps that of the model.</summary>
    public Vector3 boxSize => GetVec(4);

    public Vector3 scale => new(m_sceneNPC?.scale ?? m_sceneColliection?.scale ?? 1);

    public List<ResVector3>? positionList =>
        m_sceneNPC is { bornPos.Count: > 0 } npc ? npc.bornPos : m_sceneColliection is { bornPos.Count: > 0 } collection ? collection.bornPos : null;

    /// <summary>What shows once it is gathered, and for how long.</summary>
    public string m_effect => m_sceneColliection?.effectAfterCollect ?? "";

    public float m_duration => m_sceneColliection?.effectTime ?? 0;

    public bool m_IsSafeAreaCollider => m_sceneNPC is { isSafeAreaCollider: 1 };

    public SceneCollectionID? SceneCollectionId => m_sceneColliection?.ID;

    public Vector3 GetVec(int index) =>
        (m_sceneNPC?.bornPos.ElementAtOrDefault(index) ?? m_sceneColliection?.bornPos.ElementAtOrDefault(index)) is { } vector
            ? Vector3Util.Vector3(vector)
            : default;

    private static Vector3 OnGround(Vector3 place) => TarvoTools.FindGround(place) ?? place;
}
