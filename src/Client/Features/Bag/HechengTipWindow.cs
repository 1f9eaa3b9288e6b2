/*
 * Shows the materials of a recipe with owned against needed counts, and sends the request to
 * compose. InitParams has to bring the item's id before the window opens; opening then reads the
 * costs once in GetComposeTargetTableInfo, and InitComposeWindow draws from them.
 * InitComposeWindow runs again at each bag change while the window is open, and after a successful
 * request, so it rebuilds slots, counts and price from scratch. The open state picks the way of
 * composing: ForMount goes through MountSys for one piece, any other state through the bag with a
 * chosen count.
 */
namespace Client;

/// <summary>Composes an item, whose id is the parameter, of the materials of its recipe.</summary>
public sealed class HechengTipWindow : ItemWindow
{
    /// <summary>The state for a mount's gear: one piece, and its materials are composed on the way.</summary>
    internal const int ForMount = 3;

    private const int MostMaterials = 3, MostAtOnce = 999;

    /// <summary>
    /// Maps the slots now in use to the id of their material, for Click. InitCurLevelItem rebuilds
    /// it, since the slots depend on how many materials there are.
    /// </summary>
    private readonly Dictionary<Node, int> m_itemTrans2IdDic = [];
    /// <summary>
    /// Costs other than gold and bound diamonds. Entries with a num of 0 or less are left out, so
    /// dividing by num never meets a zero.
    /// </summary>
    private readonly List<CSItem> m_costList = [];

    /// <summary>The materials that the player lacks.</summary>
    private readonly List<int> m_showGetItemIdLs = [];
    private Node? m_targetItemTrans, m_money, posGB;
    private int m_targetItemID, m_costGold, m_costDiamond;

    /// <summary>
    /// Read from the label at each use; 1 if the label is missing or its text is not a number.
    /// </summary>
    private int ChosenCount => int.TryParse(TarvoUITools.LabelOf(GetTrans("buyNum"))?.Text, out var count) ? count : 1;

    /// <summary>
    /// A parameter that is not an int leaves the earlier id in place.
    /// </summary>
    public override void InitParams(object? parameters) => m_targetItemID = parameters as int? ?? m_targetItemID;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Taken off on opening too, so that opening an open window doesn't leave the handler
        // registered twice.
        EventSys.Instance.RemoveHandleByEventType(Event.BagChange, InitComposeWindow);
        if (open)
        {
            SetActive("diamond", false);
            GetComposeTargetTableInfo();
            InitComposeWindow();
            EventSys.Instance.AddHandler(Event.BagChange, InitComposeWindow);
        }
    }

    public override void Click(Node obj)
    {
        if (m_itemTrans2IdDic.TryGetValue(obj, out var material))
        {
            ClickItem(material);
        }
        else if (obj == m_targetItemTrans)
        {
            ClickItem(m_targetItemID);
        }
        else if (obj.Name == "buttonClose")
        {
            InitWindow(false, 0);
        }
        else if (obj.Name == "btn_hc")
        {
            OnTipBtnComposeClick(true, Math.Max(ChosenCount, 1));
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.WindowCalculatorModule, "CalculatorInfo");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_targetItemTrans, m_money, posGB) = (GetTrans("target", "EnhanceEquTip1"), GetTrans("money"), GetTrans("HC_GB"));
    }

    private void GetComposeTargetTableInfo()
    {
        // Without a recipe the costs are empty, and InitCurLevelItem then finds nothing
        // affordable.
        var costs = TableLoader.Instance.Find<Compose>(m_targetItemID)?.cost ?? [];
        m_costGold = costs.FindLast(cost => cost.id == ItemIds.Gold)?.num ?? 0;
        m_costDiamond = costs.FindLast(cost => cost.id == ItemIds.BoundDiamonds)?.num ?? 0;
        m_costList.Clear();
        m_costList.AddRange(costs.Where(cost => cost is { id: not (ItemIds.Gold or ItemIds.BoundDiamonds), num: > 0 })
            .Select(cost => new CSItem { id = cost.id, num = cost.num }));
    }

    private void InitComposeWindow()
    {
        var affordable = InitCurLevelItem();
        if (Bag.GetResItem(m_targetItemID) is { } target)
        {
            ShowItem(m_targetItemTrans, "icon", "qua", target);
            Write(Node, "label_name", target.ColouredName);
        }
        SetActive("BuyInfo", m_selfOpenState != ForMount);
        // A 0 is what is left between two digits.
        var count = affordable == 0 ? 1 : Math.Min(affordable, ChosenCount);
        // With 5 affordable and 8 chosen, the price is for 5; with none affordable it is still
        // that of one piece.
        ShowCost(count);
        WindowCalculatorModule.SetCalculator(0, affordable, Choose);
        EventSys.Instance.AddEventNow(Event.CalculatorCur, count);
        SetGray(GetTrans("btn_hc"), affordable == 0 || count == 0);
    }

    /// <summary>Shows the materials, and tells for how many they are enough.</summary>
    private int InitCurLevelItem()
    {
        // Starts at the cap and sinks to the scarcest material: owning 7 where 2 are needed and 9
        // where 4 are needed gives min(999, 3, 2) = 2.
        int shown = Math.Min(m_costList.Count, MostMaterials), affordable = shown == 0 ? 0 : MostAtOnce;
        for (var k = 1; k <= MostMaterials; k++)
        {
            // One layout exists for each number of materials, so at most one is active; with no
            // materials all are hidden.
            SetActive("model" + k, k == shown);
        }
        m_itemTrans2IdDic.Clear();
        m_showGetItemIdLs.Clear();
        // Materials beyond the third get no slot, but still limit the count and are noted as
        // lacking.
        foreach (var (i, cost) in m_costList.Index())
        {
            var owned = m_selfOpenState == ForMount ? WrapSys.PackSys_ComposeItemMaxNum(cost.id) : TaskSys.Instance.GetItemNumInPack(cost.id);
            affordable = Math.Min(affordable, owned / cost.num);
            if (owned < cost.num)
            {
                m_showGetItemIdLs.Add(cost.id);
            }
            if (i < shown && GetTrans("model" + shown, $"EnhanceEquTip{i + 1}") is { } slot && Bag.GetResItem(cost.id) is { } row)
            {
                m_itemTrans2IdDic[slot] = cost.id;
                ShowItem(slot, "icon", "qua", row);
                Write(slot, "name", row.name);
                Show(slot, "add", owned < cost.num);
                string colour = owned < cost.num ? ItemColours.Red : ItemColours.Green, counts = $"{owned}/{cost.num}";
                Write(slot, "num", Version.Instance.CheckIsArabic() ? counts + colour : colour + counts);
            }
        }
        return affordable;
    }

    private void Choose(int count)
    {
        ShowCost(count);
        SetGray(GetTrans("btn_hc"), count == 0);
    }

    private void ShowCost(int count)
    {
        // Gold goes first: the price in diamonds appears only if the recipe costs no gold.
        SetActive(m_money, m_costGold > 0 || m_costDiamond > 0);
        SetSprite(m_money, m_costGold > 0 ? "icon_common_money" : "icon_diamondlock");
        // Multiplied as long, as 999 pieces at 3000000 each would overflow an int.
        Write(m_money, "value", $"{(long)count * (m_costGold > 0 ? m_costGold : m_costDiamond)}");
    }

    private void ClickItem(int id)
    {
        PacksackTipWindow.SetTipsInfo(new WeaponBagItem { m_item = Bag.GetResItem(id) }, isTip: true);
        // A material that is lacking opens its tip in the state BesideRecipe, anything else in
        // View.
        var state = m_showGetItemIdLs.Contains(id) ? PacksackTipWindow.BesideRecipe : PacksackTipWindow.View;
        OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, state, new ParamWindow { trans = posGB, adjWindow = true });
    }

    private void OnTipBtnComposeClick(bool composeAll, int num)
    {
        // Copied, so that the callbacks keep the id of the click even if InitParams sets another
        // one meanwhile.
        var target = m_targetItemID;
        if (m_selfOpenState == ForMount)
        {
            CoinNeedExchange(m_costGold, () => MountSys.Instance.ReqComposeMountEquip(target, () =>
            {
                InitWindow(false, 0);
                EventSys.Instance.AddEventNow(Event.MountTipsWindowRefresh, target);
            }));
        }
        else
        {
            // The price is worked out as long and capped, so a huge total becomes int.MaxValue
            // instead of turning negative.
            CoinNeedExchange((int)Math.Min((long)m_costGold * num, int.MaxValue), () => Bag.SendItemComposeReq(target, composeAll, num, ComposeReqSuccessCB));
        }
    }

    private void ComposeReqSuccessCB()
    {
        // The answer may arrive after the window was closed or destroyed; there is nothing to
        // redraw then.
        if (m_open && !IsDestroyed)
        {
            InitComposeWindow();
        }
    }
}
