/*
 * Edits a plan of target, levels and privacy, and sends it either as new settings for the player's
 * team or as the request to found one. InitWindowDetail fills m_teamPveInfo from the team or from
 * the target given as state; the menu, the two level drums and the privacy button then change only
 * that plan, and Save sends it. The menu comes from HandleTeamMainWindow and uses its static
 * lists. Choosing a target resets the levels, so TakeTarget also turns the drums.
 */
namespace Client;

/// <summary>Target, levels and privacy of the player's team, or of the one that he is about to found.</summary>
public sealed class HandleTeamSettingWindow : TeamWindow
{
    /// <summary>A drum shows a level in its middle when it stands at the level times the height of a row, less the lead.</summary>
    private const int RowHeight = 56, Lead = 51;

    private readonly Vector2 m_headingSize = new(232, 64), m_targetSize = new(232, 60);
    private MenuScrollView? m_targetScollView;
    private TarvoLimitScrollView? m_minScollView, m_maxScollView;
    private CSTeamPVECreate m_teamPveInfo = new();
    private ResTeamCreate? teamCreate;
    /// <summary>
    /// The level from which the target is open, for display. The lowest level that the plan asks
    /// for is in m_teamPveInfo.
    /// </summary>
    private int m_minLevel = 1;

    private static int TopLevel => ConstantsData.GetIntValue(EnumConstants.EC_RoleMaxLv);

    private int m_targetIndex => HandleTeamMainWindow.TargetOf(m_targetScollView!);

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: true, fullCoverage: false, sysWindow: false, -1);
        base.InitWindow(open, state);
        if (open)
        {
            InitWindowDetail(state);
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_close":
                Count(2802103);
                break;
            case "btn_ok":
                Count(2802101);
                Save();
                break;
            case "btn_privateTeam":
                Count(2802102);
                SettingPrivateTeam();
                break;
            default:
                TabChange(obj);
                SelectTarget(obj);
                break;
        }
    }

    private static void InitMaxItem(Node row, int index)
    {
        row.Name = $"level_{index}";
        // A row's index is its level. The rows at 0 and TopLevel + 1 stay blank, so that level 1
        // and the top level can stand in the middle of a drum.
        SetLabel(row, index < 1 || index > TopLevel ? "" : $"[f8f4cc]{index}");
    }

    private void InitWindowDetail(int state)
    {
        var team = Teams.TeamInfo;
        if ((teamCreate = team != null ? Teams.GetTeamCreateByInstID(team.instID) : HandleTeamMainWindow.RowOrFirst(state)) is not { } row)
        {
            return;
        }
        // The plan is an object of its own, so edits that are not saved leave TeamInfo alone. A
        // lowest level below the target's is raised: a team at 20 whose target needs 30 starts at
        // 30.
        m_teamPveInfo = team == null ? new() { instID = state, minLv = row.level, maxLv = TopLevel }
            : new() { instID = team.instID, minLv = Math.Max(team.minLv, row.level), maxLv = team.maxLv, privTeam = team.privTeam };
        m_minLevel = m_teamPveInfo.minLv;
        InitLevelScrollView();
        // The row counts order and index from 1, the menu from 0. The menu must be set before
        // RefreshOthers, which reads the target from it.
        InitTargetList(row.order - 1, true, row.ID.index - 1);
        RefreshOthers();
    }

    private void InitTargetList(int targetType, bool isResetCamera, int menuindex)
    {
        m_targetScollView ??= HandleTeamMainWindow.MakeTargetMenu(this, m_headingSize, m_targetSize);
        HandleTeamMainWindow.InitTeamCreateData();
        m_targetScollView.InitList(HandleTeamMainWindow.m_countList);
        m_targetScollView.ClickIndex(targetType, isResetCamera);
        m_targetScollView.ItemIndex = menuindex;
    }

    private void InitLevelScrollView()
    {
        Turn(m_minScollView ??= MakeDrum("min_level_scroll_view", "level_min_label_item", SetMinLevel), Math.Max(m_teamPveInfo.minLv, 0));
        Turn(m_maxScollView ??= MakeDrum("max_level_scroll_view", "level_max_label_item", SetMaxLevel), m_teamPveInfo.maxLv);
        ShowLevels();

        static void Turn(TarvoLimitScrollView drum, int level)
        {
            // Two rows more than there are levels, for the blank ones at both ends. The count
            // comes first, as the indices below refer to these rows.
            drum.InitItemCount(TopLevel + 2, true);
            drum.SelectIndex = drum.FocusIndex = level;
        }
    }

    private TarvoLimitScrollView MakeDrum(string name, string row, Action stopped)
    {
        const int Centring = 1;
        var root = GetTrans(name)!;
        var drum = TarvoLimitScrollView.GetOrAddLimitScr(root);
        drum.Init(root, GetTrans(row)!, InitMaxItem, null, null, new(250, RowHeight), new(1, 3), LimitScrollViewDirection.SVD_Vertical, Centring);
        // Both ways of coming to rest call the same handler, so the plan takes the level in either
        // case.
        drum.SetScrollViewStoppedMoving(stopped);
        drum.m_springToCallBack = (_, _, _) => stopped();
        return drum;
    }

    /// <summary>
    /// Takes the level nearest to the middle, moves the focus there and returns it. At Y = 540,
    /// (540 + 51) / 56 is about 10.55; with 0.5 added and the fraction cut off that is 11. The
    /// clamp keeps the blank rows from being taken for levels.
    /// </summary>
    private static int Settle(TarvoLimitScrollView drum) =>
        drum.FocusIndex = Math.Clamp((int)(((drum.Node.LocalPosition.Y + Lead) / RowHeight) + 0.5f), 1, TopLevel);

    private void SetMinLevel()
    {
        m_teamPveInfo.minLv = Settle(m_minScollView!);
        ShowLevels();
    }

    private void SetMaxLevel()
    {
        m_teamPveInfo.maxLv = Settle(m_maxScollView!);
        ShowLevels();
    }

    private void ShowLevels()
    {
        SetLabel(GetTrans("label_min_level"), m_teamPveInfo.minLv);
        SetLabel(GetTrans("label_maxLevel"), m_teamPveInfo.maxLv);
        ShowTalk();
    }

    /// <summary>What the world will read when the team looks for company.</summary>
    private void ShowTalk() => SetLabel(
        GetTrans("label_talk"), teamCreate == null ? ""
            : TextData.GetText(teamCreate.talk, teamCreate.name, $"{m_teamPveInfo.minLv}", $"{m_teamPveInfo.maxLv}"));

    private void RefreshOthers()
    {
        const int AlwaysText = 77023, Rewards = 3;
        // Reads the target from the menu and not from the plan. One without a row leaves the
        // display as it was.
        if (Teams.GetTeamCreateByInstID(m_targetIndex) is not { } row)
        {
            return;
        }
        (teamCreate, m_minLevel) = (row, row.level);
        SetActive("private_ok", m_teamPveInfo.privTeam);
        SetLabel(GetTrans("label_target_name"), row.task != 0 ? TableLoader.Instance.Find<Task>(row.task)?.taskName : row.name);
        ShowTalk();
        SetLabel(GetTrans("label_openLevel"), m_minLevel);
        // Hours are shown only when both ends are set; a 0 in either gives the fixed text.
        SetLabel(GetTrans("label_openRangeTime"), row.timesOpen != 0 && row.timesClosed != 0
            ? $"{TarvoTools.GetTimeStrMinSec(row.timesOpen)} - {TarvoTools.GetTimeStrMinSec(row.timesClosed)}" : TextData.GetText(AlwaysText));
        SetActive(TryGetTrans("txt2", "txt1"), false);
        for (var index = 0; index < Rewards; index++)
        {
            // The number of cells is fixed. One past the end of the rewards, or whose item is not
            // in the table, is hidden.
            var (cell, item) = (GetTrans($"EquipIconItem{index}"), index < row.reward.Count ? TableLoader.Instance.Find<ResItem>(row.reward[index]) : null);
            SetActive(cell, item != null);
            if (item != null)
            {
                SetSprite(GetTrans(cell, "ico"), item.icon);
                SetItemQulity(GetTrans(cell, "quality"), item, true);
            }
        }
    }

    /// <summary>
    /// Flips the plan and its tick only; the request goes out with Save.
    /// </summary>
    private void SettingPrivateTeam() => SetActive("private_ok", m_teamPveInfo.privTeam = !m_teamPveInfo.privTeam);

    private void Save()
    {
        var plan = m_teamPveInfo;
        // The drums turn independently of each other, so the range may be upside down or a single
        // level. Its upper end then goes to the top: 40 to 30 and 40 to 40 both become 40 to
        // TopLevel.
        if (plan.minLv >= plan.maxLv)
        {
            plan.maxLv = TopLevel;
        }
        // Holds for changing a team as well as for founding one: the player must reach the lowest
        // level that he asks for.
        if (CAccMgr.Instance.Level < plan.minLv)
        {
            ShowLevelTips(HandleTeamMainWindow.TooLowText, plan.minLv);
        }
        else if (Teams.HasTeam())
        {
            Teams.HandleTeamSetting(new() { instID = plan.instID, maxLv = plan.maxLv, minLv = plan.minLv, privTeam = plan.privTeam }, () => CloseSelf(), null);
        }
        else
        {
            Teams.HandleCreateTeam(plan, () =>
            {
                // This window and the hall both go before the new team's own window opens.
                CloseSelf();
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.newteam_main_ui_window, false);
                Teams.OpenTeamWindow(plan.instID);
            });
        }
    }

    private void TabChange(Node clicked)
    {
        if (NumberAfter("menu_", clicked) is >= 0 and var group)
        {
            // The heading's number goes to the menu as it is, with the first target chosen, and
            // TakeTarget then reads that choice back.
            InitTargetList(group, false, 0);
            TakeTarget();
        }
    }

    private void SelectTarget(Node clicked)
    {
        if (NumberAfter("item_", clicked) is >= 0 and var index)
        {
            m_targetScollView!.ItemIndex = index;
            TakeTarget();
        }
    }

    /// <summary>A new target brings its own levels.</summary>
    private void TakeTarget()
    {
        if ((teamCreate = Teams.GetTeamCreateByInstID(m_teamPveInfo.instID = m_targetIndex)) != null)
        {
            (m_teamPveInfo.minLv, m_teamPveInfo.maxLv) = (teamCreate.level, TopLevel);
            RefreshOthers();
            InitLevelScrollView();
        }
    }
}
