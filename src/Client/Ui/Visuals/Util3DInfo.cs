namespace Client;

/// <summary>Which model a window wants to show, and how.</summary>
public sealed record Util3DInfo(
    string m_modelName, RessType m_ressType, Node m_rootTrans, string m_rootTransName, WindowRoot? m_windowRoot, string m_textureName,
    float m_scale, float m_yRotation, float m_offsetY, float m_offsetZ, bool m_isRotation);
