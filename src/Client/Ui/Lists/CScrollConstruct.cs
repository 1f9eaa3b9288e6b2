namespace Client;

/// <summary>One kind of item of a list.</summary>
/// <param name="m_gb">Its template, a node of the window or one loaded for it.</param>
/// <param name="m_scale">Its cell; in a list that measures its items, the gaps between them.</param>
/// <param name="m_sideNumbers">How many stand side by side before the next line begins.</param>
/// <param name="m_itemShowFunc">Fills each one.</param>
public sealed record CScrollConstruct(Node m_gb, Vector2 m_scale, int m_sideNumbers, ItemShowCallBack? m_itemShowFunc = null);

/// <summary>Some items to show, one after another.</summary>
/// <param name="m_index">Their kind, by its place in the list's constructs.</param>
/// <param name="m_count">How many.</param>
/// <param name="m_callBack">Fills each one.</param>
public sealed record CScrollGet(int m_index, int m_count, InitBatchCallBack? m_callBack = null);
