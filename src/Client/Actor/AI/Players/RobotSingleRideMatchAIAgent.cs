/*
 * Sends a race robot round a list of ground points read from the tables in AgentInit. MovingToPos
 * starts one navigation over the whole list, and hasReach blocks another until HandleNavEnd
 * reports success. HandleNextCircle must say that no lap follows before the last HandleNavEnd,
 * which then raises the end event instead of freeing the next lap.
 */
namespace Client;

/// <summary>Rides its course, lap after lap.</summary>
public sealed class RobotSingleRideMatchAIAgent : BaseActorAIAgent
{
    public static readonly AITree<RobotSingleRideMatchAIAgent> Tree = new(2) { { 2, null, a => a.MovingToPos() } };

    private readonly List<Vector3> ways = [];
    private bool hasReach = true;
    private bool endAI;
    private int robotKey;

    public override void AgentInit()
    {
        if (m_actor.m_IsHero)
        {
            return;
        }
        robotKey = RideMatchSys.Instance.SingleModuleInstance?.GetRobotKeyBySerial(m_actor.m_SerialID) ?? 0;
        if (TableLoader.Instance.Find<ResSaimaRobot>(robotKey) is not { } robot || TableLoader.Instance.Find<ResSaimaRobotWay>(robot.IDway) is not { } way)
        {
            Log.Error("robotData == null! 机器人表对应寻路数据找不到!");
            return;
        }
        // Only X and Z of a point are used, and the ground gives the height. OfType leaves out
        // points without ground, so three points with one miss give two.
        ways.AddRange(way.pos.Select(point => TarvoTools.FindGround(new(point.X, 0, point.Z))).OfType<Vector3>());
    }

    public override bool CanBehavior() => !m_actor.m_IsHero && MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleHorseRace;

    public void MovingToPos()
    {
        if (hasReach && ways.Count > 0)
        {
            hasReach = false;
            m_actor.SendStateEvent(new NavEvent { m_desPosList = ways, m_IsMutiPos = true, m_navType = SceneNavType.AutoFight });
        }
    }

    public void HandleNavEnd(bool result)
    {
        hasReach = result && !endAI;
        if (endAI)
        {
            EventSys.Instance.AddEvent(Event.SingleRideMatch_Robot_End, robotKey, true);
        }
    }

    public void HandleNextCircle(bool hasNext) => endAI = !hasNext;
}
