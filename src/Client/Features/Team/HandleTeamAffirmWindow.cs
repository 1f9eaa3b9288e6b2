/*
 * Shows the team with a mark for each member who is ready, and two countdowns that UpdateTime
 * checks every second. When the shorter one runs out the window answers yes for the player, and
 * when the longer one does it closes. Messages from the server, registered in CreateWindow, set
 * the marks of members or end the check. Clicks and the countdown both go through to the server in
 * state 0, while in other states a yes enters the map directly.
 */
namespace Client;

/// <summary>Asks every member whether he is ready for a dungeon. In a state other than 0 it asks only the player, and no server.</summary>
public sealed class HandleTeamAffirmWindow : TeamWindow
{
    private readonly TimeCount btnTimeCount = new(false), labelTimeCount = new(false);
    private bool isReady;

    /// <summary>Silence counts as a yes only once, also if that leads to another question.</summary>
    private bool _hasTried;

    private int _state;
    private Node? querenTimer, enterTimer, check, waiting;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: false, fullCoverage: true, sysWindow: false, -1);
        base.InitWindow(open, state);
        // Follows the window both ways, so closing it also ends the confirming state.
        Teams.isInConfirm = open;
        if (!open)
        {
            UnRegisterPerSecondUpdate(UpdateTime);
            return;
        }
        // Who arrives from a journey in the middle of it still has a moment for his no.
        labelTimeCount.Value = Teams.CheckLeft ?? ConstantsData.GetValue(EnumConstants.OnlineFuben_AffirmLabelTimeCount);
        // The button runs out at least one second before the window closes, so the automatic yes
        // comes in time. With a setting of 20 and 5 seconds left, the button gets 4.
        btnTimeCount.Value = Math.Min(ConstantsData.GetValue(EnumConstants.OnlineFuben_AffirmBtnTimeCount), labelTimeCount.Value - 1);
        (_state, isReady, _hasTried) = (state, Teams.IsReady(CAccMgr.Instance.RID), false);
        // Has to come before InitWindowDetail, which writes to the nodes found here.
        InitComponent();
        InitWindowDetail();
        RegisterPerSecondUpdate(UpdateTime);
        // The leader agrees by opening the check. If he was already marked ready, as after coming
        // back in the middle of it, nothing is sent again.
        if (Teams.IsLeader && !isReady)
        {
            ReqPlayerReady();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_queren")
        {
            Count(2802119);
            (_state == 0 ? (Action)ReqPlayerReady : ReqEnterMap)();
        }
        else if (obj.Name == "btn_fangqi")
        {
            Count(2802118);
            // In other states the server was never asked, so there is nothing to call off and the
            // window just closes.
            if (_state == 0)
            {
                ReqPlayerCancel();
            }
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitComponent();
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_READY_NOTIFY, OnPlayerReady);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TEAM_PVE_CANCEL_NOTIFY, OnPlayerCancel);
    }

    private static void ReqEnterMap() => OnlineFuBenSys.Instance.PreEnterOnlineFuBen(Teams.MapID, 0, false, null, false);

    private static void ReqPlayerCancel()
    {
        Teams.EndCheck();
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CANCEL, new(), null);
    }

    private void InitComponent()
    {
        querenTimer = GetTrans("querenTimer");
        enterTimer = GetTrans("enterTimer");
        check = GetTrans("check");
        waiting = GetTrans("waiting");
    }

    private void InitWindowDetail()
    {
        const int ReadyText = 1600005, WaitingText = 1600006;
        if (Teams.TeamInfo is not { } team)
        {
            return;
        }
        SetLabel(GetTrans("fubenName"), OnlineFuBenSys.Instance.m_ResOnlineMap?.name ?? Teams.GetTargetName(team.instID));
        BlurBehind();
        // Slots count from 1 and members from 0, so member 0 stands in teamMate1. Slots beyond the
        // last member are hidden.
        for (var index = 0; index < ConstantsData.GetIntValue(EnumConstants.OnlineFuben_MaxPlayerNum); index++)
        {
            var (slot, member) = (GetTrans($"teamMate{index + 1}"), team.members.ElementAtOrDefault(index));
            SetActive(slot, member != null);
            if (member == null)
            {
                continue;
            }
            if (TableLoader.Instance.Find<ResAvatar>(member.avatar) is { } looks)
            {
                SetSprite(slot?.Find("frame/ico"), looks.head1);
            }
            SetLabel(GetTrans(slot, "lv"), member.level);
            SetLabel(GetTrans(slot, "name"), TextMarkup.Defuse(member.name));
            SetActive(slot?.Find("name/ico"), member.rid == team.leader);
            SetActive(GetTrans(slot, "gou"), Teams.IsReady(member.rid));
        }
        ShowWaiting(isReady);
        // All three nodes must be there, or neither the texts nor the first times are written.
        if ((GetTrans("checkLabel"), GetTrans("waitingLabel"), GetTrans("Grid")) is not ({ } question, { } patience, { } grid))
        {
            Log.Error("Transform is Empty!!");
            return;
        }
        SetLabel(question, TextData.GetText(ReadyText));
        SetLabel(patience, TextData.GetText(WaitingText));
        ShowTimes();
        RepositionGrid(grid, true);
    }

    private void ShowTimes()
    {
        SetLabel(querenTimer, $"({(int)btnTimeCount.Value})");
        SetLabel(enterTimer, (int)labelTimeCount.Value);
    }

    private void ShowWaiting(bool waits)
    {
        SetActive(check, !waits);
        SetActive(waiting, waits);
    }

    private void UpdateTime()
    {
        ShowTimes();
        // While another question is open isReady is still false, so _hasTried is what stops a new
        // request every second.
        if (btnTimeCount.Value <= 0 && !isReady && !_hasTried)
        {
            ReqPlayerReady();
        }
        if (labelTimeCount.Value <= 0)
        {
            CloseSelf();
        }
    }

    /// <summary>
    /// Says yes for the player, whether by click, by countdown or as leader. The actual step waits
    /// in a callback until MutexSys has settled what stands against entering, so isReady and the
    /// waiting sign change only then.
    /// </summary>
    private void ReqPlayerReady()
    {
        // Set before the mutex is asked, because its answer may come much later or not at all.
        _hasTried = true;
        MutexSys.Instance.ResolveSysMutex(MutexFlag.OnlineFuben, () =>
        {
            if (_state == 0)
            {
                CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_READY, new(), null);
                isReady = true;
            }
            else
            {
                ReqEnterMap();
            }
            ShowWaiting(true);
        });
    }

    private void OnPlayerReady(SCPackage msg)
    {
        // A player who isn't found in the team has no slot to mark, so a negative index is passed
        // over.
        if (msg.body?.teamPVEReady is { } ready && Teams.GetTeamIndexByRid(ready.rid) is >= 0 and var index)
        {
            SetActive(GetTrans($"teamMate{index + 1}", "gou"), true);
        }
    }

    private void OnPlayerCancel(SCPackage msg)
    {
        const int NotReadyText = 1600007, CalledOffText = 1600008;
        if (msg.body?.teamPVEReady is { rid: var rid })
        {
            CloseSelf();
            // An rid of -1 means that the check as a whole was called off; any other names the
            // member who wasn't ready.
            ShowTips(rid == -1 ? TextData.GetText(CalledOffText) : TextData.GetText(NotReadyText, Teams.GetTeamMateNameByRid(rid)));
        }
    }
}
