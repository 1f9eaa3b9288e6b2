namespace Client;

/// <summary>What a tip tells of.</summary>
public enum TipsEnum
{
    TE_Item,
    TE_Equip,
    TE_Card,
    TE_Avatar,
    TE_Wing,

    /// <summary>An ornament.</summary>
    TE_ShiPing,
    TE_FishRod,
    TE_Fish,
    TE_GuildItem,

    /// <summary>The tip shows another player's look.</summary>
    TE_AvatarSys,
    TE_CardSkill,

    /// <summary>A gem.</summary>
    TE_FuWen,
}
