namespace Client;

/// <summary>A window that a script runs. The framework treats it like any other; the script opens and closes it by <see cref="BaseIniwWindow"/>.</summary>
[ScriptVisible]
public sealed class LuaWindowRoot : WindowRoot
{
    private const string AdultsOnlyTip = "[ffe1ad]Game dành cho người trên 18 tuổi[-]";

    private static readonly Dictionary<string, DataEyeEvent_click> s_countedButtons = new()
    {
        ["menuBtn_weapon"] = DataEyeEvent_click.DataEye_Weapon,
        ["menuBtn_skill"] = DataEyeEvent_click.DataEye_Skill,
        ["menuBtn_card"] = DataEyeEvent_click.DataEye_Fujiang,
        ["btn_gem"] = DataEyeEvent_click.DataEye_baoshi,
        ["menuBtn_phalanx"] = DataEyeEvent_click.DataEye_zhenfa,
        ["btn_tag_match"] = DataEyeEvent_click.DataEye_chelunzhan,
    };

    private WindowBaseLua m_windowBaseLua = null!;

    /// <summary>A won dungeon is left, but not with the space bar: whoever still rolls would miss the victory.</summary>
    protected internal override string[] GoOnButtons => m_currentWindowEnum switch
    {
        TarvoWindowEnum.win_fuben_ui_window when !Input.WentDown(Key.Space) => ["btn_fuben_OK"],
        TarvoWindowEnum.choujiang_ui_window => ["btn_spin"],
        TarvoWindowEnum.shizhuang_show_ui_window or TarvoWindowEnum.touxian_upgrade_ui_window or TarvoWindowEnum.starshow_ui_window
            or TarvoWindowEnum.Upgrade_tip_ui_window => ["btn_close"],
        _ => [],
    };

    /// <summary>Binds the script by the path of its module. False when there is no sound one.</summary>
    public bool InitLua(string luaPath, bool isNeedCreate)
    {
        m_windowBaseLua = Node.GetOrAdd<WindowBaseLua>();
        m_windowName = luaPath[(luaPath.LastIndexOf('.') + 1)..];
        try
        {
            m_windowBaseLua.InitLuaFile(luaPath, m_windowName, this);
            return true;
        }
        catch (LuaException fault)
        {
            Log.Error(fault.Message);
            return false;
        }
    }

    /// <summary>Opens or closes, as the script wants it.</summary>
    public void BaseIniwWindow(bool open, int state) => base.InitWindow(open, state);

    public void TopBarCreateWindow() => base.CreateWindow();

    /// <summary>The framework's own share of a click. The script's handler may call it, so it doesn't call the handler.</summary>
    public void TopBarHandleWidgetClick(Node go) => TellClick(go);

    public string GetName() => Node.Name;

    /// <summary>After a change of scene the script's function runs in place of opening the window again.</summary>
    public void SetOpenWinFunction(string functionName) =>
        TarvoWindowMgr.Instance?.AddOpenWinFunction(m_currentWindowEnum, m_windowName, () => m_windowBaseLua.Send(functionName));

    public void ShowBothSide(bool left, bool right)
    {
        GetTrans("Left_label")?.SetActive(left);
        GetTrans("Right_label")?.SetActive(right);
    }

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        m_windowBaseLua.Send("InitParam", parameters);
        base.InitWindow(open, state, animated, parameters);
    }

    public override void InitWindow(bool open, int state) => m_windowBaseLua.Send("BaseInitWindow", "InitWindow", open, state, null);

    public override void OnWindowWillAppear()
    {
        m_windowBaseLua.Send("BaseOnWindowWillAppear", "OnWindowWillAppear");
        base.OnWindowWillAppear();
    }

    public override void OnFucus() => m_windowBaseLua.Send("OnFocus");

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_windowBaseLua.Send("SetScrollViewCanDrag", canDrag);
    }

    public override void Click(Node obj)
    {
        if (IsOwnHead(obj))
        {
            PortraitSys.Instance.ShowPortraitSettingWindow(true);
        }
        if (s_countedButtons.TryGetValue(obj.Name, out var counted))
        {
            DataEyeSys.Instance.onEventClick(counted);
        }
        if (obj.Name == "btn_18Tips")
        {
            ShowTips(AdultsOnlyTip);
        }
        if (CheckBtnCanClickForLua(obj, false))
        {
            m_windowBaseLua.SendWidgetClick(obj);
        }
    }

    public override void HandleWidgetPressed(PressRecord pressObj) => SendPress(nameof(HandleWidgetPressed), pressObj);

    public override void HandleWidgetRelease(PressRecord pressObj) => SendPress(nameof(HandleWidgetRelease), pressObj);

    protected override bool MayClick(Node obj) =>
        base.MayClick(obj) && (m_windowName != "main_ui_window" || NewPlayerGuideSys.Instance.CheckCanClickMainCityBuilding(""))
        && (!IsOwnHead(obj) || GameStateMgr.Instance.GetCurStateType() == EGameStateType.MainCityState);

    protected override void PreCreateWindow()
    {
        m_windowBaseLua.Send("BasePreCreateWindow", "PreCreateWindow");
        base.PreCreateWindow();
    }

    protected override void CreateWindow()
    {
        m_windowBaseLua.Send("BaseCreateWindow", "CreateWindow");
        m_windowBaseLua.Listen();
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_ShowBothSideGuild, HandleBothSides);
    }

    public override void HandleClickBtnClose()
    {
        if (!m_windowBaseLua.TryReplace(nameof(HandleClickBtnClose)))
        {
            base.HandleClickBtnClose();
        }
    }

    public override void HandleClickBtnBackGround()
    {
        if (!m_windowBaseLua.TryReplace(nameof(HandleClickBtnBackGround)))
        {
            base.HandleClickBtnBackGround();
        }
    }

    /// <summary>It opens the player's profile; in the record of red packets heads are other people's.</summary>
    private bool IsOwnHead(Node obj) => obj.Name == "ico_head" && m_currentWindowEnum != TarvoWindowEnum.hongbao_record_ui_window;

    private void SendPress(string hook, PressRecord pressObj)
    {
        if (CheckBtnCanClickForLua(pressObj.Node, false))
        {
            m_windowBaseLua.Send(hook, pressObj.Node);
        }
    }

    private void HandleBothSides(bool isLeft, bool right) => ShowBothSide(isLeft, !isLeft && right);
}
