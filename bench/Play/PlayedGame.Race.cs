using Client;

namespace Bench;

internal sealed partial class PlayedGame
{
    /// <summary>Aim: ten riders under 4 ms a frame. The hero's horse finds its way among the robots'.</summary>
    private void Race()
    {
        WrapSys.SinglePeopleSaiMa(null);
        Until(() => RideMatchSys.Instance.SingleModuleInstance!.IsGameStart);
        Frames(60);
        var way = TableLoader.Instance.All<tarvo_resource.ResSaimaRobotWay>()[0].pos.ConvertAll(point => new System.Numerics.Vector3(point.X, 0, point.Z));
        Hero!.SendStateEvent(new NavEvent { m_desPosList = way, m_IsMutiPos = true, m_navType = SceneNavType.AutoFight });
        Frames(120);
        Measure(600);
        RideMatchSys.Instance.ExitRideMatch();
        Until(() => IsInTown);
    }
}
