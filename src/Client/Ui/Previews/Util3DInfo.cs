namespace Client;

/// <summary>Which model a window wants to show, and how.</summary>
/// <param name="m_prefabName">The model; may have folders before it.</param>
/// <param name="m_prefabRessType">Its kind.</param>
/// <param name="m_rootTrans">Holds the picture's node, and will hold the stage.</param>
/// <param name="m_rootTransName">The stage's template, such as "util3dviewroot".</param>
/// <param name="m_windowRoot">The window.</param>
/// <param name="m_textureName">The picture's node.</param>
/// <param name="m_scale">Of the model.</param>
/// <param name="m_yRotation">Its turn in degrees.</param>
/// <param name="m_offsetY">How far up it stands.</param>
/// <param name="m_offsetZ">How far forward.</param>
/// <param name="m_isRotation">It turns under the mouse.</param>
public sealed record Util3DInfo(
    string m_prefabName, RessType m_prefabRessType, Node m_rootTrans, string m_rootTransName, WindowRoot? m_windowRoot, string m_textureName,
    float m_scale, float m_yRotation, float m_offsetY, float m_offsetZ, bool m_isRotation);
