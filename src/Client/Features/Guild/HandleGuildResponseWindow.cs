/*
 * Shows one of two views, chosen by SetMode. The solo view is filled by InitAloneCreateView, whose
 * stored name is sent when btn_create is clicked. The team view is filled in Opened from the push
 * in Parameters, and its answer goes out through GuildCreateInviteResponse. There UpdatePerSecond
 * rewrites the countdown from teamInfo and responseTime.
 */
namespace Client;

/// <summary>The oath of the founders: one confirms by himself, a team man by man.</summary>
public sealed class HandleGuildResponseWindow : GuildWindow
{
    private const int Seats = 5;

    private SCGuildCreateInviteResponsePush? teamInfo;
    private string m_guildName = "";
    private int createMode, responseTime;
    private bool myIsGr;

    public void InitAloneCreateView(string name)
    {
        SetMode(GuildSys.Alone);
        Write(GetTrans("label_title1"), "label_2", m_guildName = name);
        ShowHead(0, CAccMgr.Instance.Name, GetHeroAvatar(), true);
    }

    private void InitTeamCreateView(SCGuildCreateInviteResponsePush push)
    {
        const int WantsText = 2510018, TimeText = 2510012;
        var (title, teams) = (GetTrans("label_title2"), TeamSys.Instance);
        // The mode, the push and the player's own answer are stored before the last line calls
        // SetLabelTime, which reads all three.
        SetMode(GuildSys.WithTeam);
        (teamInfo, myIsGr) = (push, push.list.Exists(entry => entry.rid == CAccMgr.Instance.RID && entry.agree));
        Write(title, "label_1", TextData.GetText(WantsText, teams.TeamInfo?.members.FirstOrDefault()?.name));
        Write(title, "label_2", TextMarkup.Defuse(push.name));
        Write(title, "label_3", TextData.GetText(TimeText, $"{responseTime}"));
        // The window has five heads, so entries past the fifth are dropped. An entry whose rid is
        // not found in the team leaves its head as it was.
        foreach (var (seat, entry) in push.list.Take(Seats).Index())
        {
            if (teams.GetTeamPVEMemberByRid(entry.rid) is { } mate)
            {
                ShowHead(seat, mate.name, mate.avatar, entry.agree);
            }
        }
        SetActive("labelTime", myIsGr);
        SetActive("btn_agreen", !myIsGr);
        SetActive("btn_refused", !myIsGr);
        SetLabelTime();
    }

    protected override void Opened(int state)
    {
        base.Opened(state);
        if (Parameters is SCGuildCreateInviteResponsePush push)
        {
            InitTeamCreateView(push);
        }
    }

    public override void HandleClickBtnClose()
    {
        // Closing the team view counts as a refusal, so it sends an answer, and the window is shut
        // by that request's callback; the solo view just closes.
        if (createMode == GuildSys.WithTeam)
        {
            GuildCreateInviteResponse(false);
        }
        else
        {
            CloseSelf();
        }
    }

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        SetLabelTime();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        responseTime = ConstantsData.GetIntValue(907103);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_create":
                HandleCreateClick();
                break;
            case "btn_agreen" or "btn_refused":
                GuildCreateInviteResponse(obj.Name == "btn_agreen");
                break;
            case "closebtn":
                HandleClickBtnClose();
                break;
            case "btn_cancel":
                CloseSelf();
                break;
        }
    }

    private void HandleCreateClick()
    {
        CloseSelf();
        Guilds.SendCreateGuild(m_guildName, GuildSys.Alone, null);
    }

    /// <summary>
    /// Only a refusal passes a callback, which closes the oath; after agreeing the window stays and
    /// shows the countdown.
    /// </summary>
    private void GuildCreateInviteResponse(bool agree) =>
        Guilds.GuildCreateInviteResponse(agree, agree ? null : static _ => Guilds.CloseOath());

    private void SetMode(int mode)
    {
        createMode = mode;
        foreach (var view in (int[])[GuildSys.Alone, GuildSys.WithTeam])
        {
            SetActive($"mode_{view}", view == mode);
            SetActive($"label_title{view}", view == mode);
        }
        // Starts at 2 because head1 is used in both modes.
        for (var seat = 2; seat <= Seats; seat++)
        {
            SetActive($"head{seat}", mode == GuildSys.WithTeam);
        }
    }

    private void ShowHead(int seat, string name, int avatar, bool agrees)
    {
        // Seats count from 0 but the nodes from 1: seat 0 is head1.
        var head = GetTrans($"head{seat + 1}");
        Write(head, "name", name);
        Show(head, "ico", agrees);
        SetSprite(GetTrans(head, "head"), GetHeadByAvatar(avatar, false));
    }

    private void SetLabelTime()
    {
        const int WaitText = 2510020;
        if (createMode == GuildSys.WithTeam && teamInfo != null)
        {
            // Held between 1 and responseTime. With time 1000 and responseTime 30, the clock at
            // 1000 gives 31, cut to 30; at 1010 it gives 21; at 1040 it gives -9, raised to 1.
            var left = Math.Max(Math.Min(responseTime, teamInfo.time + responseTime + 1 - TimerSys.Instance.GetCurrentDateTime()), 1);
            // Who has agreed sees the countdown in labelTime; who has not sees it on the refuse
            // button, since labelTime is hidden for him.
            SetLabel(myIsGr ? GetTrans("labelTime") : GetTrans("btn_refused", "label"),
                TextData.GetText(myIsGr ? WaitText : (int)EnumText.ET_NoWithSeconds, $"{left}"));
        }
    }
}
