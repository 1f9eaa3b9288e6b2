using Client;

namespace Bench;

internal sealed partial class PlayedGame
{
    /// <summary>Aim: forty fighters in sight under 6 ms a frame.</summary>
    private void Battle()
    {
        WrapSys.SinglePeopleJingzhou(null);
        Until(() => MapMgr.Instance.isSingleJingZhouBattle() && SingleJingZhouBattleSys.Instance.m_startTime > 0 && HandleLoadingWindow.m_loadingOver);
        // They meet in the middle.
        Until(() => SingleJingZhouBattleSys.Instance.GetBattleInfoOnStart().teamInfo is { scoreTeam1: > 0 } or { scoreTeam2: > 0 });
        Console.WriteLine($"  {GameActorManager.ThisInstance.GetPlayerActorCount(false)} players are shown");
        Measure(600);
        SingleJingZhouBattleSys.Instance.Exit();
        Until(() => IsInTown);
    }
}
