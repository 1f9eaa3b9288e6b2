using static Client.CMoneyNotEnoughSys;

namespace Client;

/// <summary>Where to get more of a currency; the state is its item.</summary>
public sealed class HandleMoneyNotEnoughWindow : WindowRoot
{
    private const string Card = "money_notenough_item";

    /// <summary>The text after each says what the currency is good for. Anything else goes by its own name and words.</summary>
    private static readonly Dictionary<LackItemIds, int> s_headTexts = new()
    {
        [LackItemIds.gold] = 400212,
        [LackItemIds.cema] = 2125,
        [LackItemIds.xuanshang] = 2127,
        [LackItemIds.diamond] = 400214,
        [LackItemIds.zhengba_coin] = 400756,
        [LackItemIds.wulue_coin] = 1600693,
        [LackItemIds.arena_coin] = 400754,
        [LackItemIds.artifact_coin] = 2132,
        [LackItemIds.zhaomu_coin] = 2610037,
        [LackItemIds.guild_coin] = 400622,
        [LackItemIds.sixtaobook] = 400218,
        [LackItemIds.weapon_coin] = 400775,
        [LackItemIds.yuHuan] = 400216,
        [LackItemIds.prestige_coin] = 2130,
    };

    private TarvoScollView _list = null!;
    private List<Currencyguide> _sources = [];
    private List<Node> _cards = [];

    protected override void Opened(int state)
    {
        const int FewestCards = 3, WayText = 1637, NumberTexts = 171045, UnknownText = 400220;
        var (name, use) = s_headTexts.TryGetValue((LackItemIds)state, out var head)
            ? (TextData.GetText(head), TextData.GetText(head + 1))
            : (GetResItem(state)?.name, GetResItem(state)?.describe);
        SetLabel(GetTrans("head"), name);
        SetLabel(GetTrans("content", "txt_num"), use);
        _sources = CMoneyNotEnoughSys.Instance.GetShowList(state);
        _cards = _list.GetScrollView(Math.Max(_sources.Count, FewestCards), true);
        foreach (var (i, card) in _cards.Index())
        {
            var source = _sources.ElementAtOrDefault(i);
            card.Name = $"{i}_{Card}";
            SetActive(GetTrans(card, "mark"), i == 0 && source != null);
            SetActive(GetTrans(card, "lock"), source == null);
            SetGray(card, source == null);
            SetSprite(GetTrans(card, "icon"), source?.icon ?? "ico_head_unkown");
            SetLabel(GetTrans(GetTrans(card, "bg3"), "label"), source?.text ?? TextData.GetText(UnknownText));
            SetLabel(GetTrans(GetTrans(card, "bg4"), "label"), TextData.GetText(WayText) + TextData.GetText(NumberTexts + i));
        }
    }

    public override void Click(Node obj)
    {
        const int QuickBuying = 1010;
        if (obj.Name is "closebtn" or "bg_blk")
        {
            CloseSelf();
        }
        else if (_sources.ElementAtOrDefault(_cards.IndexOf(obj)) is { } source)
        {
            if (source.openLevelID == QuickBuying)
            {
                OpenWindow(TarvoWindowEnum.quicktobuy_ui_window, 0, new[] { source.lackitemid, 0 });
            }
            else
            {
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(source.openLevelID, source.jumpOtherWin);
            }
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        _list = new(GetTrans("scroll_view_root"), (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, Card, RessStorgeType.RST_Never)!, new(192, 268),
            ScrollViewDirection.SVD_Horizontal);
    }
}
