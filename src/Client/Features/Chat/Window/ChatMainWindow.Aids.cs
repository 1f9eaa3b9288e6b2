using System.Text.Json;

namespace Client;

/// <summary>What the player can put into a line besides words: faces, phrases, items, generals and his place; and the horns.</summary>
public sealed partial class ChatMainWindow
{
    private const string emotionItemStr = "emtionItem", propItemStr = "propItem", cardItemStr = "cardItem", wordExpressionItemStr = "wordExpressionItem";
    private const int LinkText = 5186, WornPiece = -999, FacesOnPage = 32;

    private static readonly Vector2 m_hornScrollViewScale = new(231, 72), m_ScrollViewScale = new(632, 270);
    private static readonly Dictionary<string, ChatMoreType> s_aidTabs = new()
    {
        ["tab_emtion"] = ChatMoreType.Emotion,
        ["tab_wordExpression"] = ChatMoreType.WordExpression,
        ["tab_prop"] = ChatMoreType.Prop,
        ["tab_card"] = ChatMoreType.Card,
        ["tab_postion"] = ChatMoreType.Postion,
        ["tab_redPacket"] = ChatMoreType.RedPacket,
    };

    private List<HornData> m_hornList = [];
    private int m_hornId = HornData.Great;
    private TarvoLimitScrollView? m_horn_scrollView;
    private ChatMoreType m_curChatMoreType;
    private List<ResEmotionItem> m_emotionList = [], m_showEmotionList = [];
    private List<CCardSys.CCard> m_cardList = [];
    private List<BagItem> m_totalItemList = [];
    private List<ResWordExpression> m_wordExpressionList = [];

    private Node? btnFontSetting => GetTrans("btn_FontSetting");

    public static bool IsVipSysOpen() => ChatInput.IsVipSysOpen();

    /// <summary>The horns in the bag, and then the two usual ones even if it has none.</summary>
    public static List<HornData> GetHorns() =>
    [
        .. PackSys.Instance.GetBagItemList().Select(entry => entry.id).Concat([HornData.Great, HornData.Small]).Distinct().Select(GetResItem)
            .Where(row => row?.type == HornData.ItemType).Select(row => new HornData(PackSys.Instance.GetItemByID(row!.ID).num, row)),
    ];

    public static void ShowQuickBuyWindow(int itemId) => ShowItemTips(itemId, 1, PacksackTipWindow.Material);

    public static string GetColorStrByCardQuility(int quality) => quality switch
    {
        0 => "[f6f5ff]",
        1 or 2 => "[4be432]",
        3 or 4 => "[0eadef]",
        5 or 6 => "[d335d1]",
        7 or 8 or 9 => "[fe6d2d]",
        10 => "[f82b2b]",
        _ => "",
    };

    public static List<BagItem> GetPropList() =>
        PackSys.Instance.GetBagItemList()
            .FindAll(entry => GetResItem(entry.id) is { } row && TableLoader.Instance.Find<ResItemsType>(row.type) is { displayPos: not 0 });

    public static string[]? GetPropparam(int itemId) =>
        GetResItem(itemId) is { } row ? [LinkTo(row), $"{(row.type == CChatSys.MarriagePaper ? CAccMgr.Instance.RID : itemId)}", $"{row.type}"] : null;

    public static string[]? GetEquipparam(int equipId) => FieldsOf(EquipSys.Instance.GetEuipById(equipId));

    public static string[]? GetSendParam(WeaponBagItem? entry) =>
        entry?.m_equip != null ? FieldsOf(entry.m_equip)
            : GetPropparam(entry?.m_item?.ID ?? entry?.m_fuwen?.m_itemInfo?.ID ?? entry?.m_cardEquip?.m_ID.m_id ?? 0);

    public static string GetPostionString()
    {
        static string Exact(float metres) => metres.ToString(CultureInfo.InvariantCulture);
        var (maps, place) = (MapMgr.Instance, GameActorManager.ThisInstance.GetHero()?.viewComponent.position ?? default);
        string[] hosts = maps.IsInGuildLord() ? [$"{GuildLordMap.Instance.NowGuildID}"] : [];
        return CChatSys.GenSendMsg(ChatMoreType.Postion, [
            TextData.GetText(LinkText, "[ffffff]", $"{maps.GetNowMapStringName()}({(int)place.X},{(int)place.Z})"), $"{maps.CurrentMapID}",
            Exact(place.X), Exact(place.Y), Exact(place.Z), maps.CurrentNetIP, $"{maps.CurrentPort}", .. hosts]);
    }

    public static void SendPostion() => SendMsgToChatInput(ChatMoreType.Postion, GetPostionString());

    /// <summary>In a battle or a race nobody tells where he is, nor where nobody can come.</summary>
    public static bool CheckBtnCanClick(string name)
    {
        var maps = MapMgr.Instance;
        var isRefused = name == "tab_postion"
            && (!maps.CurrentMapIsOnlion || WeaponKingSys.Instance.IsInWeaponKingCampaign || maps.isJingZhouBattle() || maps.IsGuildCityBattle() || maps.isAcrossBoss()
            || maps.CurrentMapType is enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_HorseRace
                or enPworldMapType.enPworldMapType_SingleHorseRace);
        if (isRefused)
        {
            ShowTips(CChatSys.NoWayText);
        }
        return !isRefused;
    }

    public void SelectHorn()
    {
        SetActive("btn_hornList", true);
        m_hornList = GetHorns();
        InitHornsScrollView();
    }

    public void OnHornItemClick(string name)
    {
        var (id, count) = name.Split('_') is [_, var horn, var held, ..] ? (CChatSys.NumberOf(horn), CChatSys.NumberOf(held)) : (0, 1);
        if (count < 1)
        {
            ShowTips(HornData.NoneText);
        }
        SetActive("btn_hornList", false);
        Chat.ChosenHorn = id;
        RefreshSelectHorn(id);
    }

    /// <param name="hornId">Below 1 for any that the player has, the small one first.</param>
    public void RefreshSelectHorn(int hornId)
    {
        var horns = GetHorns();
        var chosen = hornId >= 1 ? horns.Find(kind => kind.horn.ID == hornId)
            : horns.Where(kind => kind.num > 0).OrderBy(kind => kind.horn.ID != HornData.Small).FirstOrDefault();
        if ((chosen ?? horns.Find(kind => kind.horn.ID == HornData.Small)) is var (num, horn))
        {
            LoadUISprite(GetTrans("btn_horn"), horn.icon);
            SetLabel(GetTrans("btn_horn", "num"), $"{num}");
            (m_chatInput.m_hornCount, m_chatInput.m_hornId, m_hornId) = (num, horn.ID, horn.ID);
        }
    }

    /// <summary>Keeps to the horn that the player has chosen. Until he does, it is one that he has.</summary>
    private void RefreshHorn()
    {
        var held = GetHorns().FindAll(static kind => kind.num > 0);
        RefreshSelectHorn(Chat.ChosenHorn > 0 ? Chat.ChosenHorn : held.Count == 0 || held.Exists(kind => kind.horn.ID == m_hornId) ? m_hornId : 0);
    }

    public void InitFunctionWindow(bool open)
    {
        SetActive("chat_function_root", open);
        if (open)
        {
            OnSelectType(ChatMoreType.Emotion, GetTrans("tab_emtion"));
        }
        foreach (var name in (string[])["chat_ui_root", "chat_function_root"])
        {
            GetTrans(name)?.Get<TweenPosition>()?.Restart(open);
        }
    }

    public void SetCurrentType(ChatMoreType type) => m_curChatMoreType = type;

    public void OnSelectType(ChatMoreType type, Node? trans)
    {
        SetCurrentType(type);
        foreach (var tab in GetTrans("tab_root")!.Children)
        {
            ShowChosen(tab, tab == trans);
        }
        foreach (var list in GetTrans("scroll_root")!.Children)
        {
            list.SetActive(false);
        }
        SetActive("aid_note", false);
        Action? show = m_curChatMoreType switch
        {
            ChatMoreType.Emotion => ShowEmotion,
            ChatMoreType.Card => ShowCards,
            ChatMoreType.Postion => () => Share(SendPostion, 4034021),
            ChatMoreType.RedPacket => () => Share(SendRedPacket, 4034022),
            ChatMoreType.Prop => ShowProps,
            ChatMoreType.WordExpression => ShowWordExpression,
            _ => null,
        };
        show?.Invoke();

        void Share(Action send, int note)
        {
            send();
            Note(note);
        }
    }

    public void ShowEmotion()
    {
        m_emotionList = [.. Chat.GetEmotionDic().Values.SelectMany(page => page)];
        m_showEmotionList = m_emotionList.FindAll(face => face.ifAppear == 1);
        InitScrollView("emotionScroll_view_root", emotionItemStr, new(60, 60), new(5, 10), SetEmotionItem, m_showEmotionList.Count);
    }

    public void ShowCards()
    {
        m_cardList = CCardSys.Instance.GetEnableCardList();
        InitScrollView("cardScroll_view_root", cardItemStr, new(124, 134), new(2, 5), SetCardItem, m_cardList.Count);
    }

    public void ShowProps()
    {
        List<EquipData> worn = [];
        EquipSys.Instance.GetEquipedEquips(worn, null);
        m_totalItemList = [.. worn.Select(piece => piece.ToBagItem()), .. GetPropList()];
        InitScrollView("propScroll_view_root", propItemStr, new(87, 89), new(7, 3), SetPropItem, m_totalItemList.Count);
    }

    public void ShowWordExpression()
    {
        m_wordExpressionList = [.. TableLoader.Instance.All<ResWordExpression>()];
        InitScrollView("wordExpressionScroll_view_root", wordExpressionItemStr, new(157, 56), new(5, 10), SetWordExpressionItem, m_wordExpressionList.Count);
    }

    public void SendRedPacket()
    {
        if (m_curType is ChatMessageType.Guild or ChatMessageType.World)
        {
            OpenWindow(TarvoWindowEnum.hongbao_ui_window, m_curType == ChatMessageType.Guild ? 1 : 2);
        }
    }

    public void OnCardItemClick(string name)
    {
        if (m_cardList.ElementAtOrDefault(PartOf(name, 1)) is { } card)
        {
            Share(ChatMoreType.Card, [
                TextData.GetText(LinkText, GetColorStrByCardQuility(card.m_quility), card.m_name), $"{card.m_id}", $"{card.m_starLevel}",
                $"{card.m_starLevel_adv}",
                $"{card.m_wakeUpSort}", $"{card.m_wakeUpInputTime}", $"{card.m_level}"]);
        }
    }

    public void OnPropItemClick(string name)
    {
        if (m_totalItemList.ElementAtOrDefault(PartOf(name, 1)) is { } entry)
        {
            Share(ChatMoreType.Prop, entry.source == WornPiece ? GetEquipparam(Math.Abs(entry.id)) : GetPropparam(entry.id));
        }
    }

    /// <summary>A phrase is sent at once.</summary>
    public void OnWordExpressionClick(string name)
    {
        if (TableLoader.Instance.Find<ResWordExpression>(PartOf(name, 1)) is { } phrase && GameActorManager.ThisInstance.GetHero() != null)
        {
            m_chatInput.SendPhrase(TextData.GetText(phrase.text, CAccMgr.Instance.Name), m_curType);
        }
    }

    public void OnPropShareBtnClick(WeaponBagItem entry)
    {
        if (m_curType is ChatMessageType.None or ChatMessageType.Private or ChatMessageType.ChatSystem or ChatMessageType.Recruit or ChatMessageType.All
            or ChatMessageType.System)
        {
            SwitchChatType(ChatMessageType.World, false);
        }
        Share(ChatMoreType.Prop, GetSendParam(entry));
    }

    public void ShowVipFontSetting(bool show)
    {
        SetActive(GetTrans(btnFontSetting, "Btns"), show);
        SetLabel(GetTrans("buttonTipPutOn1", "label"), TextData.GetText(6250000));
        SetLabel(GetTrans("buttonTipPutOn2", "label"), TextData.GetText(6250001));
        SetActive(GetTrans("buttonTipPutOn1", "redPoint"), Chat.CheckShowEntryRedPoint());
    }

    public void ToggleShowVipFontSetting() => ShowVipFontSetting(GetTrans(btnFontSetting, "Btns") is { OwnActive: false });

    private static int PartOf(string name, int index) => CChatSys.NumberOf(name.Split('_').ElementAtOrDefault(index));

    private static string LinkTo(ResItem row) => TextData.GetText(LinkText, GetQualityColorByQuality(row.quality), row.name);

    private static string[]? FieldsOf(EquipData? piece) => piece?.m_tableData is not { } row ? null :
    [
        LinkTo(row), $"{-row.ID}", $"{piece.m_strengthLv}", $"{piece.m_awake}", $"{piece.m_tableScore}", $"{piece.m_bIfPolished}",
        .. new[] { piece.m_baseAttr, piece.m_strengthAttr, piece.m_totalAttr, piece.m_PolishAttr ?? new() }.Select(set => JsonSerializer.Serialize(set)),
        $"{piece.m_soul_eater}",
    ];

    private static void Share(ChatMoreType kind, string[]? fields)
    {
        if (fields != null)
        {
            SendMsgToChatInput(kind, CChatSys.GenSendMsg(kind, fields));
        }
    }

    private bool ClickAids(Node gb)
    {
        bool Is(string kind) => gb.Name.Contains(kind, StringComparison.Ordinal);
        switch (gb.Name)
        {
            case "btn_hongbao":
                GameAnalyzeSys.Instance.AddDataPacket(3400001);
                OpenWindow(TarvoWindowEnum.hongbao_ui_window, 2);
                break;
            case "btn_FontSetting":
                ToggleShowVipFontSetting();
                break;
            case "buttonTipPutOn1" or "buttonTipPutOn2":
                ShowVipFontSetting(false);
                OpenWindow(gb.Name == "buttonTipPutOn1" ? TarvoWindowEnum.ChatBubble_ui_window : TarvoWindowEnum.FontEffect_ui_window);
                break;
            case "btn_emotion" or "function_bg_blk" or "functionCloseBtn" or "btn_send":
                InitFunctionWindow(gb.Name == "btn_emotion");
                break;
            case "btn_faces":
                OpenWindow(TarvoWindowEnum.chat_emotion_ui_window);
                break;
            case var name when s_aidTabs.TryGetValue(name, out var type):
                OnSelectType(type, gb);
                break;
            case "btn_horn":
                ShowQuickBuyWindow(m_hornId);
                break;
            case "btn_hornChoice":
                SelectHorn();
                break;
            case "closeHornList":
                SetActive("btn_hornList", false);
                break;
            case var name when Is("hornItem_"):
                OnHornItemClick(name);
                break;
            case var name when Is(emotionItemStr):
                SendMsgToChatInput(ChatMoreType.Emotion,
                    m_emotionList.ElementAtOrDefault(((PartOf(name, 2) - 1) * FacesOnPage) + PartOf(name, 0) - 1)?.pCode ?? "");
                break;
            case var name when Is(cardItemStr):
                OnCardItemClick(name);
                break;
            case var name when Is(wordExpressionItemStr):
                OnWordExpressionClick(name);
                break;
            case var name when Is(propItemStr):
                OnPropItemClick(name);
                break;
            default:
                return false;
        }
        return true;
    }

    private void Note(int text) => SetLabelActive(GetTrans("aid_note"), TextData.GetText(text));

    private void InitScrollView(string rootName, string template, Vector2 itemBox, Vector2 camCanSeeNums, InitItemCall fill, int count)
    {
        var root = GetTrans(rootName)!;
        SetActive(root.Parent, true);
        root.SetActive(true);
        if (root.Get<TarvoLimitScrollView>() is not { } list)
        {
            root.GetOrAdd<BoxCollider>().Size = new(m_ScrollViewScale, 1);
            list = TarvoLimitScrollView.GetOrAddLimitScr(root);
            list.Init(root, GetTrans("item_root", template)!, fill, null, null, itemBox, camCanSeeNums, LimitScrollViewDirection.SVD_Vertical);
        }
        list.InitItemCount(count, true);
        if (count == 0)
        {
            Note(4034020);
        }
    }

    private void InitHornsScrollView()
    {
        if (m_horn_scrollView == null)
        {
            var root = GetTrans("btn_hornList", "scroll_view_root")!;
            m_horn_scrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_horn_scrollView.Init(root, CChatSys.Template("chat_horn_item"), SetHornItem, null, null, m_hornScrollViewScale, new(1, 2),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_horn_scrollView.InitItemCount(m_hornList.Count, true);
    }

    private void SetHornItem(Node trans, int index)
    {
        var (num, horn) = m_hornList[index];
        trans.Name = $"hornItem_{horn.ID}_{num}";
        SetLabel(trans.Find("name"), horn.name);
        SetLabel(trans.Find("txt"), num);
        LoadUISprite(trans.Find("icon"), horn.icon);
    }

    private void SetEmotionItem(Node trans, int index)
    {
        var face = m_showEmotionList[index];
        trans.Name = $"{face.ID.index}_{emotionItemStr}_{face.ID.page}";
        LoadUISprite(trans, face.picture);
    }

    private void SetCardItem(Node trans, int index)
    {
        var card = m_cardList[index];
        trans.Name = $"{card.m_id}_{index}_{cardItemStr}_{card.m_name}";
        SetLabel(trans.Find("cardName"), card.m_name);
        SetCardItemIcon(trans.Find("headRoot"), "ico_pic", "square_qulity", card);
        SetCardType(trans, card);
        SetCardCountry(trans.Find("country_type"), card);
        SetLabel(trans.Find("cardStar"), new string('s', card.m_starLevel));
    }

    private void SetPropItem(Node trans, int index)
    {
        var entry = m_totalItemList[index];
        var (row, isWorn) = (GetResItem(entry.id), entry.source == WornPiece);
        trans.Name = $"{entry.id}_{index}_{propItemStr}_";
        if (row != null)
        {
            SetItemQulity(trans.Find("quality"), row, true);
            LoadUISprite(trans.Find("ico"), row.icon);
        }
        else if (TableLoader.Instance.Find<ResAvatar>(entry.id) is { } costume)
        {
            SetQulity(trans.Find("quality"), costume.quality);
            LoadUISprite(trans.Find("ico"), costume.icon);
        }
        SetLabel(trans.Find("label_star"), isWorn ? GetEquipStarText(entry.gettime) : "");
        SetLabel(trans.Find("num"), !isWorn ? GetShowNumber(entry.num, 100000) : entry.num > 0 ? $"[75d16e]+{entry.num}" : "");
    }

    private void SetWordExpressionItem(Node trans, int index)
    {
        trans.Name = $"{index}_{m_wordExpressionList[index].ID}_{wordExpressionItemStr}";
        SetLabel(trans.Find("label"), m_wordExpressionList[index].title);
    }
}
