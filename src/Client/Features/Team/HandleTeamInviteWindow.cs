/*
 * Fills one list of candidates from the chosen tab and shows it in a scroll view. Each tab loads
 * its source, turns it into TeamInviteInfo and passes it through SetCandidates, which filters and
 * replaces m_inviteSelectList; InitScrollView then draws the rows. A row is named after its index
 * in that list, and a click on its button finds the hero by that name, so list and rows have to be
 * renewed together. Friends and guild members arrive later, so their answers are checked against
 * the tab that is then chosen.
 */
namespace Client;

/// <summary>Whom the player can ask into his team: friends, his guild, and whoever stands near.</summary>
public sealed class HandleTeamInviteWindow : TeamWindow
{
    private readonly List<TeamInviteInfo> m_inviteSelectList = [];
    private TarvoButtonGroup? m_tabGround;
    private TarvoLimitScrollView? m_friendScrollView;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: true, fullCoverage: false, sysWindow: false, -1);
        base.InitWindow(open, state);
        if (open)
        {
            // Hides the tab of nearby players while the player waits in a dongku.
            SetXunBaoState(MapMgr.Instance.isDongkuWait());
            InitWindowDetail();
        }
        else
        {
            m_inviteSelectList.Clear();
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_back":
                CloseSelf();
                break;
            case "btn_invite":
                HandleInvite(obj);
                break;
            case "btn_invite2":
                HandleInviteAll();
                break;
            case "btn_random":
                InviteWorld();
                break;
            // Without a team this case doesn't match, and LoadTab then ignores the button's name.
            case "btn_setting" when Teams.TeamInfo is { } team:
                OpenWindow(TarvoWindowEnum.newteam_setting_ui_window, team.instID);
                break;
            default:
                LoadTab(obj);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_tabGround = new(GetTrans("navigation"));
        EventSys.Instance.AddHandler(Event.Team_UI_MSG, HandleSysPush);
    }

    private void SetXunBaoState(bool active) => SetActive(GetTrans("navigation", "tab2"), !active);

    private void InitWindowDetail()
    {
        if (TeamOrClose() is { } team)
        {
            InitTeamInfo(team);
            // Draws the list as it stands, so that the window isn't left undrawn until the friends
            // arrive.
            InitScrollView();
            LoadFriends(GetTrans("tab0"));
        }
    }

    private void InitTeamInfo(TeamPVETeamInfo team)
    {
        SetLabel(GetTrans("plan", "label_level"), $"{team.minLv}-{team.maxLv}");
        SetActive("btn_setting", Teams.IsLeader);
        SetLabel(GetTrans("label_target"), TextData.GetText(TargetText, Teams.GetTargetName(team.instID)));
    }

    private void LoadTab(Node? tab)
    {
        switch (tab?.Name)
        {
            case "tab0":
                LoadFriends(tab);
                break;
            case "tab1":
                LoadGuildMember(tab);
                break;
            case "tab2":
                LoadNearby(tab);
                break;
        }
    }

    private void LoadFriends(Node? tab)
    {
        m_tabGround!.ClickButton(tab);
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_FRIENDS_ONLINES, new(), answer =>
        {
            // The player may have changed tabs in the meantime; a late answer would then put
            // friends under another tab.
            if (answer.body?.friendsOnlines is { } online && m_tabGround.GetLastClick() == tab)
            {
                SetFriends(online);
                InitScrollView();
            }
        });
    }

    /// <summary>Without a guild no answer comes, so the list is emptied first.</summary>
    private void LoadGuildMember(Node tab)
    {
        // Clears the list only if ClickButton returns true; the members are asked for in either
        // case.
        if (m_tabGround!.ClickButton(tab))
        {
            SetGuildMembers([]);
            InitScrollView();
        }
        GuildSys.Instance.PullGuildMembers(_ =>
        {
            // Guards against a late answer in the same way as for friends.
            if (m_tabGround.GetLastClick() == tab)
            {
                SetGuildMembers(GuildSys.Instance.GetMyGuildMemberList());
                InitScrollView();
            }
        });
    }

    private void LoadNearby(Node tab)
    {
        const int Players = 0;
        m_tabGround!.ClickButton(tab);
        SetPlayers(GameActorManager.ThisInstance.GetActorByType(Players) ?? []);
        InitScrollView();
    }

    /// <summary>
    /// False sorts before true, so married friends come first. The sort is stable: both groups keep
    /// the order in which the server sent them.
    /// </summary>
    private void SetFriends(SCFriendsOnlines online) =>
        SetCandidates(online.friends.Select(friend => new TeamInviteInfo().SetFriend(friend)).OrderBy(friend => !friend.married));

    /// <summary>Lists the members who are online: the guild's list begins with them.</summary>
    private void SetGuildMembers(List<GuildMember> members) =>
        SetCandidates(members.TakeWhile(member => member.logout_time <= 0).Select(member => new TeamInviteInfo().SetGuildMember(member)));

    /// <summary>
    /// Actors that aren't players, and players whose scene data is missing, drop out here.
    /// </summary>
    private void SetPlayers(List<BaseSceneActor> actors) => SetCandidates(actors.OfType<PlayerActor>()
        .Select(player => player.attributeComponent?.scenePlayerData).OfType<ScenePlayerData>().Select(player => new TeamInviteInfo().SetPlayerData(player)));

    /// <summary>
    /// Every source ends here. Members of the team and heroes below its minimum level are left out:
    /// with a minimum of 30, level 29 is dropped and 30 stays. Without a team the comparison with
    /// null is false, which leaves the list empty.
    /// </summary>
    private void SetCandidates(IEnumerable<TeamInviteInfo> heroes)
    {
        Teams.UpdateTimeOut();
        // The sequence is run through only after this, so it must not be drawn from
        // m_inviteSelectList itself.
        m_inviteSelectList.Clear();
        m_inviteSelectList.AddRange(heroes.Where(hero => !Teams.IsTeamMember(hero.rid) && hero.level >= Teams.TeamInfo?.minLv));
    }

    private void InitScrollView()
    {
        // Answers can arrive after the window has closed, and then nothing is drawn.
        if (!m_open || GetTrans("friends_scroll_view") is not { } root || GetTrans("item_root", "share_item") is not { } row)
        {
            return;
        }
        // Built once and kept for later openings; after that only the number of cells changes.
        if (m_friendScrollView == null)
        {
            m_friendScrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_friendScrollView.Init(root, row, InitFriendItem, null, null, new(562, 90), new(1, 6), LimitScrollViewDirection.SVD_Vertical);
        }
        m_friendScrollView.ShowCells(m_inviteSelectList.Count, m_tabGround?.GetLastClick());
        SetActive("empty", m_inviteSelectList.Count == 0);
    }

    private void InitFriendItem(Node row, int index)
    {
        const int LevelText = 8083;
        // HandleInvite reads this name back to find the hero, so it has to be the index in
        // m_inviteSelectList.
        row.Name = $"{index}";
        if (m_inviteSelectList.ElementAtOrDefault(index) is not { } hero)
        {
            return;
        }
        SetLabel(GetTrans(row, "label_name"), TextMarkup.Defuse(hero.name));
        SetLabel(GetTrans(row, "label_level"), TextData.GetText(LevelText, $"{hero.level}"));
        SetLabel(GetTrans(row, "label_zdl"), hero.fight);
        SetSprite(GetTrans(row, "ico"), GetHeadByAvatar(hero.avatar, false));
        ShowAsked(row, hero);
        // Exactly one of the three signs shows: unmarried, married to somebody else, or married to
        // the player.
        var isPartner = hero.married && MarriageSys.Instance.IsMyPartner(hero.rid);
        SetActive(GetTrans(row, "unmarried"), !hero.married);
        SetActive(GetTrans(row, "married"), hero.married && !isPartner);
        SetActive(GetTrans(row, "partner"), isPartner);
    }

    private void ShowAsked(Node row, TeamInviteInfo hero)
    {
        // A running m_time means that the hero was asked a short while ago.
        var (button, isAsked) = (GetTrans(row, "btn_invite"), hero.m_time.Value > 0);
        SetActive(GetTrans(button, "label_1"), !isAsked);
        SetActive(GetTrans(button, "label_2"), isAsked);
        // Somebody who has joined since the list was made stays in it, but his button is grey.
        SetGray(button, isAsked || Teams.IsTeamMember(hero.rid));
    }

    /// <summary>Who was asked can be asked again after a while.</summary>
    protected override void UpdatePerSecond()
    {
        foreach (var (index, hero) in m_inviteSelectList.Index())
        {
            if (m_friendScrollView?.GetItem(index) is { } row)
            {
                ShowAsked(row, hero);
            }
        }
    }

    private void HandleInvite(Node button)
    {
        // The row is two levels above the button. A name that isn't a number, or an index beyond
        // the list, ends the click here.
        if (NumberAfter("", button.Parent?.Parent) is not (>= 0 and var index) || m_inviteSelectList.ElementAtOrDefault(index) is not { } hero)
        {
            return;
        }
        Teams.InviteToTeam(hero, Mark, Mark);

        // The row may show somebody else by then.
        void Mark()
        {
            if (m_open && m_friendScrollView!.GetItem(m_inviteSelectList.IndexOf(hero)) is { } row)
            {
                ShowAsked(row, hero);
            }
        }
    }

    private void HandleInviteAll()
    {
        // Less than one second left counts as over: 0.5 lets the player ask again, 1 doesn't.
        if (Teams.m_InviteAllCoolDown.Value >= 1)
        {
            ShowTips(EnumText.ET_TooSoon);
            return;
        }
        var answered = 0;
        // Chosen now, so a list that changes before the action below runs doesn't change who is
        // asked. Heroes asked a short while ago are left out.
        var guests = m_inviteSelectList.FindAll(hero => hero.m_time.Value <= 0 && !Teams.IsTeamMember(hero.rid));
        Teams.WhenNotMatching(() =>
        {
            // The cool-down starts inside the action, so it doesn't begin if the action never
            // runs.
            Teams.m_InviteAllCoolDown.Value = ConstantsData.GetIntValue(TeamSys.InviteCoolDown);
            guests.ForEach(hero => Teams.SendTeamInviteReq(hero, OnAnswer, OnAnswer));
        });

        void OnAnswer()
        {
            if (++answered == m_inviteSelectList.Count)
            {
                InitScrollView();
            }
        }
    }

    private void InviteWorld() => AskToRecruit(() => Teams.HandleInviteMemeberInWorld(null, InitWindowDetail));

    private void HandleSysPush(TeamEvent what)
    {
        if (m_open && Teams.TeamInfo is { } team && what is TeamEvent.UpdateTeamInfo)
        {
            InitTeamInfo(team);
            // Loads the chosen tab again, because new members or another minimum level change who
            // may be listed.
            LoadTab(m_tabGround!.GetLastClick());
        }
    }
}
