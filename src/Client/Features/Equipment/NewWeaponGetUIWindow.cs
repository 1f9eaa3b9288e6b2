namespace Client;

/// <summary>Offers one thing that has just come. After five seconds a piece is put on and a general joins the line-up; an item stays unused.</summary>
public sealed class NewWeaponGetUIWindow : ItemWindow
{
    private const int Seconds = 5, WearInText = 2319, WearText = 2320, UseText = 2925, JoinInText = 1012, JoinText = 61102;
    private const int PieceTitle = 103054, ItemTitle = 103055, GeneralTitle = 103061, PowerText = 4014015, AtLeastText = 4014104;
    private const int TooYoungText = 558;

    private static EquipData? m_ed;
    private static EquipPos m_pos;
    private static BagItem? m_bi;
    private static CardState? m_card;
    private static int m_taskId = -1, m_gain;
    private static bool isTaskItem;

    private int m_leftTime = -1;
    private bool m_isTimeToEquip;

    protected override int SpecialDepth => 950;

    /// <summary>The offer belongs to the main screen: it would lie over a fight, the menu, or a window that is open.</summary>
    internal static bool IsInTheWay => TarvoWindowMgr.Instance is { } windows
        && (PopupWindowManager.IsFightOn || windows.IsWindowInUse() || windows.CheckWindowOpen(TarvoWindowEnum.bingqi_main_ui_window)
            || HandlePrimaryWindow.IsMenuShown || HandlePrimaryWindow.IsGrowListShown);

    private static EquipSys Equipment => EquipSys.Instance;

    public static void SetEquipData(EquipData ed, EquipPos pos)
    {
        GiveWay();
        m_ed = ed;
        m_pos = pos;
        m_bi = null;
        m_card = null;
        m_gain = Equipment.GetGain(ed, pos);
    }

    public static void SetCardData(CCardSys.CCard card)
    {
        GiveWay();
        (m_ed, m_bi, m_card) = (null, null, CCardSys.Instance.GetCardStateById(card.m_id));
    }

    public static void SetBagItem(BagItem bi)
    {
        GiveWay();
        m_ed = null;
        m_pos = EquipPos.None;
        m_bi = bi;
        m_card = null;
    }

    public static BagItem? GetBagItem() => m_bi;

    /// <summary>Using the item does a task.</summary>
    public static void SetTaskId(int taskId) => (m_taskId, isTaskItem) = (taskId, true);

    public override void InitWindow(bool open, int state)
    {
        if (!open && IsClearedAway(state))
        {
            GiveWay();
        }
        base.InitWindow(open, state);
        StopRoutine(nameof(Equip));
        StopRoutine(nameof(CountDown));
        if (open)
        {
            InitWindowDetail();
            return;
        }
        if (state != 0)
        {
            m_ed?.m_remind = false;
        }
        m_ed = null;
        m_bi = null;
        m_taskId = -1;
        isTaskItem = false;
        m_leftTime = -1;
        m_isTimeToEquip = false;
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn2")
        {
            OnBtn2Clicked();
        }
        else if (obj.Name == "closebtn")
        {
            if (m_bi != null)
            {
                Equipment.LetPass(m_bi);
            }
            Equipment.ClearNeedRemindItem();
            CCardSys.Instance.ClearNeedRemindCard();
            if (m_card != null)
            {
                CCardSys.Instance.NoteWhoStaysHome();
            }
            CloseSelf();
        }
    }

    /// <summary>Master Yun lets the player press something else only.</summary>
    private bool IsOutOfReach => NewPlayerGuideSys.m_needLockBtn && NewPlayerGuideSys.Instance.IsExecutingGuide()
        && m_needClickWindow != TarvoWindowEnum.None && m_needClickWindow != m_currentWindowEnum;

    protected override void OnFrame()
    {
        base.OnFrame();
        SetActive("animation_ui_roo", m_bi == null || !IsOutOfReach);
        if (m_open && !isTaskItem && IsInTheWay)
        {
            GiveWay();
            CloseSelf();
        }
        else if (m_isTimeToEquip && NewPlayerGuideSys.Instance.GetCurGuide() is not (250 or 8000 or 8001 or 3850 or 3900 or 3950, _))
        {
            EquipByTime();
        }
    }

    private static void OpenPackage(ResItem? row, int since)
    {
        HandlePriceBagWindow.InitData(row, null, true, since, false);
        OpenWindow(TarvoWindowEnum.pricebag_ui_window);
    }

    private static void UseToken(int id)
    {
        var series = (id % EquipSys.FirstToken) + 1;
        if (id == EquipSys.LastToken && HeroLevel < EquipSys.LastTokenLevel)
        {
            ShowTips(TooYoungText);
        }
        else if (Equipment.CheckHasUnlockWeapon(series))
        {
            ShowTips(EnumText.ET_S_UNLOCKED);
        }
        else
        {
            WeaponUnlockUIWindow.SetData(series);
            OpenWindow(TarvoWindowEnum.weapon_unlock_ui_window);
        }
    }

    private static void UseGift(ResItem row) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE, new() { bagGiftUseReq = new() { id = row.ID, num = 1 } }, _ =>
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        var text = TextData.GetText(EnumText.ET_NeedsLevel, $"{row.attr.FirstOrDefault()}");
        ShowTips(text);
        TaskSys.Instance.AddChatSysMsgItem(text);
    });

    /// <summary>What the server has handed out and the item table doesn't know.</summary>
    private static void UsePackage(int id)
    {
        var info = SvrPackageData.Instance.GetPackInfoFromDic(id);
        if (info?.gifttype == (int)ITEM_TYPE.TYPE_WeaPonSLBag)
        {
            HandleOptionalBagWindow.OpenWeaponSelectPriceBagWin(id, false);
        }
        else if (AwardItemSys.Instance.GetAwradItemByID(id) == null)
        {
            return;
        }
        else if (info?.gifttype == (int)ItemTypes.OfferPackage)
        {
            OpenWindow(TarvoWindowEnum.tehui_present_ui_window, 0, (object?)Bag.GetItemPackage(id) ?? info);
        }
        else if (info?.gifttype != (int)ItemTypes.TimeGift)
        {
            OpenPackage(SvrPackageData.Instance.GetResItem(id), 0);
        }
        else if (AwardItemSys.Instance.GetWeaponBagItemByID(id) is { m_item: { } row } entry)
        {
            OpenPackage(row, entry.m_gettime);
        }
    }

    private void InitWindowDetail()
    {
        SetGray(GetTrans("btn2"), false);
        (m_isTimeToEquip, m_leftTime) = (false, Seconds);
        SetActive("fx_xinzhuangbei_ui", isTaskItem);
        SetActive("zdl", m_ed != null);
        Write(Node, "title", TextData.GetText(m_ed != null ? PieceTitle : m_bi != null ? ItemTitle : GeneralTitle));
        var row = m_ed?.m_tableData ?? (m_bi == null ? null : EquipSys.GetEquipConfig(m_bi.id));
        if (row != null)
        {
            ShowItem(Node, "ico", "quality", row);
            // A piece that is not identified turns out to give more.
            Write(GetTrans("zdl"), "word", TextData.GetText(m_ed?.m_bIfPolished == false ? AtLeastText : PowerText));
            Write(GetTrans("zdl"), "value", $"{m_gain:+0;-0}");
        }
        else if (m_bi != null)
        {
            row = SvrPackageData.Instance.GetResItem(m_bi.id);
            SetSprite(GetTrans("ico"), AwardItemSys.Instance.GetAwradItemByID(m_bi.id)?.ico);
            SetQulity(GetTrans("quality"), row?.quality ?? 1);
        }
        else if (m_card != null)
        {
            SetSprite(GetTrans("ico"), m_card.icon);
            SetQulity(GetTrans("quality"), m_card.quality);
        }
        Write(Node, "name", row?.ColouredName ?? m_card?.name ?? "");
        CountSecond();
        StartRoutine(CountDown(), nameof(CountDown));
    }

    /// <summary>Its seconds begin with the opening, so that the first one is whole.</summary>
    private IEnumerator CountDown()
    {
        while (m_leftTime >= 0)
        {
            yield return Wait.Seconds(1);
            CountSecond();
        }
    }

    private void CountSecond()
    {
        if (m_leftTime < 0)
        {
            return;
        }
        // Nothing slips away behind a question, nor a gift while the player is being taught.
        var waits = QuestionSys.Instance.IsAnswerDue || (m_ed != null && NewPlayerGuideSys.Instance.GetCurGuide() is (250, 6) or (8001, _))
            || (m_bi != null && NewPlayerGuideSys.Instance.IsExecutingGuide());
        var (counting, due) = m_ed != null ? (WearInText, WearText) : m_bi != null ? (UseText, UseText) : (JoinInText, JoinText);
        Write(GetTrans("btn2"), "label", m_leftTime > 0 && !waits ? $"{TextData.GetText(counting).TrimEnd()} ({m_leftTime})" : TextData.GetText(due));
        m_isTimeToEquip = !waits && m_leftTime-- == 0;
    }

    /// <summary>What is on offer has had no answer yet: it is offered again as soon as the screen is free.</summary>
    private static void GiveWay()
    {
        if (isTaskItem || CAccMgr.Instance is not { HasPlayer: true }
            || TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.new_weapon_get_ui_window) is not { m_open: true })
        {
            return;
        }
        var (piece, general, item) = (m_ed, m_card, m_bi);
        (m_ed, m_card, m_bi) = (null, null, null);
        if (general != null)
        {
            CCardSys.Instance.SuggestAgain(general.ID);
            return;
        }
        if (item != null)
        {
            Equipment.AddNeedRemindItem(item);
        }
        piece?.m_remind = false;
        Equipment.RemindNext();
    }

    private void EquipByTime()
    {
        m_isTimeToEquip = false;
        if (m_bi != null)
        {
            Equipment.LetPass(m_bi);
            // Who lets one thing pass finds the others in his bag, too.
            CloseSelf();
            Equipment.CheckHasBetterEquip(isCheckLevel: false);
            return;
        }
        SetGray(GetTrans("btn2"), true);
        if (m_ed != null)
        {
            StartRoutine(Equip(), nameof(Equip));
        }
        else
        {
            OnBtn2Clicked();
        }
    }

    private IEnumerator Equip()
    {
        yield return Wait.Seconds(0.5f);
        if (m_ed != null)
        {
            Wear(m_ed, m_pos, isWished: false);
        }
    }

    private void OnBtn2Clicked()
    {
        if (m_ed is { } piece)
        {
            var pos = m_pos;
            if (piece.m_tableData?.pos == (int)EquipPos.MainWeapon && !Equipment.CheckHasUnlockWeapon(piece))
            {
                HandleErrorWindow.m_yesTextID = (int)EnumText.ET_LearnIt;
                HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_WeaponNotLearnt), () =>
                {
                    WeaponUnlockUIWindow.SetData(piece, pos);
                    OpenWindow(TarvoWindowEnum.weapon_unlock_ui_window);
                });
            }
            Wear(piece, pos, isWished: true);
        }
        else if (m_bi is { } item)
        {
            UseItem(item);
        }
        else
        {
            if (m_card != null)
            {
                HandlNewCardSelectWindow.PickFight(CCardSys.Instance.GetCCardState(m_card.ID));
            }
            CloseSelf();
        }
    }

    private void Wear(EquipData piece, EquipPos pos, bool isWished)
    {
        if (!Equipment.CheckCanWearEquip(piece, pos) || !Equipment.IsLegalEquip(piece))
        {
            CloseSelf();
            Equipment.RemindNext();
        }
        else if (piece.m_bIfPolished)
        {
            PutOn();
        }
        else
        {
            Equipment.ReqCheckupEquip(piece, _ => PutOn(), 0);
        }

        void PutOn()
        {
            Equipment.ReqWearEquip(piece, pos, _ => Equipment.RemindNext(), checkInherit: true, isWished);
            if (ReferenceEquals(m_ed, piece) && !IsDestroyed)
            {
                CloseSelf();
            }
        }
    }

    private void UseItem(BagItem item)
    {
        if (m_taskId > 0 && isTaskItem && TableLoader.Instance.Find<Task>(m_taskId) is { } task)
        {
            TaskSys.Instance.SetTaskProgress(task, task.completeTimes);
        }
        if (EquipSys.GetEquipConfig(item.id) is { Kind: ITEM_TYPE.TYPE_BubbleAcitveTicket } ticket)
        {
            (m_taskId, isTaskItem) = (-1, false);
            AskForBubble(ticket);
            return;
        }
        CloseSelf();
        if (EquipSys.GetEquipConfig(item.id) is not { } row)
        {
            UsePackage(item.id);
            return;
        }
        TarvoWindowEnum? leadsTo = item.id switch
        {
            41002 or 41003 => TarvoWindowEnum.zhaomuEquip_ui_window,
            41004 or 41005 => TarvoWindowEnum.zhaomuWujiang_ui_window,
            41006 or 41007 => TarvoWindowEnum.zhaomuPet_ui_window,
            _ => row.Kind == ITEM_TYPE.TYPE_MysteryKey ? TarvoWindowEnum.Mystery_ui_window : null,
        };
        if (leadsTo is { } window)
        {
            OpenWindow(window);
            return;
        }
        switch (row.Kind)
        {
            case ITEM_TYPE.TYPE_FixBag or ITEM_TYPE.TYPE_TimeLimitAward or ItemTypes.TimeGift:
                OpenPackage(row, item.gettime);
                break;
            case ITEM_TYPE.TYPE_Tehui or ItemTypes.OfferPackage:
                OpenWindow(TarvoWindowEnum.tehui_present_ui_window, 0, Bag.GetItemPackage(row.ID));
                break;
            case ITEM_TYPE.TYPE_RandomBag or ITEM_TYPE.TYPE_AdaptLevelBox or ITEM_TYPE.TYPE_WeaPonSLBag:
                Bag.OpenGift(row);
                break;
            case ITEM_TYPE.TYPE_Pet when row.attr is [var pet, _, ..]:
                PetSys.Instance.PetSummonReq(pet);
                break;
            case ITEM_TYPE.TYPE_ForUse:
                UseGift(row);
                break;
            case ITEM_TYPE.TYPE_Avatar:
                FashionSys.Instance.JihuoFashion(row.avatarID, false);
                break;
            case ItemTypes.WeaponLesson:
                UseToken(row.ID);
                break;
        }
        _ = Equipment.CheckHasCanUseItem() || Equipment.CheckHasBetterEquip(isCheckLevel: false);
    }

    private static void AskForBubble(ResItem ticket)
    {
        var bubble = CChatSys.Instance.GetResByBubbleId(ticket.attr.FirstOrDefault())?.name;
        var lasts = ticket.attr is [_, > 0 and var seconds, ..] ? TarvoTools.GetLeftTimeStrSplitByADay(seconds, false, false)
            : TextData.GetText(EnumText.ET_ForGood);
        HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_UseLook, ticket.name, $"{bubble}({lasts})"), () => Bag.UseItem(ticket.ID, Used),
            title: TextData.GetText(EnumText.ET_OneMoment));

        static void Used()
        {
            CChatSys.Instance.RefreshChatData();
            ShutWindow(TarvoWindowEnum.new_weapon_get_ui_window);
            ShowTips(EnumText.ET_LookUsed);
        }
    }
}
