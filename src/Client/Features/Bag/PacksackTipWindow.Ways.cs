namespace Client;

/// <summary>The panel beside the tip: the ways to more of the item, or the things that can be composed of it.</summary>
public sealed partial class PacksackTipWindow
{
    private const int QuickBuyWay = 1010, ActivityWay = 1029, ChargeWay = 1030, ComposeWay = 1057, GiftWay = -1, GiftText = 4014110;
    private const int DailyGroup = 0, ShopGroup = 1, SlotsInGroup = 6, ComposeSlots = 8;

    private static readonly Vector4 m_Vec4TipApproachAnchorRe = Vector4.One, m_Vec4TipApproachAnchorAb = new(14, 358, -460, 0);

    private static readonly Dictionary<DS_key, DS_Height> DSHeightDic = new()
    {
        [new(0, 0)] = new(0, 0, 0),
        [new(0, 1)] = new(0, 242, 180),
        [new(0, 2)] = new(0, 242, 270),
        [new(1, 0)] = new(28, 0, 180),
        [new(1, 1)] = new(28, 106, 314),
        [new(1, 2)] = new(28, 106, 404),
        [new(2, 0)] = new(28, 0, 270),
        [new(2, 1)] = new(28, 14, 404),
        [new(2, 2)] = new(28, 14, 500),
    };

    private readonly Dictionary<int, Currencyguide> m_currencyGuide_dic = [];
    private List<Currencyguide> mCurrencyguides = [];
    private List<int> destItemList = [];
    private Node? m_TipApproach;
    private ApproachEnum currApproach = ApproachEnum.None;

    private enum ApproachEnum
    {
        None = 1,
        Get,
        Compose,
    }

    private static LuaSystemRoot? Activities => LuaRootSys.Instance.GetLuaSystem("ActivityManager");

    private static bool IsOn(Currencyguide way) => Activities?.GetLuaBoolData("GetShowGateByAid", way.param_1) == true;

    /// <summary>The nearest way is a gift that lies in the bag unopened.</summary>
    private static List<Currencyguide> WaysTo(int item)
    {
        var ways = GetCurrencyGuideTableInfo(item, false);
        if (Bag.FindGift(id => id == item) is { } gift)
        {
            ways.Insert(0, new() { openLevelID = GiftWay, lackitemid = gift.ID, text = TextData.GetText(GiftText), itemicon = gift.icon, ifRecommend = 1 });
        }
        return ways;
    }

    /// <summary>What the item is a material of.</summary>
    private static List<int> GetCanComposeItemIdList(int costId) =>
        [.. TableLoader.Instance.All<Compose>().SelectMany(recipe => recipe.cost.Where(cost => cost.id == costId).Select(_ => recipe.ID))];

    private bool CheckCurrencyguideNum() => mCurrencyguides.Count > 0
        && MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine
            or enPworldMapType.enPworldMapType_GuildLord;

    /// <summary>Hangs the panel outside the tip's top right corner.</summary>
    private void HangPanel(int further) =>
        SetAnctor(m_TipApproach, m_Vec4TipApproachAnchorRe, m_Vec4TipApproachAnchorAb + new Vector4(further, further, 0, 0), GetTrans(m_TipRight, "bg"));

    private void InitGetUI()
    {
        const int PastRecipe = 390;
        if (CheckCurrencyguideNum())
        {
            ShowPanel(ApproachEnum.Get, canGoBack: false);
            HangPanel(m_State == BesideRecipe ? PastRecipe : 0);
        }
    }

    private bool HandlePanelClick(Node obj, WeaponBagItem entry)
    {
        switch (obj.Name)
        {
            case "buttonTipGet":
                ShowPanel(ApproachEnum.Get, canGoBack: true);
                return true;
            case "btn_back" or "compose_btn_close":
                SetActive(obj.Name == "btn_back" ? m_TipApproach : TryGetTrans("compose_ui_mask"), false);
                ShowBar(m_State is not (ViewWithWays or Material));
                return true;
            case "buttonTipCompose":
                OnComposeBtnClick();
                return true;
            case var _ when m_currencyGuide_dic.TryGetValue(NumberAfter("ApproachGuide", obj), out var way):
                HandleApproachGuilde(way, entry);
                return true;
            case var _ when NumberAfter("Item", obj) is > 0 and var option && option <= destItemList.Count:
                GoTo(TarvoWindowEnum.hecheng_ui_window, 1, destItemList[option - 1]);
                return true;
            default:
                return false;
        }
    }

    private void ShowBar(bool show)
    {
        SetActive("Buttons", show);
        SetActive(m_TabBg, show && _buttons > 0);
    }

    private void ShowPanel(ApproachEnum approach, bool canGoBack)
    {
        currApproach = approach;
        var isWays = currApproach == ApproachEnum.Get;
        ShowBar(false);
        SetActive(m_TipApproach, !(isWays && Version.Instance.CheckIsPrePublish()));
        Show(m_TipApproach, "btn_back", canGoBack);
        Show(m_TipApproach, "AccessRouteGet", isWays);
        Show(m_TipApproach, "composeChoice", !isWays);
        var height = isWays ? IniGetBtnInfo() : ShowComposeOption();
        var (back, bg) = (GetTrans(m_TipApproach, "btn_back")!, GetTrans(m_TipApproach, "bg")!);
        back.LocalPosition = back.LocalPosition with { X = isWays ? 106 : 126 };
        bg.LocalPosition = bg.LocalPosition with { X = isWays ? -24 : -9 };
        bg.Get<Widget>()!.Size = new(isWays ? 340 : 370, height);
    }

    /// <summary>Fills the two groups, three ways to a row, and tells the height that they need.</summary>
    private int IniGetBtnInfo()
    {
        m_currencyGuide_dic.Clear();
        var heights = DSHeightDic[new(FillGroup("dailyGet", DailyGroup), FillGroup("shopGet", ShopGroup))];
        var shops = GetTrans(m_TipApproach, "shopGet")!;
        shops.LocalPosition = shops.LocalPosition with { Y = heights.shopGet_height };
        return heights.bg_height;

        int FillGroup(string name, int group)
        {
            var ways = mCurrencyguides.Where(way => way.showType == group).Take(SlotsInGroup).ToList();
            Show(m_TipApproach, name, ways.Count > 0);
            for (var i = 0; i < SlotsInGroup; i++)
            {
                var number = (group * SlotsInGroup) + i + 1;
                var slot = GetTrans(m_TipApproach, "ApproachGuide" + number);
                SetActive(slot, i < ways.Count);
                if (i < ways.Count)
                {
                    InitGetWay(slot, m_currencyGuide_dic[number] = ways[i]);
                }
            }
            return (ways.Count + 2) / 3;
        }
    }

    private void InitGetWay(Node? slot, Currencyguide way)
    {
        var isDone = WrapSys.DailySys_GetDataByID(way.jumpOtherWin).m_state == DailyStateType.DST_Finished;
        var isOpen = way.openLevelID switch
        {
            ChargeWay => AccumulativeChargeSys.Instance.IsShowActivityEntrance() && !Version.Instance.CheckIsPrePublish(),
            ActivityWay => IsOn(way),
            GiftWay => true,
            _ => HasLevelFor(way.openLevelID),
        };
        SetSprite(GetTrans(slot, "ico"), way.itemicon);
        Write(slot, "label", way.text);
        Show(slot, "tab", way.ifRecommend == 1);
        Show(slot, "complete", isDone);
        SetGray(GetTrans(slot, "ico"), isDone || !isOpen, false);
        SetGray(GetTrans(slot, "label"), isDone || !isOpen, false);
        slot?.Get<Collider>()?.Enabled = !isDone && (isOpen || way.openLevelID == ActivityWay);
    }

    private void HandleApproachGuilde(Currencyguide way, WeaponBagItem entry)
    {
        mCurrencyguides.Clear();
        Close();
        switch (way.openLevelID)
        {
            case QuickBuyWay:
                entry.m_num = Math.Max(entry.m_num, 1);
                OpenWindow(TarvoWindowEnum.quicktobuy_ui_window, 0, new[] { entry.m_item?.ID ?? mItemID, entry.m_num });
                break;
            case ActivityWay when IsOn(way):
                Activities?.CallLuaFunc("OpenByActivityId", way.param_1, way.param_2);
                break;
            case ActivityWay:
            case ChargeWay when IsOn(way):
                break;
            case GiftWay when Bag.GetResItem(way.lackitemid) is { } gift:
                Bag.OpenGift(gift);
                break;
            case ComposeWay:
                OpenWindow(TarvoWindowEnum.hecheng_ui_window, 1, mItemID);
                break;
            default:
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(way.openLevelID, way.jumpOtherWin, 0);
                break;
        }
    }

    private void OnComposeBtnClick()
    {
        destItemList = GetCanComposeItemIdList(mItemID);
        if (m_State == MountGear)
        {
            OpenWindow(TarvoWindowEnum.hecheng_ui_window, HechengTipWindow.ForMount, mItemID);
        }
        else if (destItemList.Count > 1)
        {
            ShowPanel(ApproachEnum.Compose, canGoBack: true);
        }
        else
        {
            GoTo(TarvoWindowEnum.hecheng_ui_window, 1, destItemList is [var only] ? only : mItemID);
        }
    }

    private int ShowComposeOption()
    {
        for (var i = 0; i < ComposeSlots; i++)
        {
            var slot = GetTrans("composeChoice", $"Item{i + 1}");
            var target = i < destItemList.Count ? Bag.GetResItem(destItemList[i]) : null;
            SetActive(slot, target != null);
            if (target != null)
            {
                ShowItem(slot, "ico", "qua", target);
                Write(slot, "name", target.name);
            }
        }
        return (Math.Min(destItemList.Count, ComposeSlots) / 3 * 128) + 208;
    }

    private readonly record struct DS_key(int dailyGet_row, int shopGet_row);

    private readonly record struct DS_Height(int dailyGet_height, int shopGet_height, int bg_height);
}
