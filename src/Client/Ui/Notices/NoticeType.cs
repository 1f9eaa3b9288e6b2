namespace Client;

/// <summary>What a notice is about.</summary>
public enum NoticeType
{
    Xiwu,
    Zhujiu,
    Mount,
    Kaohuo,
    GuildSale,
    CrossSale,
    WildBossBorn,
    CityBattle,
    TeamInvite,
    RedPacket,
    Retrieve,
    Jingzhou,
    AcrossBoss,
    SLG,
    MiniHero,
}
