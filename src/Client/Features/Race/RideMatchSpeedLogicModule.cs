using RideMatchType = Client.RideMatchSys.RideMatchType;

namespace Client;

/// <summary>The race for speed, against players or robots: each lap brings its own speed-ups.</summary>
public sealed class RideMatchSpeedLogicModule : RideMatchBaseLogicModule
{
    private const int Team = 1, SingleSignConstant = 911106;

    private readonly Dictionary<int, List<ResSaimaBuff>> m_bornPropDic = [];

    /// <summary>What was caught does not come again.</summary>
    private List<int> m_catchedPropList = [];

    /// <summary>How full the meter is.</summary>
    public float CurSkillPoint => (m_catchPropSkillDic.Values.FirstOrDefault()?.m_ownNum ?? 0) / (float)FullMeter;

    public override void Init()
    {
        base.Init();
        InitBornPropDic();
        EventSys.Instance.AddHandler(Event.RideMatch_NewCircleStart, OnNewCircle);
    }

    public override void Reset()
    {
        base.Reset();
        m_bornPropDic.Clear();
        ClearCatchPropList();
    }

    public override void Release()
    {
        Reset();
        base.Release();
    }

    /// <summary>Who comes while the race is on gets the props and gates of his lap.</summary>
    public override void CreateSceneEndInit()
    {
        if (CurCircleNum >= 1 && !HasFinished)
        {
            EventSys.Instance.AddEvent(Event.RideMatch_NewCircleStart, CurCircleNum, CurProgressPoint + 1);
        }
    }

    /// <summary>A prop that is caught stays to the end of the frame, and horse and rider both touch it.</summary>
    public override void HandlePropCollider(int propID, SceneActor? actor)
    {
        if (!m_catchedPropList.Contains(propID))
        {
            base.HandlePropCollider(propID, actor);
        }
    }

    public override void CatchRideMatchProp(int propID, SceneActor? actor)
    {
        base.CatchRideMatchProp(propID, actor);
        if (!m_catchedPropList.Contains(propID))
        {
            m_catchedPropList.Add(propID);
        }
        if (actor != null)
        {
            RemoveCreatedRideProp(actor.m_SerialID);
        }
        var isTaken = AddPropSkill(propID, 1);
        var buff = isTaken ? m_parentInstance.GetResSaimaBuff(propID)!.buffID : 0;
        if (isTaken && m_catchPropSkillDic.TryGetValue(buff, out var skill))
        {
            EventSys.Instance.AddEvent(Event.UI_RideMatch_CatchPointNum, 0, skill.m_ownNum / (float)FullMeter);
            if (skill.m_ownNum >= FullMeter)
            {
                EventSys.Instance.AddEvent(Event.UI_RideMatch_AutoReleaseSkill);
            }
        }
        if (!m_parentInstance.IsInSinglePlay)
        {
            m_parentInstance.NetModuleInstance.SendRideMatchCatchPropReq(propID, buff);
        }
        else if (isTaken)
        {
            m_parentInstance.SingleModuleInstance?.HeroCatchProp();
        }
    }

    public override void HandleRideMatchLogicInfoFromSvr(SCPackage answer)
    {
        base.HandleRideMatchLogicInfoFromSvr(answer);
        if (m_parentInstance.InfoOf(RideMatchType.Speed) is { } race && answer.body?.horseRaceInfo is { } info)
        {
            Take(race, info.times);
            info.buffInfo.ForEach(skill => AddPropSkillFromSvr(skill.buffId, skill.buffNum));
            SetCatchPropListFromSvr(info.collectProp);
        }
    }

    public override void HandleGameEndTimeFromSvr(SCPackage push)
    {
        if (push.body?.horseRaceEndTime is { } end)
        {
            m_parentInstance.InfoOf(RideMatchType.Speed)?.m_gameEndTime = end.race_endtime;
        }
    }

    public override void InitSingleRideMatchLogicInfo()
    {
        base.InitSingleRideMatchLogicInfo();
        if (m_parentInstance.InfoOf(RideMatchType.SingleSpeed) is { } race)
        {
            var start = ConstantsData.GetIntValue(SingleSignConstant) + RideMatchSys.CountDownSeconds;
            Take(race, new()
            {
                sign_end_time = RideMatchSys.TimeIn(start - RideMatchSys.CountDownSeconds),
                cut_down_time = RideMatchSys.TimeIn(start),
                gam_over_time = RideMatchSys.TimeIn(start + ConstantsData.GetIntValue(EnumConstants.EC_SingleRaceSeconds)),
            });
        }
    }

    public void InitBornPropDic()
    {
        m_bornPropDic.Clear();
        foreach (var lap in TableLoader.Instance.All<ResSaimaBuff>().Where(row => row.type == (int)RideMatchSys.Instance.m_curMatchType)
            .GroupBy(row => row.circle))
        {
            m_bornPropDic.Add(lap.Key, [.. lap]);
        }
    }

    public void HandleNewCircleProcess(int circle, int progressPoint)
    {
        RemoveAllCreatedRideProp();
        RefreshAllRideMatchDoor(progressPoint);
        CreatePropsByCircle(circle, Team);
    }

    public void CreatePropsByCircle(int circle, int teamID)
    {
        foreach (var row in m_bornPropDic.GetValueOrDefault(circle, []).Where(row => row.teamID == teamID && !m_catchedPropList.Contains(row.ID)))
        {
            CreateRideMatchProp(row, SceneSys.Instance.GetSerailID(-1));
        }
    }

    public void SetCatchPropListFromSvr(List<int> caught) => m_catchedPropList = [.. caught];

    public void ClearCatchPropList() => m_catchedPropList.Clear();

    private void Take(RideMatchSys.MatchSysInfo race, HorseRaceTime? times)
    {
        race.Take(times);
        if (race.IsInGame() && CurCircleNum < 1)
        {
            CurCircleNum = 1;
        }
    }

    private void OnNewCircle(int circle) => HandleNewCircleProcess(circle, 0);
}
