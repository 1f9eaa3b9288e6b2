namespace Client;

/// <summary>The battles for Jing Province between guilds.</summary>
[Pending]
public sealed class GuildJingZhouBattleMgr : JingZhouBattleMgr
{
    public override void InitStaticData() => m_activityCfgData = TableLoader.Instance.Find<ResCampaign>(JingZhouBattleSys.GCAMPAIGNID);

    public override JingZhouBattleType GetJingZhouBattleType() => JingZhouBattleType.GuildJingZhou;

    /// <summary>From signing up to the end of the last round.</summary>
    public bool IsInGVG() => IsInBattle();
}
