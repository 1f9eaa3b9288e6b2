namespace Client;

/// <summary>The rules of the battlefield of robots: who falls, starts again.</summary>
public sealed class CSingleJingZhouGameType : CBaseGameType
{
    public override void HandlePlayerFall(PlayerActor player)
    {
        if (!player.m_IsHero)
        {
            return;
        }
        if (m_gameTool.GetFirstMapItemOfType(PointType.PT_Player) is { } start)
        {
            player.viewComponent.position = start.m_position.GetVector3();
        }
        ReviveSys.Instance.SetReviveState(player, false);
        SingleJingZhouBattleSys.Instance.AddSpeedBuff();
    }
}
