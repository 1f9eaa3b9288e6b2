namespace Client;

/// <summary>One way to give to the guild: what it costs, and what giver and guild get.</summary>
public sealed record GuildDonateData(int m_id, tarvo_resource.Item m_costItem, List<tarvo_resource.Item> m_getItemList, int m_guildExp, int m_guildMoney);
