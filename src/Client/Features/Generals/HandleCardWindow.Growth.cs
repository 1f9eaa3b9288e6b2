namespace Client;

/// <summary>Summoning, levels, stars, awakenings and the change of shape.</summary>
public sealed partial class HandleCardWindow
{
    private const int StarTitle = 1007, WakeTitle = 181029, AllAwakeText = 181042, WakeLevelText = 181043, AsHighText = 181045, FirstLuckText = 181047;
    private const int ShapeStarsText = 2401080, ShapeNotOwnedText = 2401081, ShapeLockedText = 2401076;
    private const int Pips = 10, Lack = 10;
    private const float SlowRepeat = 0.5f, FastRepeat = 0.2f, FastAfter = 2;

    private static readonly Vector3 s_besideSwitch = new(215, -274, 0), s_alone = new(135, -274, 0);
    private static readonly string[] s_luckColours = ["", "[4be432]", "[0eadef]", "[d335d1]", "[fe6d2d]"];

    private bool m_pressLevelBtn, isShowLevelUpTips;

    /// <summary>How long the button has been held, and how long since the last answer.</summary>
    private float m_pressTime, m_requestTime;

    /// <summary>The last attempt came to nothing, so that holding the button repeats it no more.</summary>
    private bool m_needStop;
    private int m_levelItemID, m_transformationID;

    /// <summary>The row of pips that was drawn last: whose, how many lit, and of which kind.</summary>
    private int m_hunAnimID, m_hunAnimNum;
    private bool m_hunAnimStarOrWake;

    public void RefreshItemWin_2()
    {
        InitGrowth();
        if (isShowLevelUpTips)
        {
            ShowLevelUpTips(true);
        }
    }

    public void InitCall()
    {
        var card = Card!;
        ShowFace("callorstar", SummonText, SummonText, hasSwitch: false);
        Show(GetTrans("callorstar"), "hun", false);
        ShowPrice(card.m_starUpItem, card.m_starUpItemNum, card.m_starUpCoinNum);
        ShowReadiness(card.CheckCanCall(), false);
    }

    public void InitStar()
    {
        var card = Card!;
        CCardSys.m_isCardStarUp = true;
        CCardSys.m_isCardDeivl |= !card.MayUseOtherForStar;
        ShowFace("callorstar", StarTitle, card.ZhulingOrStar() ? InfuseText : StarUpText, card.MayUseOtherForStar);
        var (item, count, coins) = ChosenStarCost(card);
        ShowPrice(item, count, coins);
        InitHun(GetTrans("callorstar", "hun"), card.m_starNum, card.m_starLevel_adv, true);
        var (own, other) = (card.CheckCanStarUp(), card.CheckOtherCanUp());
        ShowReadiness(CCardSys.m_isCardDeivl ? own : other, CCardSys.m_isCardDeivl ? other : own);
    }

    public void InitJueXing()
    {
        var card = Card!;
        CCardSys.m_isCardStarUp = false;
        CCardSys.m_isWakeByCardDeivl |= !card.MayUseOtherForWake;
        ShowFace("juexingRoot", WakeTitle, card.IsWakeDue ? AwakenText : InfuseText, card.MayUseOtherForWake);
        if (!card.CheckCanWakeOrInput())
        {
            Hide(Node, "juexingRoot", "commonbtn", "tnSwitch");
            SetActive("nextLabel", true);
            Write("nextLabel", card.CheckWakeNextLevel() is >= 0 and var level ? TextData.GetText(WakeLevelText, $"{level}") : TextData.GetText(AllAwakeText));
            return;
        }
        var costs = ChosenWakeCost(card);
        for (var i = 0; i < 2; i++)
        {
            var frame = GetTrans("juexingRoot", $"frame{i}");
            SetActive(frame, i < costs.Count);
            if (i < costs.Count)
            {
                InitItem(costs[i].Id, frame, costs[i].Count);
            }
        }
        InitHun(GetTrans("juexingRoot", "hun"), card.m_wakeUpMaxInputTime, card.m_wakeUpInputTime, false);
        var (own, other) = (card.CheckCanWake(), card.CheckOtherCanWake());
        ShowReadiness(CCardSys.m_isWakeByCardDeivl ? own : other, CCardSys.m_isWakeByCardDeivl ? other : own);
    }

    public void InitItem(int itemId, Node? trans, int needNum)
    {
        var owned = Owned(itemId);
        var (colour, counts) = (owned < needNum ? ItemColours.Red : ItemColours.Green, $"{owned}/{needNum}");
        Show(trans, "plus", owned < needNum);
        Write(trans, "text", Version.Instance.CheckIsArabic() ? counts + colour : colour + counts);
        if (GetResItem(itemId) is { } item)
        {
            Write(trans, "label", GetQualityColorByQuality(item.quality) + item.name);
            SetItemQulity(GetTrans(trans, "frame"), item);
            SetSprite(GetTrans(trans, "icon"), item.icon);
            InitWinClickShowItem(GetTrans(trans, "ico"), item, isGetUI: true);
        }
        if (itemId is 6030308 or 6030309)
        {
            SetActive(TryGetTrans(GetTrans(trans, "frame"), "card_quality"), false);
        }
    }

    public void InitHun(Node? gridTrans, int maxNum, int brightNum, bool starORwake)
    {
        var id = Card?.m_id ?? 0;
        SetActive(gridTrans, true);
        for (var i = 0; i < Pips; i++)
        {
            var pip = GetTrans(gridTrans, $"hun{i}");
            SetActive(pip, i < maxNum);
            Show(pip, "bright", i < brightNum);
            Show(pip, "dark", i >= brightNum);
            if (i == brightNum - 1 && id == m_hunAnimID && starORwake == m_hunAnimStarOrWake && brightNum > m_hunAnimNum)
            {
                PlayForceAnimation(GetTrans(pip, "bright"), null);
            }
        }
        RepositionGrid(gridTrans, true);
        (m_hunAnimID, m_hunAnimNum, m_hunAnimStarOrWake) = (id, brightNum, starORwake);
    }

    public void InitDetailsBtn()
    {
        var block = GetTrans("detailBtns");
        SetActive(block, m_currentCard.IsOwned);
        Show(GetTrans("btn_zhuangbei"), "redPoint", HasGearNews);
        if (!m_currentCard.IsOwned || Card is not { } card)
        {
            return;
        }
        Show(block, "level_up", true);
        Write(block, "level", TextData.GetText(EnumText.ET_GeneralLevel, $"{card.m_level}"));
        Write(block, "expNum", $"{card.m_exp}/{card.m_levelUpExp}");
        SetSlider(GetTrans(block, "slider"), (float)card.m_exp / Math.Max(card.m_levelUpExp, 1));
        Show(GetTrans(block, "btn_levelUp"), "redPoint", card.CheckCanLevelUp());
        Show(block, "btn_levelUp", card.m_level < CAccMgr.Instance.Level);
        Show(block, "level_max", card.m_level >= CAccMgr.Instance.Level);
    }

    public void ShowLevelUpTips(bool show)
    {
        var tips = GetTrans("levelUpTips");
        SetActive(tips, isShowLevelUpTips = show);
        m_pressLevelBtn &= show;
        if (!show || Card?.m_levelUpItem is not { } book)
        {
            return;
        }
        m_levelItemID = book.ID;
        Write(tips, "label1", GetQualityColorByQuality(book.quality) + book.name);
        SetSprite(GetTrans(tips, "levelUpItemIcon"), book.icon);
        SetItemQulity(GetTrans(tips, "quality"), book);
        Write(tips, "num", $"{Owned(m_levelItemID)}");
        Write(tips, "labe3", $"{book.attr.FirstOrDefault()}");
        m_needStop = false;
    }

    public void RequestCardLevelUp(bool isOneKey)
    {
        if (Card is not { m_levelUpItem: { } book } card || m_hasWaitCall)
        {
            return;
        }
        m_needStop = Owned(book.ID) == 0 || card.m_level >= CAccMgr.Instance.Level;
        if (Owned(book.ID) == 0)
        {
            ShowItemTips(book.ID, 1);
        }
        else if (m_needStop)
        {
            ShowTips(AsHighText, $"{card.m_level}", book.name);
        }
        else
        {
            CSCardLevelUp wish = new() { id = card.m_id, item_id = book.ID, item_num = 1, auto_up = isOneKey };
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_CARD_LEVEL_UP, new() { cardLevelUp = wish },
                answer => OnRead(card, book, isOneKey, answer.body?.cardLevelUpRsp), () =>
            {
                (m_needStop, m_pressLevelBtn) = (true, false);
                Generals.HandleNetErr();
            });
        }
    }

    public void ShowLevelUpFXTips(int level, ResItem resItem, int crit)
    {
        var hint = GetTrans("hint_levelUp");
        SetActive(hint, true);
        SetLabel(hint, s_luckColours.ElementAtOrDefault(crit - 1) is { } colour
            ? colour + TextData.GetText(FirstLuckText + crit - 1, $"{crit * resItem.attr.FirstOrDefault()}") : "");
        PlayForceAnimation(hint, () => SetActive(hint, false));
    }

    public void PlayLevelUpFX()
    {
        Replay(GetTrans("detailBtns", "fx_wujiang_tisheng"));
        Replay(GetTrans("fx_shengji"));
    }

    public void PlayZhulingFX()
    {
        AudioSys.Instance.PlayEffect("UI/UI_effect_1");
        Replay(GetTrans("fx_zhulingchenggong"));
    }

    public void PlayTransformationFX() => Replay(GetTrans("card3dview", "fx_bianshen"));

    public void HandleCommonBtn()
    {
        if (Card is not { } card)
        {
            return;
        }
        if (!m_currentCard.IsOwned)
        {
            if (Has(card.m_starUpItem?.ID ?? 0, card.m_starUpItemNum))
            {
                CoinNeedExchange(card.m_starUpCoinNum, () => AskSummon(card, CallCard));
            }
        }
        else if (card.m_starLevel != CCardSys.MaxStarNum)
        {
            HandleSXBtn();
        }
        else if (ChosenWakeCost(card).TrueForAll(cost => Has(cost.Id, cost.Count)))
        {
            Generals.SendNetReq_WakeUp(card, card.IsWakeDue, hasAwakened => OnWakeStep(card, hasAwakened), null);
        }
    }

    public void HandleSXBtn()
    {
        if (Card is not { } card)
        {
            return;
        }
        var (item, count, coins) = ChosenStarCost(card);
        CoinNeedExchange(coins, () =>
        {
            if (!Has(item?.ID ?? 0, count))
            {
                return;
            }
            if (card.ZhulingOrStar())
            {
                SendSXREq();
            }
            else
            {
                AskStar(ChosenStarCost(card), SendSXREq);
            }
        });
    }

    public void SendSXREq()
    {
        if (Card is { } card && !m_hasWaitCall)
        {
            SendStarStep(card, ChosenStarCost(card).Item, step => OnStarStep(card, step));
        }
    }

    public void CallCard()
    {
        if (Card is { } card)
        {
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_CARD_SUMMON, new() { cardSummon = new() { id = card.m_id } }, _ => OnSummoned(card), Generals.HandleNetErr);
        }
    }

    public void RefreshTransformationBtn()
    {
        var button = GetTrans("center", "bianshen");
        Show(GetTrans("card3dview"), "fx_bianshen", false);
        SetActive(button, Card?.m_isTransformation == 1);
        if (Card is { m_isTransformation: 1 } card)
        {
            var look = MountSys.Instance.IsTransform && MountSys.Instance.TransformationID == card.m_mountID ? "change1"
                : m_currentCard.IsOwned && card.m_starLevel >= card.m_needStar ? "change" : "change_lock";
            Array.ForEach(["change", "change1", "change_lock"], each => Show(button, each, each == look));
            Write(button, "change_lock", TextData.GetText(ShapeStarsText, $"{card.m_needStar}"));
        }
    }

    public void Transformation()
    {
        if (!CheckIfCanTransformation())
        {
            return;
        }
        if (m_transformationID == 0)
        {
            Log.Error("No mountID Found");
            return;
        }
        MountSys.Instance.RideTransformation(m_transformationID);
    }

    public bool CheckIfCanTransformation()
    {
        if (GetCardByIndex(m_selectCard) is not { IsOwned: true, m_card: { } card })
        {
            ShowTips(ShapeNotOwnedText);
            return false;
        }
        if (card.m_starLevel < card.m_needStar)
        {
            ShowTips(ShapeLockedText, $"{card.m_needStar}");
            return false;
        }
        m_transformationID = card.m_mountID;
        return true;
    }

    public override void HandleWidgetPressed(PressRecord pressObj) => m_pressLevelBtn |= pressObj.Node.Name == "levelUpBtn";

    public override void HandleWidgetRelease(PressRecord pressObj)
    {
        if (pressObj.Node.Name != "levelUpBtn")
        {
            return;
        }
        m_pressLevelBtn = false;
        if (m_needStop)
        {
            ShowLevelUpTips(true);
        }
    }

    private static (ResItem? Item, int Count, int Coins) ChosenStarCost(CCardSys.CCard card) =>
        !CCardSys.m_isCardDeivl && card.StarCost(isOther: true) is { Item: not null } other ? other : card.StarCost(isOther: false);

    private static List<(int Id, int Count)> ChosenWakeCost(CCardSys.CCard card) =>
    [
        .. card.m_wakeList.Select((cost, i) =>
            i == 0 && !CCardSys.m_isWakeByCardDeivl && card.OtherWakeCost is ({ } item, var count) ? (item.ID, count) : (cost.id, cost.num)),
    ];

    /// <summary>Shows where to get what is missing.</summary>
    private static bool Has(int itemId, int count)
    {
        if (Owned(itemId) < count)
        {
            ShowItemTips(itemId, count - Owned(itemId), Lack);
        }
        return Owned(itemId) >= count;
    }

    private void InitGrowth()
    {
        Action? face = Card == null ? null : !m_currentCard.IsOwned ? InitCall : Card.m_starLevel == CCardSys.MaxStarNum ? InitJueXing : InitStar;
        face?.Invoke();
    }

    private void ShowFace(string costs, int title, int action, bool hasSwitch)
    {
        Array.ForEach(["callorstar", "juexingRoot", "nextLabel"], each => SetActive(each, each == costs));
        Write(GetTrans("upgrade"), "label", TextData.GetText(title));
        SetActive("tnSwitch", hasSwitch);
        SetActive("commonbtn", true);
        GetTrans("commonbtn")?.LocalPosition = hasSwitch ? s_besideSwitch : s_alone;
        Write(GetTrans("commonbtn"), "label", TextData.GetText(action));
    }

    private void ShowPrice(ResItem? item, int count, int coins)
    {
        InitItem(item?.ID ?? 0, GetTrans("callorstar", "frame0"), count);
        Write("label_cost", GoldText(coins, GetShowNumber(coins, LargeNumber)));
    }

    /// <summary>The button signals that the chosen payment is there, the switch that the other one is.</summary>
    private void ShowReadiness(bool chosen, bool other)
    {
        var button = GetTrans("commonbtn");
        SetActive(LoadFx("fx_xilian_tishi", button, chosen), chosen);
        Show(button, "redPoint", chosen);
        Show(GetTrans("tnSwitch"), "redPoint", other);
    }

    private void ClickGrowth(string key, CCardSys.CCard card)
    {
        switch (key)
        {
            case "btn_AE" when ResourceAccessLimitSys.Instance.CheckAccessableAndTipIfNot():
                AskSummon(card, CallCard);
                break;
            case "commonbtn" or "btn_call":
                HandleCommonBtn();
                break;
            case "tnSwitch":
                if (CCardSys.m_isCardStarUp)
                {
                    CCardSys.m_isCardDeivl = !CCardSys.m_isCardDeivl;
                }
                else
                {
                    CCardSys.m_isWakeByCardDeivl = !CCardSys.m_isWakeByCardDeivl;
                }
                InitGrowth();
                break;
            case "btn_levelUp" or "levelUPBG":
                ShowLevelUpTips(key == "btn_levelUp");
                break;
            case "levelUpBtn" or "btn_up":
                RequestCardLevelUp(key == "btn_up");
                break;
            case "bianshen":
                Transformation();
                RefreshTransformationBtn();
                break;
        }
    }

    private void RepeatLevelUp()
    {
        if (!m_pressLevelBtn || m_needStop)
        {
            m_pressTime = 0;
            return;
        }
        m_pressTime += Clock.Delta;
        if (m_requestTime > (m_pressTime > FastAfter ? FastRepeat : SlowRepeat))
        {
            RequestCardLevelUp(false);
        }
        else
        {
            m_requestTime += Clock.Delta;
        }
    }

    /// <summary>Shows the page of a general who has changed. The player may have left meanwhile.</summary>
    private bool ShowGrown(CCardSys.CCardState entry, bool turnsPage = true)
    {
        if (IsDestroyed || !m_open)
        {
            return false;
        }
        m_currentCard = entry;
        m_state = turnsPage ? DetailPage : m_state;
        InitWindowDetail(false, false, turnsPage);
        return true;
    }

    private void OnSummoned(CCardSys.CCard card)
    {
        AudioSys.Instance.PlayEffect("UI/UI_summon");
        Generals.m_isSummonCardFromDraw = false;
        Generals.AddCard(card.m_id, true);
        Generals.CaculateCardList();
        ShowGrown(Generals.GetCCardState(card.m_id));
        DataEyeSys.Instance.SendTarvoEventData("召唤武将", TextData.GetText(SummonText) + card.m_name);
    }

    private void OnRead(CCardSys.CCard before, ResItem book, bool isOneKey, SCCardLevelUpRsp? answer)
    {
        if (answer == null || !ShowGrown(Generals.LevelUpCard(before, answer), turnsPage: false))
        {
            return;
        }
        if (answer.level > before.m_level)
        {
            PlayLevelUpFX();
        }
        if (!isOneKey)
        {
            ShowLevelUpTips(isShowLevelUpTips);
            ShowLevelUpFXTips(before.m_level, book, answer.crit_rate);
        }
        m_requestTime = 0;
    }

    private void OnStarStep(CCardSys.CCard before, SCCardStarUpRsp step)
    {
        var entry = Generals.StarUpCard(before, step);
        UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, entry);
        if (ShowGrown(entry))
        {
            Replay(GetTrans("fxShengXing"));
            ShowStep(before, entry, !before.ZhulingOrStar(), isAwakening: false);
        }
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, CCardSys.BondDot);
        EventSys.Instance.AddEvent(Event.CardUpstarSuc);
        DataEyeSys.Instance.SendTarvoEventData("武将升星", $"{before.m_name}{step.star_level}星");
    }

    private void OnWakeStep(CCardSys.CCard before, bool hasAwakened)
    {
        try
        {
            var entry = Generals.GetCCardState(before.m_id);
            if (ShowGrown(entry))
            {
                ShowStep(before, entry, hasAwakened, isAwakening: true);
            }
        }
        catch (Exception fault)
        {
            Log.Error($"card wakeup err : {fault}");
        }
        if (hasAwakened)
        {
            EventSys.Instance.AddEvent(Event.CardUpstarSuc);
        }
    }

    private void ShowStep(CCardSys.CCard before, CCardSys.CCardState after, bool isLast, bool isAwakening)
    {
        if (isLast)
        {
            Celebrate(before, after.m_card, isAwakening);
        }
        else
        {
            PlayZhulingFX();
        }
    }
}
