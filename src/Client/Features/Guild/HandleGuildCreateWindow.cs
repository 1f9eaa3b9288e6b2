/*
 * Collects a guild name and a way of founding, checks them on the client and passes them on.
 * Opening loads both prices and preselects the team mode if the player has a team; a click on a
 * card changes the mode and the price needed. CreateGuild then checks team, name and funds in that
 * order. Founding alone goes on in the response window, while founding with a team sends the
 * request from here.
 */
namespace Client;

/// <summary>The name of a new guild, and whether it is founded alone or, cheaper, with a full team.</summary>
public sealed class HandleGuildCreateWindow : GuildWindow
{
    /// <summary>
    /// m_needNum is the price of the selected mode, and SelectMode sets it together with
    /// selectModeId so that the two agree.
    /// </summary>
    private int selectModeId = GuildSys.Alone, m_oneNeed, m_teamNeed, m_needNum;
    private float maxDic;
    private TextField m_input = null!;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open && Guilds.CheckHasJoinGuild())
        {
            ShowTips((int)CS_ERRNO.ERROR_GUILD_HAVE_GUILD);
            CloseSelf(false);
        }
        else if (open)
        {
            // Prices must be loaded before SelectMode, which copies one of them into m_needNum.
            RefreshWindow();
            SelectMode(TeamSys.Instance.HasTeam() ? GuildSys.WithTeam : GuildSys.Alone);
        }
    }

    /// <summary>
    /// Stops at the first check that fails and tells only that reason. RefusesTeam shows its own
    /// tip, so nothing more is said here.
    /// </summary>
    public void CreateGuild(string name, int mode)
    {
        const int BadNameText = 11;
        if (mode == GuildSys.WithTeam && RefusesTeam())
        {
            return;
        }
        // The pattern binds fault only when the result is not 0; 2 means too long, and other codes
        // share the general text for a bad name.
        if (GuildSys.CheckGuildNameIsEligible(name) is not 0 and var fault)
        {
            ShowTips(fault == 2 ? (int)EnumText.ET_GuildNameTooLong : BadNameText);
        }
        else if (!(mode == GuildSys.Alone ? Guilds.CheckCreateGuildAloneEnough() : Guilds.CheckCreateGuildTeamEnough()))
        {
            HandleDiamondNotEngough();
        }
        else if (mode == GuildSys.Alone)
        {
            // Nothing is sent in this branch: the window closes and the name moves on to the
            // response window.
            CloseSelf();
            (TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.xiangying_ui_window, true, 1) as HandleGuildResponseWindow)?.InitAloneCreateView(name);
        }
        else
        {
            // The window stays open until the callback runs and closes it.
            Guilds.SendCreateGuild(name, mode, static _ => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.guild_create_ui_window, false));
        }
    }

    protected override void CreateWindow()
    {
        const int HintText = 100304;
        base.CreateWindow();
        m_input = GetTrans("input")!.Get<TextField>()!;
        (m_input.Placeholder, maxDic) = (TextData.GetText(HintText), ConstantsData.GetValue(907109));
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "mode_1" or "mode_2":
                SelectMode(NumberAfter("mode_", obj));
                break;
            case "back" or "closebtn":
                CloseSelf();
                break;
            case "btn_create":
                // The name and mode are read inside the callback, so they are those in force when
                // it runs, not at the click.
                TarvoTools.DiamondIsNeedBuqi(m_needNum, (_, _) => OnCreateClicked(), 2);
                break;
        }
    }

    private void OnCreateClicked() => CreateGuild(m_input.Value, selectModeId);

    private void RefreshWindow()
    {
        (m_oneNeed, m_teamNeed) = (ConstantsData.GetIntValue(EnumConstants.EC_CreateGuildAlone), ConstantsData.GetIntValue(EnumConstants.EC_CreateGuildTeam));
        Write(GetTrans("mode_1"), "label_num", m_oneNeed);
        Write(GetTrans("mode_2"), "label_num", m_teamNeed);
    }

    private void SelectMode(int mode)
    {
        (selectModeId, m_needNum) = (mode, mode == GuildSys.Alone ? m_oneNeed : m_teamNeed);
        foreach (var card in (int[])[GuildSys.Alone, GuildSys.WithTeam])
        {
            Show(GetTrans($"mode_{card}"), "sprite_selected", card == mode);
            SetGray(GetTrans($"mode_{card}", "bg"), card != mode, false);
        }
    }

    /// <summary>True, after telling why, when the team can't found a guild.</summary>
    private bool RefusesTeam()
    {
        const int NotLeaderText = 2510005, NotFullText = 2510021, TooFarText = 2510027, TooLowText = 2510029;
        var (teams, level) = (TeamSys.Instance, OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.GongHuiSystem));
        var mates = teams.TeamInfo?.members ?? [];
        // The first match wins, in the order team size, leadership, distance, level. With three of
        // five places filled, a player who is not the leader is told that the team is not full.
        // Without team info the list is empty.
        var reason = mates.Count < teams.MaxTeamMemeberCount ? NotFullText : !teams.IsLeader ? NotLeaderText
            : mates.Exists(mate => DistanceTo(mate.rid) > maxDic) ? TooFarText : mates.Exists(mate => mate.level < level) ? TooLowText : 0;
        if (reason != 0)
        {
            // The required level goes along with whichever text was chosen.
            ShowTips(reason, $"{level}");
        }
        return reason != 0;

        // Measures on the ground plane by dropping the height: an offset of (3, 7, 4) counts as 5.
        // The player himself is at 0, and a mate whose actor is not found in the scene counts as
        // infinitely far and so fails the check.
        static float DistanceTo(long rid) => rid == CAccMgr.Instance.RID ? 0 : ActorManager.Instance.GetActorByID(rid) is SceneActor mate
            ? ((mate.viewComponent.position - ActorManager.Instance.GetHeroPos()) with { Y = 0 }).Length() : float.MaxValue;
    }
}
