namespace Client;

/// <summary>The right panel.</summary>
public sealed partial class EquipDescribWindow
{
    private const string m_itemTraceName = "itemTrace", MaterialSuffix = "_equipItem";
    private const int SourceView = 1, RecipeView = 2, NothingLacks = -1, NoRecipe = -2, Sources = 3;
    private const int LacksText = 3169, GotText = 1783;

    private static readonly Vector2 m_itemTraceScale = new(90, 90);

    private List<int> m_copyIDLs = [];
    private TarvoScollView? m_itemTraceScrollView;
    private int leftState;

    /// <summary>How many are needed of what the last check found lacking.</summary>
    private int costGoldCoins;

    private static int m_pathRoot => m_pathItemLs.Count;

    private static int Coin => ConstantsData.GetIntValue(EnumConstants.EC_CoinID);

    /// <summary>The first source that can be clicked.</summary>
    public Node? GetCanFightTrans() => Enumerable.Range(0, Sources).Select(OpenSource).FirstOrDefault(source => source != null);

    public Node? GetCanFightTrans(int levelID) =>
        m_copyIDLs.Take(Sources).Select((id, i) => id == levelID ? OpenSource(i) : null).FirstOrDefault(source => source != null);

    private static Compose? RecipeOf(int id) => TableLoader.Instance.Find<Compose>(id) is { cost.Count: > 0 } recipe ? recipe : null;

    private Node? OpenSource(int index) => GetTrans(index + "_path") is { Active: true } source && source.Get<Collider>()?.Enabled == true ? source : null;

    private void CutPath(int length)
    {
        m_pathItemLs.RemoveRange(length, m_pathRoot - length);
        RefreshRightPanel();
    }

    private void RefreshRightPanel()
    {
        StopRoutine(nameof(ShowPath));
        StartRoutine(ShowPath(), nameof(ShowPath));
        SetActive("right", true);
        SetActive("nothing_label", false);
        if (m_pathItemLs is not [.., var item])
        {
            return;
        }
        var recipe = RecipeOf(item.ID);
        SetActive("combainTap", recipe != null);
        SetActive("pathRoot", recipe == null);
        Write(GetTrans("combainRoot"), "title", item.name);
        leftState = recipe == null ? SourceView : RecipeView;
        if (recipe != null)
        {
            ShowRecipe(item, recipe);
            return;
        }
        ShowSources(item);
        CFuBenSys.Instance.saveWantItemID(item.ID);
        if (m_pathItemLs is [.., var above, _] && RecipeOf(above.ID)?.cost is { } costs)
        {
            CFuBenSys.Instance.saveWantItemNum((costs[..^1].FindLast(cost => cost.id == item.ID) ?? costs[0]).num);
        }
    }

    private IEnumerator ShowPath()
    {
        yield return Wait.Seconds(0.2f);
        var row = GetTrans("firstrow");
        SetActive(row, true);
        m_itemTraceScrollView ??= new(row, (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, m_itemTraceName)!, m_itemTraceScale,
            ScrollViewDirection.SVD_Horizontal);
        foreach (var (i, cell) in m_itemTraceScrollView.GetScrollView(m_pathRoot, needRePosition: true).Index())
        {
            cell.Name = $"item{i + 1}";
            ShowItem(cell, "ico", "quality", m_pathItemLs[i]);
            Show(cell, "select", i == m_pathRoot - 1);
        }
        SetLayer(row, row?.Layer ?? 0);
    }

    private void ShowRecipe(ResItem item, Compose recipe)
    {
        ShowItem(Node, "output_equip_ico", "output_equip_frame", item);
        var materials = recipe.cost[..^1].FindAll(cost => cost.num > 0);
        int[] slots = materials.Count switch { 0 => [], 1 => [1], 2 => [0, 2], _ => [0, 1, 2] };
        for (var s = 0; s < 3; s++)
        {
            SetActive("input_" + s, slots.Contains(s));
        }
        foreach (var (s, cost) in slots.Zip(materials))
        {
            if (GetTrans("input_equip_" + s)?.Parent is { } slot && Bag.GetItem(cost.id) is { } material)
            {
                slot.Name = cost.id + MaterialSuffix;
                ShowItem(slot, "input_equip_" + s, "equipSql", material.m_resItem);
                Write(Node, "input_equip_cost_" + s, $"{(material.m_own < cost.num ? "[f51414]" : ItemColours.Increase)}{material.m_own}/[48b4f2]{cost.num}");
            }
        }
        SetPrice(GetTrans("cost_gold"), recipe.cost[^1].num, Bag.GetSPItemCountByID(Coin));
    }

    private void ShowSources(ResItem item)
    {
        m_copyIDLs = Bag.GetCopyLsByItem(item);
        var dungeons = m_copyIDLs.Select(TableLoader.Instance.Find<map>).OfType<map>().ToList();
        for (var k = 0; k < Sources; k++)
        {
            WriteOrHide(Node, k + "_path", dungeons.ElementAtOrDefault(k)?.name);
        }
        WriteOrHide(Node, "nothing_label", dungeons.Count == 0 ? item.information : null);
    }

    /// <summary>The first thing that the player has too few of.</summary>
    private int CheckCanCombain(int id)
    {
        if (RecipeOf(id) is not { } recipe)
        {
            return NoRecipe;
        }
        if (recipe.cost.Find(cost => Bag.GetSPItemCountByID(cost.id) < cost.num) is not { } lacking)
        {
            return NothingLacks;
        }
        costGoldCoins = lacking.num;
        return lacking.id;
    }

    private void Combain()
    {
        if (m_windowType == EquipType.JustShow || m_pathItemLs is not [.., var item])
        {
            InitWindow(false, 0);
            return;
        }
        var lacking = CheckCanCombain(item.ID);
        if (lacking == Coin && Bag.GetMoney() < costGoldCoins)
        {
            CoinNeedExchange(costGoldCoins, Combain);
        }
        else if (lacking == NothingLacks)
        {
            Bag.SendItemComposeReq(item.ID, false, 0, () => Combained(item));
        }
        else if (Bag.GetResItem(lacking) is { } material)
        {
            ShowTips(LacksText, material.name);
        }
    }

    private void Combained(ResItem item)
    {
        if (m_open && !IsDestroyed && Make(RessType.RT_FightUIItem, "drop_tip1", "drop_tip1", GetTrans("drop_tip_root")) is { } tip)
        {
            Write(tip, "name", $"{TextData.GetText(GotText)}{item.ColouredName} X1");
            tip.GetBelow<Tween>()?.AddFinished(tip.Destroy, once: true);
        }
        if (m_windowType != EquipType.Jinjie && m_pathItemLs is [var first, ..])
        {
            m_windowType = KindWhenOwned(first);
        }
        EventSys.Instance.AddEventNow(Event.UpdateEquipDetailWindow);
        EventSys.Instance.AddEventNow(Event.UI_Msg_CardInfoUpdate);
        EventSys.Instance.AddEventNow(Event.KZT_REFRESH_JXMATS);
    }
}
