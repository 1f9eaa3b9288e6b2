using tarvo_resource;

namespace Client;

/// <summary>A kind of item, and how many of it the player owns.</summary>
public sealed record Item(ResItem m_resItem, int m_own);
