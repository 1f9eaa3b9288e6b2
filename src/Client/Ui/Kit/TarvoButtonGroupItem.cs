namespace Client;

/// <summary>The two looks of a button in a group.</summary>
public sealed record TarvoButtonGroupItem(Node m_selectTrans, Node m_unselectTrans);
