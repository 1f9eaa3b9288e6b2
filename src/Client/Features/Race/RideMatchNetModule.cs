/*
 * Sends the race's requests and hands what the server says on to the logic module of the race. A
 * sign-up passes the mutex check, then the checks for a team and for the map, and only then goes
 * out; its answer sets the kind, feeds the logic module and enters the race, in that order. Pushes
 * that arrive while there is no logic module are dropped. SetParent has to run before a message is
 * handled.
 */
using RideMatchType = Client.RideMatchSys.RideMatchType;

namespace Client;

/// <summary>What the races and the server tell each other.</summary>
public sealed class RideMatchNetModule : ISystemModule
{
    private const int LeaveTeamText = 2610812, AlreadyHereText = 2620005;

    private RideMatchSys m_parentInstance = null!;

    public override void Init()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_HORSE_RACE_RANK_PUSH, HandleGameEndInfoFromSvr);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_HORSE_RACE_PROGRESS, HandleRankInfoFromSvr);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_HORSE_RACE_END_TIME, HandleGameEndTimeFromSvr);
    }

    public override void SetParent(object? instance) => m_parentInstance = (RideMatchSys)instance!;

    public override void Release() => CNetSys.Instance?.RemoveHander(this);

    public void SendRideMatchSignReq(RideMatchType kind) => MutexSys.Instance.ResolveSysMutex(MutexFlag.OnlineFuben, () => DoSendRideMatchSignReq(kind));

    /// <summary>
    /// The team is looked at first: the sign-up is then handed to HandleQuiteTeam1 as a callback,
    /// so it waits for that call and is not sent at once.
    /// </summary>
    public void DoSendRideMatchSignReq(RideMatchType kind)
    {
        if (TeamSys.Instance.TeamInfo != null)
        {
            HandleErrorWindow.Ask(TextData.GetText(LeaveTeamText), () => TeamSys.Instance.HandleQuiteTeam1(() => SendSignInRequest(kind), null));
        }
        else if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_HorseRace)
        {
            BaseUI.ShowTips(AlreadyHereText);
        }
        else
        {
            SendSignInRequest(kind);
        }
    }

    public void SendSignInRequest(RideMatchType kind) => WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_REQUEST, new(), answer =>
    {
        // The kind is chosen before the answer is read, since the answer goes to whatever logic
        // module is current by then.
        m_parentInstance.SelectMatchType(kind);
        HandleRideMatchLogicInfoFromSvr(answer);
        m_parentInstance.EnterRideMatch(answer);
    });

    /// <summary>
    /// Nothing is done with an answer: the callback is null.
    /// </summary>
    public void SendRideMatchCatchPropReq(int propID, int buffID) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_HORSE_RACE_PROP_COLLECT, new() { horseRacePropCollect = new() { propID = propID, buffID = buffID } }, null);

    public void SendRideMatchPropUseReq(int buffID) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_PROP_USE, new() { horseRacePropUse = new() { buffId = buffID } }, null);

    public void SendRideMatchProgressReq(int circle, int progressPoint, int totalPoint) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_HORSE_RACE_PROGREASS_REPORT,
        new() { horseRaceProssRep = new() { circle = circle, curPoint = progressPoint, totalPoint = totalPoint } }, null);

    /// <summary>
    /// The map is left only when the server has answered, not at the moment of asking.
    /// </summary>
    public void SendRideMatchQuitReq() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_HORSE_RACE_QUIT, new(), static _ => MapMgr.Instance.ExitCurMap(null));

    public void HandleRideMatchSysInfoFromSvr(SCPackage answer) => m_parentInstance.InitSvrData(answer);

    public void HandleRideMatchLogicInfoFromSvr(SCPackage answer) => m_parentInstance.LogicModuleInstance?.HandleRideMatchLogicInfoFromSvr(answer);

    public void HandleRankInfoFromSvr(SCPackage push) => m_parentInstance.LogicModuleInstance?.HandleRankInfoFromSvr(push);

    public void HandleGameEndTimeFromSvr(SCPackage push) => m_parentInstance.LogicModuleInstance?.HandleGameEndTimeFromSvr(push);

    public void HandleGameEndInfoFromSvr(SCPackage push) => m_parentInstance.LogicModuleInstance?.HandleGameEndInfoFromSvr(push);
}
