namespace Client;

/// <summary>The settings: picture, sound and push messages, and the ways to a gift code, a new name and out of the game.
/// <see cref="PortraitSys"/> opens it.</summary>
public sealed partial class HandlePortraitSettingWindow : ItemWindow
{
    private const string PushRow = "push_", LiveOpsKey = "LiveOpsPushOff";
    private const int OpenedPoint = 3100001, ClosedPoint = 3100002, MusicPoint = 3101106, SoundsPoint = 3101107, LowPoint = 3101104;
    private const int InFightText = 536, FirstLevelText = 2300001, ChangeText = 2300005, OnlyInTownText = 2300010, TooFineText = 2300011;

    private static readonly string[] s_qualityButtons = ["img_lowBtn", "img_mediumBtn", "img_highBtn", "img_perfectBtn"];
    private static readonly string[] s_peopleButtons = ["gears", "gears2", "gears3", "gears4"];

    /// <summary>Each gets the new state of its switch.</summary>
    public Action<bool>? m_music, m_voice, m_shock, m_shadow;
    public Action? m_onExitClicked;
    public Action<int>? m_onItemClicked;

    private readonly Vector2 m_pushScrollViewScale = new(398, 0);
    private Node? m_musicNode, m_voiceNode, m_shockNode, m_name, m_headIco, m_id, m_server, m_levelNum, m_bindTelTrans;
    private Node?[] transArray = [], m_screenNumChooseBtns = [];
    private TarvoScollView? m_pushScrollView;
    private int m_resoulutionType;

    private static QualitySys Quality => QualitySys.Instance;

    public override void InitWindow(bool open, int state)
    {
        m_ignoreParentClick = true;
        base.InitWindow(open, state);
        if (!open)
        {
            return;
        }
        GameAnalyzeSys.Instance.AddDataPacket(OpenedPoint);
        m_resoulutionType = Quality.GetQualityLevelByType(QualityType.UIQuality);
        SetActive(TryGetTrans("UID"), false);
        ShowRole();
        ShowPeopleLevel();
        ShowQuality();
        var audio = AudioSys.Instance;
        ShowSwitch(m_musicNode, !audio.IsMusicMute);
        ShowSwitch(m_voiceNode, !audio.IsEffectMute);
        ShowSwitch(m_shockNode, !audio.IsShockMute && !Edition.CheckIsKoreaChannel());
        ShowSwitch(GetTrans("pushBtn"), Settings.GetInt(LiveOpsKey) == 0);
        ShowServices();
    }

    public override void Click(Node obj)
    {
        (int Point, Action? Do) click = obj.Name switch
        {
            "closebtn" or "btn_out" => (ClosedPoint, Close),
            "musicBtn" => (MusicPoint, () => Toggle(obj, m_music)),
            "voiceBtn" => (SoundsPoint, () => Toggle(obj, m_voice)),
            "shockBtn" => (0, () => Toggle(obj, m_shock)),
            "pushBtn" => (0, () => Toggle(obj, SetLiveOpsPush)),
            "push_switch" => (0, () => OnItemClicked(obj)),
            var name when Array.IndexOf(s_qualityButtons, name) is >= 0 and var level => (LowPoint - level, () => AskToChangeQuality(level)),
            var name when Array.IndexOf(s_peopleButtons, name) is >= 0 and var level => (0, () => ChoosePeopleLevel(level)),
            var name => ServiceOf(name),
        };
        if (click.Point != 0)
        {
            GameAnalyzeSys.Instance.AddDataPacket(click.Point);
        }
        click.Do?.Invoke();
    }

    /// <summary>Two topics a row.</summary>
    public void RefreshPortraitSettingWindow(List<PushItemData> pushList) => m_pushScrollView?.GetScrollView([new(0, (pushList.Count + 1) / 2, (row, index) =>
    {
        row.Name = PushRow + index;
        row.SetLayer(Node.Layer, true);
        for (var side = 0; side < 2; side++)
        {
            var (item, topic) = (GetTrans(row, $"item{side + 1}"), pushList.ElementAtOrDefault((2 * index) + side));
            SetActive(item, topic != null);
            Write(item, "name", topic?.m_name ?? "");
            Show(item, "icoOn", topic is { m_isOn: true });
            Show(item, "icoOff", topic is { m_isOn: false });
        }
    })], true);

    /// <summary>The switch of a topic was clicked.</summary>
    public void OnItemClicked(Node node)
    {
        if (NumberAfter("item", node.Parent) is > 0 and var side && NumberAfter(PushRow, node.Parent!.Parent) is >= 0 and var row)
        {
            m_onItemClicked?.Invoke(side + (2 * row) - 1);
        }
    }

    public void ClearDelegate()
    {
        m_music = m_voice = m_shock = m_shadow = null;
        (m_onExitClicked, m_onItemClicked) = (null, null);
    }

    public override void OnWillDestroy()
    {
        ClearDelegate();
        base.OnWillDestroy();
    }

    /// <summary>The name may have been changed in another window.</summary>
    public override void OnFucus() => ShowRole();

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_musicNode = GetTrans("musicBtn");
        m_voiceNode = GetTrans("voiceBtn");
        m_shockNode = GetTrans("shockBtn");
        m_bindTelTrans = GetTrans("btn_bindTel");
        (m_levelNum, m_name, m_headIco) = (GetTrans("player_info", "lv_label"), GetTrans("player_info", "playerNameLabel"),
            GetTrans("player_info", "ico_head"));
        (m_id, m_server) = (GetTrans(GetTrans("information", "ID"), "value"), GetTrans(GetTrans("information", "FU"), "value"));
        transArray = Array.ConvertAll(s_qualityButtons, GetTrans);
        m_screenNumChooseBtns = Array.ConvertAll(s_peopleButtons, name => GetTrans("peopleShowNum_root", name));
        if (ResourceMgr.InitAsset(RessType.RT_UIItem, "portraitPushItem") is Node row)
        {
            m_pushScrollView = new(GetTrans("setting_scroll_view_root"), [new(row, m_pushScrollViewScale, 1)], ScrollViewDirection.SVD_Vertical,
                isSelfAdapt: true);
            m_pushScrollView.m_noClickWhileDrag = false;
        }
        Show(GetTrans("player_info"), "btn_rename", true);
        ShowGiftButton();
        EventSys.Instance.AddHandler(Event.UpdatePlayerInSceneLabel, OnLabelChange);
    }

    private static void SetLiveOpsPush(bool isOn)
    {
        Settings.Set(LiveOpsKey, isOn ? 0 : 1);
        IGAWMgr.LiveOpsPushEnable(isOn);
    }

    private static void CloseCoverLayer() => ShutWindow(TarvoWindowEnum.cover_ui_window);

    private void OnLabelChange()
    {
        if (m_open)
        {
            ShowRole();
        }
    }

    private void ShowRole()
    {
        var account = CAccMgr.Instance;
        SetLabel(m_levelNum, $"{account.Level}");
        SetLabel(m_name, TextMarkup.Defuse(account.Name));
        SetSprite(m_headIco, GetHeadByAvatar(-1, false));
        SetLabel(m_id, $"{account.RID}");
        if (CNetSys.Instance.getCurZoneNode() is { } zone)
        {
            SetLabel(m_server, zone.name);
            SetActive(m_bindTelTrans, VipSys.Instance.IsBoundTel && !Edition.CheckIsPrePublish());
        }
    }

    private void ShowSwitch(Node? node, bool isOn)
    {
        Show(node, "on", isOn);
        Show(node, "off", !isOn);
    }

    private void Toggle(Node node, Action<bool>? handler)
    {
        var isOn = GetTrans(node, "on") is { OwnActive: false };
        ShowSwitch(node, isOn);
        handler?.Invoke(isOn);
    }

    private void ShowPeopleLevel()
    {
        foreach (var (level, button) in m_screenNumChooseBtns.Index())
        {
            Show(button, "ico", level == Quality.CurPeopleShowNumLevel);
        }
    }

    private void ChoosePeopleLevel(int level)
    {
        if (level != Quality.CurPeopleShowNumLevel)
        {
            Quality.CurPeopleShowNumLevel = level;
            ShowPeopleLevel();
            SavePeopleLevel();
        }
    }

    private static void SavePeopleLevel()
    {
        Quality.SavePeopleShowNumToDataBase();
        EventSys.Instance.AddEvent(Event.SetScreenPeopleNum);
    }

    private void Close()
    {
        SavePeopleLevel();
        InitWindow(false, 0);
    }

    private void ShowQuality()
    {
        foreach (var (level, button) in transArray.Index())
        {
            var isChosen = level == m_resoulutionType;
            ShowSwitch(button, isChosen);
            SetLabelShadow(GetTrans(button, "name"), isChosen ? HexToColor("86360e") : Color.Black);
            SetLabelColor(GetTrans(button, "name"), isChosen ? Color.White : HexToColor("f8f4cc"));
        }
    }

    private void AskToChangeQuality(int level)
    {
        var present = Quality.GetQualityLevelByType(QualityType.SceneQuality);
        if (PVPSys.Instance.m_IsInFight)
        {
            ShowTips(InFightText);
            return;
        }
        if (MountSys.Instance.InShareMount(true) || MountSys.Instance.IsChengkeState(true) || MarriageSys.Instance.CheckInParade(true) || level == present)
        {
            return;
        }
        if (MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_MainCity)
        {
            ShowTips(OnlyInTownText);
            return;
        }
        var question = TextData.GetText(ChangeText, TextData.GetText(FirstLevelText + present), TextData.GetText(FirstLevelText + level));
        HandleErrorWindow.m_contentLeftAlign = true;
        HandleErrorWindow.Ask(level > (int)Quality.RecommendQualityForCurrentDevice() ? $"{question} {TextData.GetText(TooFineText)}" : question,
            () => ChangeQuality(level));
    }

    /// <summary>The scene is built anew behind a cover.</summary>
    private void ChangeQuality(int level)
    {
        Close();
        OpenWindow(TarvoWindowEnum.cover_ui_window);
        TimerSys.Instance.AddTimerEventByLeftTime(CloseCoverLayer, 1.5f);
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                Quality.SetAllLevels((QualityLevel)level, true);
                EventSys.Instance.AddEventNow(Event.ManualChangeQuality);
            },
            0.1f);
    }
}
