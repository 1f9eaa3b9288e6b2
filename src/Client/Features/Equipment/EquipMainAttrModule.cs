namespace Client;

/// <summary>The hero's name, experience and attributes, in place of the bag. A line that is held explains itself.</summary>
public sealed partial class EquipMainAttrModule : ModuleRoot
{
    private const int MoreExperienceText = 61481, AtServerLevelText = 61483, RenameCard = 101101;

    private Node? m_vip, m_name;

    /// <summary>The card that explains infamy is open.</summary>
    private bool isShowedTips;

    private static CAccMgr Account => CAccMgr.Instance;

    public override void Click(Node gameObj)
    {
        switch (isShowedTips ? gameObj.Name is "black_bg" ? gameObj.Name : null : gameObj.Name)
        {
            case "tips" or "black_bg":
                isShowedTips = gameObj.Name == "tips";
                SetActive("tips_erenzhi", isShowedTips);
                break;
            case "base_attr_btn":
                InitSrollView();
                break;
            case "bangpai_btn":
                GuildSys.Instance.ShowJiaRuBangPai(InitSrollView);
                break;
            case "btn_rename":
                OpenRenameWindow(RenameCard);
                break;
            case "btn_viewServerInfo":
                ServerLevelBreakthroughSys.Instance.ReqServelLevelInfo(() => OpenWindow(TarvoWindowEnum.LevelLimit2_ui_window));
                break;
            case "atone":
                PVPSys.Instance.ShowEvilTips(PVPSys.ShowEvilTipsSource.clickBtn);
                break;
        }
    }

    public override void HandleWidgetPressed(PressRecord pressObj)
    {
        const int Widest = 440, Narrowest = 120, Above = 52;
        if (TipOf(pressObj.Node) is not { } tip || GetTrans("shuxing_tips") is not { } box)
        {
            return;
        }
        var edition = Version.Instance;
        var width = edition.CheckIsThailand() || edition.CheckIsVietnam() ? Widest
            : Math.Clamp(TarvoTools.GetSeparateSubstring(tip) * (edition.CheckIsArabic() ? 10 : 30), Narrowest, Widest);
        var row = box.Parent!.ToLocal(pressObj.Node.Origin);
        box.SetActive(true);
        box.LocalPosition = new Vector3(Math.Clamp(row.X, (width - Widest) / 2, (Widest - width) / 2), row.Y + Above, 0);
        GetTrans(box, "paper")?.Get<Widget>()?.Width = width;
        GetTrans(box, "label")?.Get<Widget>()?.Width = width - 30;
        SetLabel(GetTrans(box, "label"), tip);
        windowRoot!.RegisterUpdate(HideTipWhileDragging);
    }

    public override void HandleWidgetRelease(PressRecord pressObj)
    {
        windowRoot!.UnRegisterUpdate(HideTipWhileDragging);
        SetActive("shuxing_tips", false);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        (m_vip, m_name) = (GetTrans("name_root", "vip"), GetTrans("name_root", "name"));
        var shows = isOpen && state == WeaponMainUIWindow.AttributesState;
        SetActive("shuxing", shows);
        SetActive("tips_erenzhi", isShowedTips = false);
        EventSys.Instance.RemoveHander(this);
        ShowExperience();
        if (!shows)
        {
            return;
        }
        windowRoot!.SetActive("pack", false);
        InitSrollView();
        refreshNameInfo();
        UpdateCurExpAdditionState();
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_OnSvrValueChange, OnAttributes);
        events.AddHandler(Event.UpdatePlayerInSceneLabel, refreshNameInfo);
        events.AddHandler(Event.OnServerLevelInfoChange, UpdateCurExpAdditionState);
        events.AddHandler(Event.PVP_HeroEvilValueChange, ShowInfamy);
        ServerLevelBreakthroughSys.Instance.ReqServelLevelInfo(UpdateCurExpAdditionState);
    }

    private void OnAttributes()
    {
        FillList(fromTheTop: false);
        ShowExperience();
        refreshNameInfo();
    }

    private void HideTipWhileDragging()
    {
        if (m_ScrollView?.GetScrollView() is { IsDragging: true })
        {
            SetActive("shuxing_tips", false);
        }
    }

    private void ShowExperience()
    {
        SetLabel(GetTrans("shuxing", "num"), Account.GetExpText());
        SetSlider(GetTrans("shuxing", "slider"), Account.GetExpSliderFloat());
    }

    /// <summary>A rank stands where the name would, and the name moves behind it.</summary>
    private void refreshNameInfo()
    {
        var rank = CPlayerTitleSys.Instance.GetCurTouxian()?.m_resData;
        var (name, level) = (TextMarkup.Defuse(Account.Name), TextData.GetText(EnumText.ET_LevelWord) + Account.Level);
        Array.ForEach([GetTrans("name_root"), GetTrans("PlayerLevel")], node => SetActive(node, rank != null));
        Array.ForEach(["label3", "btn_rename"], part => SetActive(GetTrans("touxian", part), rank == null));
        SetVipTrans(GetTrans(m_vip, "VIPRoot"), VipSys.Instance.GetVipLv());
        SetLabel(GetTrans("touxian", "label"), rank == null ? name : GetQualityColor(rank.quality) + rank.name);
        SetLabel(m_name, name);
        SetLabel(rank == null ? GetTrans("touxian", "label3") : GetTrans("PlayerLevel"), level);
    }

    /// <summary>The line that tells of more experience for those below the server's level.</summary>
    private void UpdateCurExpAdditionState()
    {
        if (IsDestroyed)
        {
            return;
        }
        var server = ServerLevelBreakthroughSys.Instance;
        int ahead = Account.Level - server.m_serverLevel, percent = (TableLoader.Instance.Find<ResLevelCorrect>(ahead)?.zoneLevelExpCorrect ?? 0) / 10;
        var counts = server.IsReachServerLevelShowCondition() && -ServerLevelBreakthroughSys.GetConfigByLevel(server.m_serverLevel)?.diffLevel >= ahead;
        SetLabelActive(
            GetTrans("label_serverLevelInfo"),
            !counts ? null : percent >= 1 ? TextData.GetText(MoreExperienceText, $"{percent}") : ahead == 0 ? TextData.GetText(AtServerLevelText) : null);
        SetActive("btn_viewServerInfo", server.IsReachServerLevelShowCondition());
    }
}
