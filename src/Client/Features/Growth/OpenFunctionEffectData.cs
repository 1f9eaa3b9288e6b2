namespace Client;

/// <summary>Asks for the announcement of a function.</summary>
/// <param name="m_funcID">The function.</param>
/// <param name="m_targetTrans">Where the player finds it from now on.</param>
/// <param name="m_isInBuilding">That place only lights up; no icon flies there.</param>
public sealed record OpenFunctionEffectData(int m_funcID, Node? m_targetTrans, bool m_isInBuilding);
