namespace Client;

/// <summary>A rider whom the client plays.</summary>
public sealed class Robot
{
    private readonly PlayerActor m_robot;
    private int m_lastDoor, m_circle;

    public Robot(PlayerActor actor)
    {
        m_robot = actor;
        // It must ride on however far away the hero is.
        actor.m_NeedRefreshScene = false;
    }

    public PlayerActor robot => m_robot;

    /// <summary>0 before the start.</summary>
    public int Circle => m_circle;

    public void Start()
    {
        m_circle = 0;
        NextCircle();
    }

    public void NextCircle()
    {
        m_circle++;
        (m_robot.actorAIComponent.AiAgent as RobotSingleRideMatchAIAgent)?.HandleNextCircle(m_circle <= RideMatchSys.Instance.Laps);
    }

    /// <summary>Gates count only in their order.</summary>
    public void PassDoorByID(PassDoorData data)
    {
        if (RideMatchSys.Instance.RobotLogicModuleInstance is not { robotDoorCount: >= 1 and var gates })
        {
            Log.Error("RideMatchSys.Instance.RobotLogicModuleInstance.robotDoorCount <= 0 !");
            return;
        }
        if (data.doorID != m_lastDoor + 1)
        {
            return;
        }
        m_lastDoor = data.doorID;
        if (m_lastDoor >= gates)
        {
            NextCircle();
            (data, m_lastDoor) = (new(data.robotKey, 0, data.curTime, m_circle), 0);
        }
        RideMatchSys.Instance.SingleModuleInstance?.UpdateSingleRank(data);
    }

    public void TriggerBuf(int buffID) => RideMatchBaseLogicModule.GiveBuff(m_robot, buffID);
}
