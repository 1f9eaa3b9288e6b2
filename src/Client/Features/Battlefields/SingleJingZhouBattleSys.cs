namespace Client;

/// <summary>The battle for Jing Province against players that the game plays itself.</summary>
[Pending]
[RegisterSystem(typeof(SingleJingZhouBattleSys), isInitNeed: false)]
public sealed class SingleJingZhouBattleSys : TCoreSystem<SingleJingZhouBattleSys>
{
    /// <summary>1 for the red side, 2 for the blue one, on which the player is.</summary>
    public int GetTeamIDByRid(long rid) => 2;

    public bool IsTeamMate(SceneActor actor) => false;

    public void InitAIRobt() { }

    public void AddSpeedBuff(SceneActor actor) { }

    public void ClickToExit() { }

    /// <summary>The second of the day at which the battle began; 0 before.</summary>
    public int m_startTime { get; set; }

    public ResJingZhouRobot? GetResRobotByRid(long rid) => null;

    public void StartSingleJingZhou(Task task) => BaseUI.ShowNotOpenYet();
}
