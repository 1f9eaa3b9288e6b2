/*
 * Holds what is needed to show an NPC, filled either from a table row or from single values. The
 * row's constructor converts the bornPos list first, because the position, the stand and the
 * camera focus are then read from it. The constructor with single values leaves all places at zero
 * and m_lodScale at 1.
 */
namespace Client;

/// <summary>Describes an NPC, for windows that show one.</summary>
public sealed class SceneNPCData : SceneObjectData
{
    public float m_scale;
    public string m_sound = "";
    public string m_chatContent = "";
    public int m_chatAnim;
    public int m_openSys;
    public int m_VIP;
    public string m_guildName = "";
    public List<Vector3> m_bornPos = [];
    /// <summary>
    /// The row's constructor does not set it, so an NPC made from a row keeps -1.
    /// </summary>
    public int m_titleID = -1;
    public bool m_isHideTitle;

    /// <summary>Where it stands and what a camera looks at, in places and degrees.</summary>
    public Vector3 m_stablePos, m_stableRotation, m_focusPosition, m_focusRotation;

    public int m_monsterID;
    public bool m_needClickFx;
    public int m_sceneID;
    public float m_lodScale = 1;

    public SceneNPCData() { }

    public SceneNPCData(ResNPC row)
    {
        m_ID = row.ID;
        m_name = row.name;
        m_model = row.model;
        m_monsterID = row.monsterID;
        m_scale = row.scale;
        m_sound = row.sound;
        m_chatContent = row.chatContent;
        m_chatAnim = row.chatAnim;
        m_openSys = row.openSystem;
        m_needClickFx = row.clickfx == 1;
        m_sceneID = row.sceneID;
        m_lodScale = row.lodScale;
        m_bornPos = [.. row.bornPos.Select(Vector3Util.Vector3)];
        // The empty list is caught first, as there would be no index to draw.
        m_pos = m_bornPos.Count == 0 ? default : m_bornPos[Dice.Shared.Range(0, m_bornPos.Count)];
        // The index decides the meaning: 0 and 1 are position and rotation of the stand, 2 and 3
        // those of the focus.
        m_stablePos = Born(0);
        m_stableRotation = Born(1);
        m_focusPosition = Born(2);
        m_focusRotation = Born(3);
    }

    public SceneNPCData(long id, string name, string model, float scale, int vip, string guildName, int titleID, int isHideTitle, int sceneID)
    {
        m_ID = id;
        m_name = name;
        m_model = model;
        m_scale = scale;
        m_VIP = vip;
        m_guildName = guildName;
        m_titleID = titleID;
        // Only 1 hides the title; any other number shows it.
        m_isHideTitle = isHideTitle == 1;
        m_sceneID = sceneID;
    }

    /// <summary>
    /// An index past the end gives the zero vector: with two entries the stand is set and both
    /// focus values stay zero.
    /// </summary>
    private Vector3 Born(int index) => m_bornPos.ElementAtOrDefault(index);
}
