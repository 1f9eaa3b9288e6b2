namespace Client;

/// <summary>A chest from which the player picks one thing. It is an item, or a package of the server.</summary>
public sealed class HandleOptionalBagWindow : ItemWindow
{
    private const string m_itemName = "showItemPre";
    private const int OwnedText = 2960, OtherSexText = 2622029, TakeText = 4014034, SpareText = 4014102;

    /// <summary>The names of the series of weapons.</summary>
    private static readonly int[] setStresID = [171230, 171231, 171232, 171233, 171234, 171405];
    private static readonly Vector2 m_vec = new(350, 105);

    private static ResItem? m_selectItem;
    private static bool fromSvr, m_needCompose;

    private TarvoLimitScrollView? m_scr;
    private AwardItem? m_giftBag;
    private int m_selectInd = -1, m_curNum = 1;

    /// <param name="id">The chest.</param>
    /// <param name="needCompose">It is composed before it is opened.</param>
    public static void OpenWeaponSelectPriceBagWin(int id, bool needCompose)
    {
        (m_needCompose, fromSvr, m_selectItem) = (needCompose, Bag.GetResItem(id) == null, SvrPackageData.ItemOrPackage(id));
        if (m_selectItem != null)
        {
            OpenWindow(TarvoWindowEnum.price1_select_ui_window);
        }
    }

    protected override void Opened(int state)
    {
        m_selectInd = -1;
        m_giftBag = m_selectItem == null ? null : AwardItemSys.Instance.GetAwradItemByID(m_selectItem.ID);
        if (m_giftBag == null)
        {
            InitWindow(false, 0);
            return;
        }
        m_curNum = 1;
        SetActive("BuyInfo", !fromSvr);
        SetActive("label2", !fromSvr);
        SetActive("title1", fromSvr);
        // One choice holds for all, and a second lesson of the same weapon teaches nothing.
        var teaches = m_giftBag.item.Exists(line => IsLesson(line.id) && !IsSpare(line.id));
        WindowCalculatorModule.SetCalculator(0, fromSvr || teaches ? 1 : Bag.GetSPItemCountByID(m_giftBag.ID), Choose);
        EventSys.Instance.AddEventNow(Event.CalculatorCur, m_curNum);
        m_scr?.InitItemCount(m_giftBag.item.Count, isResetCameraPosition: true);
        Write(Node, "title", (fromSvr ? "" : GetQualityColorByQuality(m_selectItem!.quality)) + m_giftBag.maintitle);
        Write(Node, "selectReqBtn", OpeningText(m_selectItem!, TakeText));
        // Of weapons, the one that fits his hand is marked already.
        Select(m_giftBag.item.FindIndex(line => Bag.GetResItem(line.id) is { Kind: ITEM_TYPE.TYPE_Weapon } row
            && row.set == EquipSys.Instance.GetMainWeaponSet()));
    }

    protected override void Closed(int state) => m_selectInd = -1;

    public override void Click(Node obj)
    {
        if (obj.Name == "selectReqBtn" && m_giftBag?.item.ElementAtOrDefault(m_selectInd) is { } line)
        {
            Take(m_giftBag.ID, line.id, CountUseful(line));
        }
        else if (obj.Name is "closeBtn" or "bg")
        {
            Close();
        }
        else if (NumberAfter(m_itemName, obj) is >= 0 and var index && m_giftBag != null)
        {
            if (index != m_selectInd && Bag.GetResItem(m_giftBag.item[index].id) is { sex: not 0 } row && row.sex != (int)CAccMgr.Instance.Sex)
            {
                ShowTips(OtherSexText);
                return;
            }
            if (index != m_selectInd && IsSpare(m_giftBag.item[index].id) && !m_giftBag.item.TrueForAll(line => IsSpare(line.id)))
            {
                ShowTips(SpareText);
                return;
            }
            Select(index == m_selectInd ? -1 : index);
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.WindowCalculatorModule, "CalculatorInfo");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        var root = GetTrans("scrollRoot")!;
        m_scr = TarvoLimitScrollView.GetOrAddLimitScr(root);
        m_scr.Init(root, GetTrans(m_itemName)!, FillRow, null, null, m_vec, new(1, 4), LimitScrollViewDirection.SVD_Vertical);
    }

    private static bool IsLesson(int id) => Bag.GetResItem(id)?.Kind == ItemTypes.WeaponLesson;

    private static bool IsUnlocked(int id) =>
        (IsLesson(id) && EquipSys.Instance.CheckHasUnlockWeapon((id % EquipSys.FirstToken) + 1)) || LegendWeaponSys.Instance.IsJoined(id);

    /// <summary>Nobody learns a weapon or joins a legend twice, nor needs a second lesson, or more shards, while enough lie in his bag.</summary>
    private static bool IsSpare(int id) =>
        IsUnlocked(id) || (IsLesson(id) && Bag.GetSPItemCountByID(id) > 0) || LegendWeaponSys.Instance.CountLacking(id) == 0;

    private static int CountOwned(ResItem row)
    {
        if (row.Kind != ITEM_TYPE.TYPE_Weapon)
        {
            return Bag.GetSPItemCountByID(row.ID);
        }
        var count = 0;
        EquipSys.Instance.ForeachEquip(piece => count += EquipSys.CheckEquipAvailable(piece) && piece.m_equipID.equip_id == row.ID ? 1 : 0);
        return count;
    }

    /// <summary>As many as the player wishes, but none for shards that no legend takes: he keeps those for another.</summary>
    private int CountUseful(AwardItemItem line) =>
        LegendWeaponSys.Instance.CountLacking(line.id) is > 0 and var lacking ? Math.Min(m_curNum, (lacking + line.num - 1) / line.num) : m_curNum;

    private void FillRow(Node cell, int index)
    {
        cell.Name = m_itemName + index;
        Show(cell, "bg_selected", index == m_selectInd);
        var line = m_giftBag!.item[index];
        if (Bag.GetResItem(line.id) is not { } row)
        {
            return;
        }
        ShowItem(cell, "ico", "quality", row);
        Write(cell, "name", $"{row.ColouredName} (x{line.num})");
        Write(cell, "num", IsUnlocked(row.ID) ? TextData.GetText(EnumText.ET_S_UNLOCKED) : TextData.GetText(OwnedText) + CountOwned(row));
        var hasSeries = row.set >= 1 && row.set <= setStresID.Length && row.Kind != ITEM_TYPE.TYPE_Gems;
        Write(cell, "txt_weapon_kind", hasSeries ? TextData.GetText(setStresID[row.set - 1]) : "");
    }

    private void Select(int index)
    {
        Show(m_scr?.GetItem(m_selectInd), "bg_selected", false);
        Show(m_scr?.GetItem(index), "bg_selected", true);
        m_selectInd = index;
        // What is marked says what it is good for.
        WriteOrHide(Node, "describe", Bag.GetResItem(m_giftBag?.item.ElementAtOrDefault(index)?.id ?? 0)?.describe);
        SetActive("chest", index < 0);
        Choose(m_curNum);
    }

    private void Choose(int count)
    {
        m_curNum = count;
        SetGray(GetTrans("selectReqBtn"), m_selectInd < 0 || count < 1 || HeroLevel < m_selectItem?.equiplevel);
    }

    private void Take(int id, int choice, int count)
    {
        if (fromSvr)
        {
            var pack = new getPackInfo { id = id, gettime = AwardItemSys.Instance.GetAwardItemGetTime(id), num = 1, choice = choice };
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_PACKAGE_OPEN, new() { packOpenReq = new() { pack = pack } }, _ => Close());
        }
        else if (m_needCompose)
        {
            Bag.SendItemComposeReq(id, false, count, Use);
        }
        else
        {
            Use();
        }

        void Use() => SendNetRequest(CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE, new() { bagGiftUseReq = new() { id = id, num = count, weapon = choice } }, _ => Close());
    }

    private void Close()
    {
        if (!IsDestroyed)
        {
            SetActive("BuyInfo", true);
            InitWindow(false, 0);
        }
    }
}
