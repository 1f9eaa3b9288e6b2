namespace Client;

/// <summary>A hero in ten tabs. All comes from the server's answer, also when it is the player's own.
/// It is opened with an <see cref="OtherRoleInfo"/>.</summary>
public sealed partial class RoleInformatiomWindow : WindowRoot
{
    public const string color_green = "[4be432]", color_red = "[f82b2b]", color_gray = "[707070]";

    /// <summary>The names of attack, health, defence and so on are the texts from this one.</summary>
    private const int FirstCaption = 2660000, StrengthCaption = 2660017, ToughnessCaption = 2660018;

    private static readonly Dictionary<RankEnum, RoleInformationType> rankTab2RoleInfoTab = new()
    {
        [RankEnum.TYPE_PET_FIGHT] = RoleInformationType.Pet,
        [RankEnum.TYPE_EQUIPMENT_FIGHT] = RoleInformationType.Equip,
        [RankEnum.TYPE_CARD_FIGHT] = RoleInformationType.Phalanx,
        [RankEnum.TYPE_FUWEN_FIGHT] = RoleInformationType.Gem,
    };

    private OtherRoleInfo? m_roleInfo;
    private DetailInfo m_roleDetailinfo = new();
    private Opponent m_roleBasicInfo = new();
    private ScenePlayerData m_scenePlayerData = new();
    private AttributeSet m_attribute = new();
    private Node m_tabParent = null!, m_centerParent = null!, m_rightParent = null!, m_playerRoot = null!;
    private TarvoButtonGroup m_tabGroup = null!;
    private bool m_isWeaponElementOpen, hasInitUI;

    /// <summary>The number of a tab names its button and its panels: "tab4", "mode4".</summary>
    public enum RoleInformationType
    {
        Equip = 1,
        Decoration,
        Gem,
        Mount,
        Phalanx,
        Pet,
        ShenQi,
        EpicEquip,
        Element,
        LegendWeapon,
    }

    private SCArenaOpponetModelInfoRsp Answer => m_roleInfo!.NetData ??= new();

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        InitCamera(open, hasScrollView: true, fullCoverage: false, sysWindow: false, -1);
        base.InitWindow(open, state, animated, parameters);
        if ((m_roleInfo = parameters as OtherRoleInfo) is not { } hero)
        {
            return;
        }
        if (!hasInitUI)
        {
            InitUI();
        }
        (m_roleDetailinfo, m_roleBasicInfo) = (hero.DetailInfo ?? new(), hero.BasicInfo ?? new());
        m_scenePlayerData = hero.ArenaUserInfo is { } user ? new(user) : new();
        m_attribute = new(hero.ArenaUserInfo?.property ?? new(), m_roleBasicInfo.level);
        InitBasicInfo();
        InitEquipInfo();
        InitDecorationInfo();
        InitFuWenInfo();
        InitMountInfo();
        InitPhalanxInfo();
        InitPetData();
        InitShenQiData();
        InitEpicEquipInfo();
        InitLegendWeaponData();
        ChooseTab((int)defaultChooseTab(state));
        ResetTab();
        InitMarriage();
        initFunctionSwitch();
    }

    public override void Click(Node obj)
    {
        if (m_roleInfo != null)
        {
            RouteByName(obj.Name);
        }
        if (m_roleInfo != null)
        {
            RouteByNumber(obj);
        }
    }

    /// <summary>Shows the tab of this number.</summary>
    public void UpdateWindowInfo(int tab)
    {
        SetChildState(m_centerParent, $"mode{tab}");
        SetChildState(m_rightParent, $"mode{tab}");
        ShowPower(m_roleBasicInfo.fight);
        SetActive("power_in_all", (RoleInformationType)tab is RoleInformationType.Equip or RoleInformationType.Element or RoleInformationType.LegendWeapon);
        ShowNothing(0);
        SetActive(m_WeaponElementsTrans, false);
        SetActive("epic_tip", false);
        Action? update = (RoleInformationType)tab switch
        {
            RoleInformationType.Equip => UpdateEquipInfo,
            RoleInformationType.Decoration => UpdateDecorationInfo,
            RoleInformationType.Gem => UpdateFuWenInfo,
            RoleInformationType.Mount => UpdateMountInfo,
            RoleInformationType.Phalanx => UpdatePhalanxInfo,
            RoleInformationType.Pet => UpdatePetInfo,
            RoleInformationType.ShenQi => UpdateShenQiInfo,
            RoleInformationType.EpicEquip => UpdateEpicEquipInfo,
            RoleInformationType.Element => UpdateElementInfo,
            RoleInformationType.LegendWeapon => () => OnLegendWeaponBtnClicked(1),
            _ => null,
        };
        if (update != null)
        {
            update();
            SetPlayerModelState(tab);
        }
    }

    /// <summary>The viewed hero's power in a block, or in a part of it.</summary>
    public int GetFightScore(int rankID, int subID) =>
        Answer.constrastinfo.FindLast(line => line.rankviewID == rankID && line.subID == subID)?.opponentfight ?? 0;

    private static RoleInformationType defaultChooseTab(int state) => rankTab2RoleInfoTab.GetValueOrDefault((RankEnum)state, RoleInformationType.Equip);

    /// <summary>Shows one child of a panel, and hides the others.</summary>
    private static void SetChildState(Node panel, string child)
    {
        foreach (var each in panel.Children)
        {
            each.OwnActive = each.Name == child;
        }
    }

    /// <summary>Texts of attributes are a name, a value and an icon, split by a sign.</summary>
    private static string CaptionOf(int text) => TextData.GetText(text).Split(ConstantsData.GetSplitStrConstant())[0];

    /// <summary>Writes lines of a caption and a value, called "label1" and "num_1" and so on.</summary>
    private static void WriteLines(Node? sheet, IReadOnlyList<(string Caption, object Value)> lines, string prefix = "label", int first = 1) =>
        LineSheet.Fill(sheet, prefix, first, lines.Count, (line, index) =>
        {
            SetLabel(line, lines[index].Caption);
            line.Children[0].Name = $"num_{first + index}";
            SetLabel(line.Children[0], FormattableString.Invariant($"{lines[index].Value}"));
        });

    private Node Center(RoleInformationType tab) => m_centerParent.Find($"mode{(int)tab}")!;

    private Node Right(RoleInformationType tab) => m_rightParent.Find($"mode{(int)tab}")!;

    /// <summary>Null hides the line.</summary>
    private void ShowPower(long? power)
    {
        SetActive(GetTrans("common_root", "zdl_root"), power != null);
        SetLabel(GetTrans("common_root", "zdl_value"), $"{power}");
    }

    /// <summary>Says that the hero has nothing for a tab; 0 takes that away.</summary>
    private void ShowNothing(int text)
    {
        SetActive("empty", text != 0);
        SetLabel(GetTrans("empty", "label"), text == 0 ? "" : TextData.GetText(text, m_roleBasicInfo.name));
    }

    private void ShowChosen(Node? tab, bool isChosen, string plain = "unSelect")
    {
        SetActive(GetTrans(tab, "select"), isChosen);
        SetActive(GetTrans(tab, plain), !isChosen);
    }

    private void InitUI()
    {
        (hasInitUI, m_isWeaponElementOpen) = (true, ConstantsData.GetValue(EnumConstants.EC_WeaponElements) == 1);
        m_tabParent = GetTrans("tabs")!;
        m_centerParent = GetTrans("center")!;
        m_rightParent = GetTrans("right")!;
        m_playerRoot = GetTrans("playerroot")!;
        m_tabGroup = new(m_tabParent, includeInactive: true);
        InitEquipUI();
        InitFuWenUI();
        InitMountUI();
        InitPhalanxUI();
        InitShenQiUI();
        m_transModelPet = Right(RoleInformationType.Pet);
    }

    private void InitBasicInfo()
    {
        SetLabel(GetTrans("common_root", "name"), m_roleBasicInfo.name);
        SetLabel(GetTrans("common_root", "lv"), $"Lv.{m_roleBasicInfo.level}");
        SetLabel(GetTrans("btn_addFriend"), HandleWatchPeopleWindow.FriendCaption(m_roleBasicInfo.rid));
    }

    internal void ChooseTab(int tab)
    {
        m_tabGroup.ClickButton(m_tabParent.Find($"tab{tab}"));
        UpdateWindowInfo(tab);
    }

    private void SetPlayerModelState(int tab)
    {
        m_playerRoot.OwnActive = (RoleInformationType)tab is RoleInformationType.Equip or RoleInformationType.Decoration or RoleInformationType.EpicEquip;
        if (m_playerRoot.OwnActive)
        {
            RefreshPlayerModel();
        }
    }

    private void RefreshPlayerModel()
    {
        // With an unknown weapon or costume nobody is made, and the last hero must not stand in.
        m_playerRoot.OwnActive = GetResItem(m_scenePlayerData.m_weapon) != null && PackSys.Instance.GetAvatar(m_scenePlayerData.m_avatar) != null;
        InitPlayerAndWingModel(
            m_scenePlayerData, GetTrans("PlayerControl"), RessStorgeType.RST_Never, EquipSys.Instance.GetSuitBuff(m_scenePlayerData.m_minstar, 0), true, 0, 1,
            RankSys.Instance.getHaloEffect(m_roleDetailinfo.fuwenInfo));
    }

    /// <summary>Takes the tabs away for which the hero has nothing, and closes the gaps.</summary>
    private void ResetTab()
    {
        const int Top = 218, Step = 46;
        SetActive(m_tabParent.Find("tab4"), m_mountDatas.Count > 0);
        SetActive(m_tabParent.Find("tab6"), m_petList.Count > 0);
        foreach (var (place, tab) in m_tabParent.Children.Where(tab => tab.OwnActive).Index())
        {
            tab.LocalPosition = tab.LocalPosition with { Y = Top - (Step * place) };
        }
    }

    private void initFunctionSwitch() => SetActive(GetTrans("left", "tab9"), ConstantsData.GetIntValue(EnumConstants.EC_WeaponElements) == 1);

    private void InitMarriage() => SetActive("ico_marry", m_scenePlayerData is { m_partnerID: not -1, m_partnerName.Length: > 0 });

    private void RouteByName(string name)
    {
        Action? action = name switch
        {
            "btn_addFriend" => AddFriendClicked,
            "btn_zhanli" => OnClickBtnCompareFightscore,
            "ico_marry" => OnClickMarriage,
            "taozhuang" => ShowTaoZhuangTip,
            "taozhuang_label" => CloseTaoZhuangTip,
            "shipin_label" => CloseWeaponInfoTip,
            "shuxing" => OnBtnResonanceTipsClicked,
            "tipBG" or "contentBg_small" => () => SetActive(GetTrans("animation_ui_root", "epic_tip"), false),
            "petTabGift" => () => SwitchPetInfoTab((int)PetTabType.Gift),
            "petTabAttr" => () => SwitchPetInfoTab((int)PetTabType.Attribute),
            "subTab_1" => () => SwitchShenqiTab(ShenQiType.YuXi),
            "subTab_2" => () => SwitchShenqiTab(ShenQiType.ShenQi),
            "subTab_3" => () => SwitchShenqiTab(ShenQiType.FaQi),
            "wuxing" => () => OpenWindow(TarvoWindowEnum.shuxingxiangke_ui_window),
            "btn_taozhuang" => OnElementSuitClick,
            "bg_taozhuangExit" => OnElementSuitClosed,
            _ => null,
        };
        action?.Invoke();
    }

    private void RouteByNumber(Node obj)
    {
        if (NumberAfter("pet_", obj) is >= 0 and var pet)
        {
            OnSelectPet(pet);
        }
        (string Prefix, Node? Node, Action<int> Action)[] routes =
        [
            ("tab", obj, ChooseTab), ("equip", obj, OnEquipClicked), ("weapon", obj, OnWeaponClicked), ("topItem", obj, OnFuWenTabClick),
            ("rune", obj.Parent, OnRuneClicked), ("mount", obj, OnMountChangeBtnClicked),
            ("subTab_", obj.Parent?.Parent?.Name == "mode10" ? obj : null, OnLegendWeaponBtnClicked),
        ];
        if (Array.Find(routes, route => NumberAfter(route.Prefix, route.Node) >= 0) is ({ } prefix, var node, var action))
        {
            action(NumberAfter(prefix, node));
        }
        else
        {
            ShowWeaponTip(obj is { Name: "legendWeaponTip", Parent.Name: "mode10" });
        }
    }

    private void AddFriendClicked()
    {
        HandleWatchPeopleWindow.ToggleFriend(m_roleBasicInfo.rid);
        CloseSelf();
    }

    private void OnClickBtnCompareFightscore() => m_roleInfo!.Compare();

    private void OnClickMarriage() => MarriageSys.Instance.GetMarriageFromSvr(m_roleBasicInfo.rid, marriage =>
    {
        if (marriage != null)
        {
            CloseSelf();
            UITempDataPool.InsetData(EnumUITempData.ETD_Marriage_Paper, marriage);
            OpenWindow(TarvoWindowEnum.marriage_book_ui_window);
        }
    });
}
