namespace Client;

/// <summary>Giving stars.</summary>
public sealed partial class EnhanceEquipWindow
{
    private const int NoMaterial = 4, ActiveText = 61425, AheadText = 61424;

    private Dictionary<int, int> m_DicAttrBuff = [];

    /// <summary>Each buff at the lowest star that brings it; one a star.</summary>
    internal static Dictionary<int, int> BuffsByStar(EquipData piece, int lastStar)
    {
        Dictionary<int, int> buffs = [];
        for (var star = 0; star <= lastStar; star++)
        {
            if (StarRow(piece, star)?.buff.Find(buff => buff != 0 && !buffs.ContainsValue(buff)) is > 0 and var found)
            {
                buffs[star] = found;
            }
        }
        return buffs;
    }

    private static void setMainStarUpData() => m_ForgeItemData!.m_StarUpTableData = StarRow(m_ForgeItemData.m_EquipData!, m_ForgeItemData.m_EquipData!.m_awake);

    private static void DisplayStarUpTipWindow() => OpenWindow(TarvoWindowEnum.starUp_tip_ui_window);

    private void initStarUpWndDetail()
    {
        Analyze(2703001);
        ShowView(m_StarUpMainRoot);
        if (m_ForgeItemData is not { m_EquipData: { m_tableData: { } row } piece } entry)
        {
            return;
        }
        setMainStarUpData();
        var isFull = piece.m_awake >= row.starmax;
        Show(m_StarUpMainRoot, "FullStar", isFull);
        Show(m_StarUpMainRoot, "StarUpCenterNormal", !isFull);
        initStarUpEquInfo(isFull ? 2 : 1);
        var panel = At(m_StarUpMainRoot, isFull ? "StarUpAttrMax" : "StarUpAttrChange");
        CalTotalAttr(entry, panel);
        if (!isFull)
        {
            setStarNextAttr();
            Put(panel, "label_starCur", GetEquipStarText(piece.m_awake));
            Put(panel, "label_starNext", GetEquipStarText(piece.m_awake + 1));
        }
        initButtonStarUpState(isFull);
        initStarUpMatInfo();
        initStarUpAttrBuff(entry);
        initEquAttrBuff();
    }

    /// <summary>Draws the card: 1 while there are stars to come, 2 with all of them.</summary>
    private void initStarUpEquInfo(int iType)
    {
        var (card, piece) = (At(m_StarUpMainRoot, iType == 1 ? "StarUpEquItemCur" : "StarUpEquItemMax"), m_ForgeItemData!.m_EquipData!);
        DrawChosen(card, m_ForgeItemData);
        PutStars(card, "label_star_2", piece.m_awake);
        Put(card, "name", ColouredName(piece.m_tableData));
        PutOrHide(card, "num", piece.m_strengthLv >= 1 ? $"+{piece.m_realStrengthLv}" : null);
    }

    private void setStarNextAttr()
    {
        if (m_ForgeItemData?.m_EquipData is { } piece && StarRow(piece, piece.m_awake + 1) != null)
        {
            CalNextAttr(m_ForgeItemData, At(m_StarUpMainRoot, "StarUpAttrChange"), new(piece) { m_awake = piece.m_awake + 1 });
        }
    }

    private void initButtonStarUpState(bool bIfMax) =>
        Show(m_StarUpMainRoot, "buttonStarUp/fx_xilian_tishi", Equipment.CheckIfStarUpEquip(m_ForgeItemData?.m_EquipData));

    private void initStarUpMatInfo()
    {
        var (card, need) = (At(m_StarUpMainRoot, "StarUpEquMatTip"), m_ForgeItemData?.m_StarUpTableData?.equip.FirstOrDefault() ?? new());
        if (EquipSys.GetEquipConfig(need.id) is not { } material)
        {
            Log.Info($"No material {need.id} for the next star.");
            Put(card, "name", "");
            Put(card, "numText", $"0/{need.num}");
            return;
        }
        cost = WrapSys.PackSys_ComposeItem(need.id, need.num);
        DrawMaterial(At(card, "material"), At(card, "name"), At(card, "numText"), material, WrapSys.PackSys_ComposeItemMaxNum(need.id), need.num);
        Put(Show(m_StarUpMainRoot, "cost", cost[2] != 0), "moneyNum", Fee(cost[1]));
    }

    private void initStarUpAttrBuff(ForgeEquItem entry) => m_DicAttrBuff = BuffsByStar(entry.m_EquipData!, entry.m_EquipData!.m_tableData?.starmax ?? 0);

    private bool getIfHaveAttrBuff(int stars) => m_DicAttrBuff.Keys.Any(star => star <= stars);

    private void initEquAttrBuff()
    {
        var (panel, piece) = (At(m_StarUpMainRoot, "StarUpAttrFurther"), m_ForgeItemData!.m_EquipData!);
        var stars = piece.m_awake;
        bool hasAny = getIfHaveAttrBuff(stars), isNext = m_DicAttrBuff.ContainsKey(stars + 1);
        string reached = Lines(star => star <= stars, (_, line) => line), heading = $"[ffec1a]【{Text(AheadText)}】[-]\n";
        var ahead = Lines(star => star > stars, (star, line) => $"{(star == stars + 1 ? Plain : "[a8a8a8]")}{line}[-]");
        Write("attrBuff1", hasAny ? $"{Green}【{Text(ActiveText)}】\n{reached}" : (stars < piece.m_tableData?.starmax ? heading : "") + ahead);
        Write("attrBuff2", hasAny && stars < m_DicAttrBuff.Keys.Max() ? heading + ahead : "");
        Show(panel, "fxkaiqi1", isNext && !hasAny);
        Show(panel, "fxkaiqi2", isNext && hasAny);

        // An empty last line would take room from the others.
        void Write(string label, string text) => Put(panel, label, text.TrimEnd('\n'));

        string Lines(Predicate<int> wanted, Func<int, string, string> dress) => string.Concat(m_DicAttrBuff.Where(pair => wanted(pair.Key))
            .Select(pair => EquipSys.GetEquipBuffTableData(pair.Value) is { } buff
                ? dress(pair.Key, $"{pair.Key}{Text((int)EnumText.ET_StarSign)}{buff.remark}") + "\n" : ""));
    }

    private void onClickStarUpEqu()
    {
        if (m_ForgeItemData is not { m_EquipData: { } piece } entry)
        {
            return;
        }
        if (Equipment.CheckIfStarUpEquipState(piece) != NoMaterial)
        {
            Equipment.ReqStarUpEquip(piece, _ => OnStarred(entry, piece), null);
        }
        else if (entry.m_StarUpTableData?.equip is [var need, ..])
        {
            OfferGift(need.id, () => TellOfLack(2610209, need.id, need.num));
        }
    }

    private void OnStarred(ForgeEquItem entry, EquipData piece)
    {
        Report(1009, "装备升星", piece);
        if (Equipment.GetEquipedMinStar(true, null) is > 0 and var suit)
        {
            DataEyeSys.Instance.SendOnlyOneTimeCustomEvent($"激活{suit}套装");
            DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData("套装激活", $"激活{suit}套装");
        }
        if (!IsDestroyed && m_open)
        {
            UpdateEquipOnItem();
            DrawView();
        }
        StarUpTipWindow.SetStarUpEquItemInfo(entry);
        DisplayStarUpTipWindow();
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshSuitStarWindow);
        Equipment.RefreshHeroActorEquipWeaponModel(true);
        RefreshDot("shengxing");
    }
}
