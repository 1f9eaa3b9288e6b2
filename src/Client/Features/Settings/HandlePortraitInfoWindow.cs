/*
 * Shows the hero's level, experience, VIP level, combat value, server and guild, and passes clicks
 * on to delegates that its owner sets. CreateWindow looks up the nodes once, and
 * RefreshPortraitWindow fills them from the game's systems. Nothing in this class calls that
 * refresh, so the owner has to do it after the window is created and whenever the values change.
 */
namespace Client;

/// <summary>The player's own card. <see cref="PortraitSys"/> opens it.</summary>
public sealed class HandlePortraitInfoWindow : ItemWindow
{
    /// <summary>The state for those who can only name a window, as the menu does: it has itself opened properly.</summary>
    public const int ByName = 1;

    private const int NoGuildText = 400565, ServiceText = 100, ChangeFace = 2;

    public Action? m_onRenameClicked, m_onSettingClicked, m_onCloseClicked, m_onVipLevelClicked, m_contact, m_activeCodeClicked, m_onExitClicked;

    private Node? m_progress, m_levelNum, m_vipNum, m_name, m_headIco, m_zdlNum, m_id, m_server, m_guildNameID;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Only ByName is passed on to PortraitSys. The proper opening has to use another state, or
        // it would end up here again.
        if (open && state == ByName)
        {
            PortraitSys.Instance.ShowPortraitInfoWindow(true);
        }
    }

    public override void Click(Node obj)
    {
        // An unknown name gives null and the click is ignored. Most buttons only call their
        // delegate, which may be unset; btn_yirong raises its event directly.
        Action? action = obj.Name switch
        {
            "btn_rename" => OnRenameClicked,
            "btn_set" => OnSettingClicked,
            "btn_close" => OnCloseClicked,
            "btn_VIP" => onVipLevelClicked,
            "btn_quit" => OnExitClicked,
            "btn_yirong" => () => EventSys.Instance.AddEventNow(Event.OpenCreateCharacterWindow, false, ChangeFace),
            _ => null,
        };
        action?.Invoke();
    }

    public void OnRenameClicked() => m_onRenameClicked?.Invoke();

    public void OnSettingClicked() => m_onSettingClicked?.Invoke();

    public void OnCloseClicked() => m_onCloseClicked?.Invoke();

    public void onVipLevelClicked() => m_onVipLevelClicked?.Invoke();

    public void OnExitClicked() => m_onExitClicked?.Invoke();

    public void ClearDelegate() => m_onRenameClicked = m_onSettingClicked = m_onCloseClicked = m_onVipLevelClicked = m_contact = null;

    public void RefreshPortraitWindow()
    {
        var (account, vip, platform) = (CAccMgr.Instance, VipSys.Instance.GetVipLv(), Version.Instance.GetCurrentSdkPlatform());
        SetFillSprite(m_progress, account.GetExpSliderValue());
        SetLabel(GetTrans("exp_num"), account.GetExpText());
        SetLabel(m_levelNum, $"{account.Level}");
        // Below VIP 1 the node is hidden, though its number is still written.
        SetActive(m_vipNum, vip >= 1);
        SetLabel(m_vipNum, $"{vip}");
        SetLabel(m_name, TextMarkup.Defuse(account.Name));
        SetSprite(m_headIco, GetHeadByAvatar(-1, false));
        SetFightLable(m_zdlNum, CombatSys.Instance.GetNetCombatValue());
        SetLabel(m_id, $"{account.RID}");
        SetLabel(m_server, CNetSys.Instance.getCurZoneNode()?.name ?? "");
        // A guild called Oak with id 7 shows as "Oak (ID: 7)"; without a guild a fixed text stands
        // there.
        SetLabel(m_guildNameID, GuildSys.Instance.getGuildInfo() is { } guild ? $"{TextMarkup.Defuse(guild.name)} (ID: {guild.id})"
            : TextData.GetText(NoGuildText));
        SetActive("btn_activecode", false);
        // The service button is hidden on three platforms and keeps its place on the others, two
        // of which give it another label below.
        SetActive("btn_service", platform is not (200001 or 200002 or 200003));
        if (platform is 300001 or 300002)
        {
            Write(GetTrans("btn_service"), "label", TextData.GetText(ServiceText));
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
    }

    private void SetUIElement()
    {
        // Hero looks directly under player_info, while Fact goes one step deeper, to the "value"
        // node within a row of information.
        Node? Hero(string name) => GetTrans("player_info", name);
        Node? Fact(string name) => GetTrans(GetTrans("information", name), "value");

        (m_progress, m_levelNum, m_vipNum) = (Hero("progressbar"), Hero("lv_label"), Hero("topBarVipRoot"));
        (m_name, m_headIco, m_zdlNum) = (Hero("playerNameLabel"), Hero("ico_head"), Hero("label_zdl"));
        (m_id, m_server, m_guildNameID) = (Fact("ID"), Fact("FU"), Fact("Guild"));
        // Hidden once at creation; the refresh doesn't touch these three.
        Array.ForEach(["btn_rename", "btn_VIP", "btn_yirong"], name => SetActive(name, false));
    }
}
