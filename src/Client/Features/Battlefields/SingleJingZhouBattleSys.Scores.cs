/*
 * Keeps the score of the battle against robots, from the first kill to the way out. Begin ties
 * HandleKill, HandlePlayerDead and ReauestExit to their events; a kill then changes the lines of
 * both fighters and the total of a side, and sorts the ranking anew. ReauestExit settles the
 * result and stops listening, while End, reached through Exit, ClickToExit and others, also gives
 * the picture quality back. The lines in m_rankInfo are the same objects as m_scoreInfo and those
 * in m_robotDic, so a change made through one is seen through the others.
 */
namespace Client;

// Kills, the ranking, and the end.
public sealed partial class SingleJingZhouBattleSys
{
    public void HandleKill(SceneActor? winner, SceneActor fallen)
    {
        // A fall counts only between two players who both have a line; without a winner, no score,
        // combo or rank changes.
        if (winner is not PlayerActor killer || fallen is not PlayerActor dead || GetScoreInfoByActor(killer) is not { } killerLine
            || GetScoreInfoByActor(dead) is not { } deadLine)
        {
            return;
        }
        // Raised before GetRankInfo, which sorts only while it is set; it stays up until
        // StartSingleJingZhou lowers it.
        needSortRankInfo = true;
        RefreshKillerScoreInfo(killerLine);
        SendKillInfo(killerLine, deadLine);
        // Has to follow SendKillInfo, which needs the old combo of the fallen player to tell
        // whether a run was broken.
        RefreshDeadScoreInfo(deadLine);
        RefreshTeamInfo(killerLine);
        // Called for its side effect: it writes the new ranks, one of which RefreshPlayerInfo then
        // copies.
        GetRankInfo();
        RefreshPlayerInfo();
    }

    public PlayerScoreInfo? GetScoreInfoByActor(SceneActor actor) => actor.m_IsHero ? m_scoreInfo : m_robotDic.GetValueOrDefault(actor.m_SerialID)?.scoreInfo;

    public void RefreshKillerScoreInfo(PlayerScoreInfo killer)
    {
        killer.score += killScore;
        killer.killsCombo++;
        killer.kills++;
        // Comes after the increment, so a third kill in a row lifts maxCombo from 2 to 3, and a
        // later fall leaves it there.
        killer.maxCombo = Math.Max(killer.maxCombo, killer.killsCombo);
    }

    public void SendKillInfo(PlayerScoreInfo killer, PlayerScoreInfo dead)
    {
        var events = EventSys.Instance;
        events.AddEventNow(Event.JingZhouBattle_KillNotify, killer, dead);
        // The bare killsCombo is the threshold loaded by InitData, not the killer's own count;
        // were it 3, the third kill in a row and each one after it would be announced.
        if (killer.killsCombo >= killsCombo)
        {
            events.AddEventNow(Event.JingZhouBattle_PlayerKillComboNotify, killer, dead);
        }
        if (dead.killsCombo >= killsCombo)
        {
            events.AddEventNow(Event.JingZhouBattle_ComboKillTerminated, killer, dead);
        }
    }

    public void RefreshDeadScoreInfo(PlayerScoreInfo dead) => dead.killsCombo = 0;

    public void RefreshTeamInfo(PlayerScoreInfo killer)
    {
        var sides = m_battleInfo.teamInfo!;
        if (killer.teamId == 1)
        {
            sides.scoreTeam1 += killScore;
        }
        else if (killer.teamId == HeroSide)
        {
            sides.scoreTeam2 += killScore;
        }
        EventSys.Instance.AddEvent(Event.JingZhouBattle_TeamScoreUpdated, sides);
    }

    public void RefreshPlayerInfo()
    {
        var own = m_battleInfo.myInfo!;
        (own.myKills, own.myScore, own.myRank) = (m_scoreInfo.kills, m_scoreInfo.score, m_scoreInfo.rank);
        EventSys.Instance.AddEvent(Event.JingZhouBattle_MyScoreUpdated, own);
    }

    /// <summary>A robot is back at its place, unhurt, as soon as it lies still. The map's rules raise the hero.</summary>
    public void HandlePlayerDead(SceneActor owner)
    {
        if (owner is { m_IsHero: false } actor)
        {
            ReviveAIRobot(actor);
        }
    }

    public void ReviveAIRobot(SceneActor actor)
    {
        if (GetResRobotByRid(actor.m_SerialID) is not { } robot || TableLoader.Instance.Find<ResPlayer>(robot.level) is not { } ofLevel)
        {
            return;
        }
        actor.viewComponent.position = Vector3Util.Vector3(robot.bornPos);
        // The robot's maxHP is a factor on that of its level: 2000 and 2 give 4000. The cast drops
        // a fraction.
        actor.attributeComponent.creatureData.m_currentHP = (long)(ofLevel.maxHP * robot.maxHP);
        actor.m_ActorController?.Rise();
        actor.attributeComponent.camp = robot.camp == 1 ? CampType.RedCamp : CampType.GreenCamp;
        EventSys.Instance.AddEvent(Event.UI_Msg_UpdateCreatureHP, actor, true);
    }

    /// <summary>From the second change of a score on it is sorted each time. It goes on changing.</summary>
    public List<PlayerScoreInfo> GetRankInfo()
    {
        if (needSortRankInfo)
        {
            // Scores 30, 50 and 30 of the ids 7, 9 and 4 end up in the order 9, 4, 7, with ranks 1
            // to 3.
            m_rankInfo.Sort(new PlayerScoreInfoComparer());
            foreach (var (place, line) in m_rankInfo.Index())
            {
                line.rank = place + 1;
            }
        }
        return m_rankInfo;
    }

    /// <summary>The battle's screen says that the time is up. A draw is lost.</summary>
    public void ReauestExit()
    {
        const int HonourReward = 2;
        var sides = m_battleInfo.teamInfo!;
        m_result.isWin = sides.scoreTeam2 > sides.scoreTeam1;
        // Precedes GetRankInfo so that the bonus counts in the final places.
        AddWinScore(m_result.isWin);
        m_result.rankInfo = GetRankInfo();
        // The third reward of the task; 0 without a task or with fewer rewards.
        m_result.hornor = m_task?.reward.ElementAtOrDefault(HonourReward)?.num ?? 0;
        EnableAI(Hero, false);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.jingzhou_result_ui_window, true);
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_Complete, true);
        // Kills stop counting here, but the low quality and _isUnderWay last until End.
        StopListening();
    }

    public void AddWinScore(bool team2win)
    {
        // Read as (teamId == HeroSide) == team2win: true picks side 2, false everybody else, so a
        // draw gives the bonus to the other side. The side totals stay as they are.
        m_rankInfo.FindAll(line => line.teamId == HeroSide == team2win).ForEach(line => line.score += winScore);
        needSortRankInfo = true;
    }

    /// <summary>Leaves for where the hero has come from; there his task is done.</summary>
    public void Exit()
    {
        End();
        MapMgr.Instance.GoToMap(null, CompleteTask, false);
    }

    /// <summary>The pause window is about to give the battle up, which counts for the task too.</summary>
    public void ClickToExit()
    {
        End();
        CompleteTask();
    }

    /// <summary>The battlefield was left, or never reached.</summary>
    internal void HandleMapLeft() => End();

    private void CompleteTask()
    {
        if (m_task != null)
        {
            TaskSys.Instance.SetTaskProgress(m_task, 1);
        }
    }

    private void Begin()
    {
        const int AllPeople = 3, Patience = 10;
        // Both the start and the arrival on the map call Begin; the second call does nothing
        // unless End ran in between, and then it hooks everything up again.
        if (_isUnderWay)
        {
            return;
        }
        _isUnderWay = true;
        QualitySys.Instance.SetTempQuality(QualityLevel.Low, AllPeople, this);
        var events = EventSys.Instance;
        events.AddHandler(Event.PlayerFallDown, HandlePlayerDead);
        events.AddHandler(Event.ActorFallDown, HandleKill);
        events.AddHandler(Event.SingleJingZhouBattle_Exit, ReauestExit);
        // The way there may be refused, and nobody tells.
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                // A map change that is still running is left alone; only one that has finished
                // somewhere else ends the battle.
                if (MapMgr.Instance.m_ChangeMapEnd && !MapMgr.Instance.isSingleJingZhouBattle())
                {
                    End();
                }
            },
            Patience);
    }

    private void End()
    {
        // Several ways out can reach End for the same battle, and only the first one has an
        // effect.
        if (_isUnderWay)
        {
            _isUnderWay = false;
            QualitySys.Instance.RemoveTempQualitySet(this);
            StopListening();
        }
    }

    private void StopListening()
    {
        var events = EventSys.Instance;
        // These pairs of event and method must match those in Begin, or a handler would outlive
        // the battle.
        events.RemoveHandleByEventType(Event.PlayerFallDown, HandlePlayerDead);
        events.RemoveHandleByEventType(Event.ActorFallDown, HandleKill);
        events.RemoveHandleByEventType(Event.SingleJingZhouBattle_Exit, ReauestExit);
    }
}
