using static Client.RedPacketSys.RedPacketPool;

namespace Client;

/// <summary>Red packets: sums that a player splits into shares, for his guild or for all to grab.</summary>
[RegisterSystem(typeof(RedPacketSys), isInitNeed: false)]
public sealed partial class RedPacketSys : TCoreSystem<RedPacketSys>, IInitializeable, IResetable, IUpdateable
{
    public const string ListWindow = "hongbao_ui_window";

    private const string SeedWindow = "hongbao_special_ui_window";
    private const int DayLimitText = (int)CS_ERRNO.ERRNO_REDPACKET_DAY_GET_COUNT_MAX;

    /// <summary>The window asks the server before it shows an empty list.</summary>
    public bool needSendRequest = true;

    /// <summary>The player has looked at the packets that he may send.</summary>
    public bool m_specialRPHasLook;

    /// <summary>The one whose record is shown, and the one on the banner.</summary>
    public RedPacket? m_OpeningRP, m_SelectingRP;

    public int time_last_get, day_get_count;

    private readonly Dictionary<int, RPCommandMsgRecord> m_RPThankMsgRecDic = [];
    private bool m_isShowing;

    /// <summary>How often a packet's pass phrase was seen in the chat.</summary>
    private readonly record struct RPCommandMsgRecord(bool HasSend, int OtherSendCount);

    private static RedPacketPool Pool => RedPacketPool.Instance;

    private static IList<RedPacket> Seeds => Pool.GetPoolList(Status.CanSend, RPSendPos.None)!.Packets;

    private static int day_get_maxcount => ConstantsData.GetIntValue(911508);

    private static int RPCommandMsgRecordMaxCount => ConstantsData.GetIntValue(911517);

    private static int m_needNotifyRPNum => Seeds.Count(seed => seed.Row?.needNotify == 1);

    public static ResRedPacket? GetResRedPacket(int id) => TableLoader.Instance.Find<ResRedPacket>(id);

    /// <summary>Grabs a packet, or asks for its pass phrase first.</summary>
    public static void Open(RedPacket packet, RPSendPos place)
    {
        if (!packet.isKouLing)
        {
            Instance.LookOrOpenRedPacketDetail(packet.uID, place, true);
        }
        else if (BaseUI.OpenWindow(TarvoWindowEnum.hongbao_password_ui_window))
        {
            LuaRootSys.Instance.Ask("hongbao_password_ui_window.SetOpenParams", packet.uID, place, true, packet.sendRootInfo?.content.content);
        }
    }

    public void Init()
    {
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.SC_REDPACKET_ADDUPDATESEED, push => RefreshCanSendList(push.body?.redPacketAddUpdateSeed?.content));
        net.RegisterMsgHandler(CS_CMD.SC_REDPACKET_REMOVESEED, push => RemoveCanSendList(push.body?.redPacketRemoveSeed?.uidSeed ?? 0));
        net.RegisterMsgHandler(CS_CMD.SC_REDPACKET_NEW, push => RefreshCanOpenList(push.body?.redPacketNew?.data));
        net.RegisterMsgHandler(CS_CMD.SC_REDPACKET_GOODLUCK, push => SendGoodLuckMsgToChat(push.body?.redPacketGoodLuck));
        net.RegisterMsgHandler(CS_CMD.SC_REDPACKET_CHATGETCMD, push => SendGetMsgToChat(push.body?.redPacketGetCmd));
        net.RegisterMsgHandler(CS_CMD.SC_REDPACKET_CHATTHANK, push => SendThankMsgToChat(push.body?.redPacketChatThank));
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, Reset5AM);
        EventSys.Instance.AddHandler(Event.Guild_StatusChange, hasGuild =>
        {
            if (!hasGuild)
            {
                Pool.ForgetGuild();
            }
        });
        NoticeSys.Instance.RegisterCBByType(
            NoticeType.RedPacket, static _ => BaseUI.OpenWindow(TarvoWindowEnum.hongbao_special_ui_window), _ => m_isShowing = false, () => m_isShowing = false,
            false, "", "");
    }

    public void Release() => Pool.Reset();

    public void Reset()
    {
        Pool.Reset();
        m_RPThankMsgRecDic.Clear();
        m_OpeningRP = null;
        m_SelectingRP = null;
        needSendRequest = true;
        m_isShowing = false;
        day_get_count = 0;
        m_specialRPHasLook = false;
    }

    public void Update()
    {
        if (Pool.Update())
        {
            OnSeedsChanged();
        }
    }

    public bool CheckNeedShowRedPoint(Status status, RPSendPos place) => Pool.GetPoolList(status, place)?.itemCount > 0;

    public bool CheckHasGoldRP() => Seeds.Any(seed => seed.IsGolden);

    public bool CheckHasGetRedPacket(RPResult? result) => result?.recPlayers.Exists(share => share.player?.rid == CAccMgr.Instance.RID) == true;

    public bool CheckHasGetRedPacket(RPGetResult? result) => result?.roleGetList.Exists(share => share.roleInfo?.rid == CAccMgr.Instance.RID) == true;

    /// <summary>0: it can be opened. 2: the player has had his share. 1: it is gone.</summary>
    public int CheckRedPacketIsNullOrHasGet(int uID, RPSendPos place) =>
        Pool.FindRP(Status.CanOpen, place, uID) != null ? 0 : CheckHasGetRedPacket(Pool.FindRP(Status.HasOpen, place, uID)?.recResult) ? 2 : 1;

    public bool CheckIsLegalKouling(string? text)
    {
        const int BannedText = 2610448;
        if (string.IsNullOrEmpty(text) || Version.Instance.CheckIsThailand() || Version.Instance.CheckIsVietnam()
            || !CChatSys.Instance.ChatHaveBannedWord(text))
        {
            return !string.IsNullOrEmpty(text);
        }
        BaseUI.ShowTips(BannedText);
        return false;
    }

    public string SecondToTimeStr(int t)
    {
        const int DaysText = 7760;
        t = Math.Max(t, 1);
        return string.Concat(new[] { t / 86400, t / 3600 % 24, t / 60 % 60, t % 60 }.Select((count, unit) =>
            count == 0 ? "" : (unit == 0 ? $"{count}" : $"{count:00}") + TextData.GetText(DaysText + unit)));
    }

    public void InitData(SCPackage? answer)
    {
        if (answer?.body?.redPacketSeedAllInfo is { } seeds)
        {
            (time_last_get, day_get_count) = (seeds.time_last_get, seeds.day_get_count);
            seeds.seedlist.ForEach(seed => Pool.AddRP(Status.CanSend, RPSendPos.None, RedPacket.Of(seed, seed.uidSeed)));
            EventSys.Instance.AddEvent(Event.RefreshSpecialRedPacket);
            SetRedPacketNotify();
        }
        answer?.body?.redPacketAlreadyGetRPListRsp?.dataList.ForEach(sent => File(sent, RPState.HasOpen));
    }

    public void Reset5AM(Dictionary<int, SCPackage> answers) =>
        InitData((answers as IReadOnlyDictionary<int, SCPackage>)?.GetValueOrDefault((int)CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW));

    public void SetRedPacketNotify()
    {
        const int TitleText = 2610403, MessageText = 3902;
        var isDue = m_needNotifyRPNum >= 1;
        if (!isDue && m_isShowing)
        {
            NoticeSys.Instance.CallClearCBByType(NoticeType.RedPacket);
        }
        else if (isDue && !m_isShowing)
        {
            NoticeSys.Instance.AddNoticeItemByType(
                NoticeType.RedPacket, TextData.GetText(TitleText), TimerSys.Instance.GetCurrentDate().ToString("HH:mm", CultureInfo.InvariantCulture),
                TextData.GetText(MessageText));
        }
        m_isShowing = isDue;
    }

    public void ShowMoreRedPacket(RPSendPos place) => RequestCanOpenList(place, false);

    /// <returns>True when the list is asked for; its answer opens the window.</returns>
    public bool CheckNeedSendNetRequest(RPSendPos place)
    {
        var isNeeded = needSendRequest && Pool.GetPoolList(Status.CanOpen, place)?.itemCount == 0;
        if (isNeeded)
        {
            RequestCanOpenList(place, true);
        }
        return isNeeded;
    }

    public void RequestCanOpenList(RPSendPos place, bool needOpenWindow)
    {
        if (Pool.GetPoolList(Status.CanOpen, place) is not { } held)
        {
            return;
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_REDPACKET_GETRPLIST, new() { redPacketGetRPList = new() { rpUid_begin = held.GetRedPacketByIndex(0)?.uID ?? 0, enPlace = (int)place } },
            answer =>
            {
                answer.body?.redPacketGetRPListRsp?.dataList.ForEach(sent => File(sent, RPState.CanOpen));
                needSendRequest = false;
                if (needOpenWindow)
                {
                    BaseUI.OpenWindow(TarvoWindowEnum.hongbao_ui_window, (int)place);
                }
                else
                {
                    Refresh(false, ListWindow);
                }
            });
    }

    /// <param name="isOpen">Grabs a share; else only looks who got what.</param>
    public void LookOrOpenRedPacketDetail(int uID, RPSendPos place, bool isOpen)
    {
        if (isOpen && day_get_count >= day_get_maxcount)
        {
            BaseUI.ShowTips(DayLimitText);
            return;
        }
        CNetSys.Instance.SendNetMsg(
            isOpen ? CS_CMD.CS_REDPACKET_GET : CS_CMD.CS_REDPACKET_LOOK,
            isOpen ? new() { redPacketGet = new() { rpUid = uID, enPlace = (int)place } }
                : new() { redPacketLook = new() { rpUid = uID, enPlace = (int)place } },
            answer => OnDetail(answer.body?.redPacketLookDetailRsp?.rpRootInfo, place, isOpen), true, answer => OnRefused(answer, uID, place));
    }

    public void SendRedPacket(int money, int num, int configID, bool hasKouling, string content, RPSendPos place, int uidSeed)
    {
        var type = GetResRedPacket(configID)?.type ?? 0;
        tarvo.RPSendContent packet = new()
        {
            enType = type,
            uidSeed = uidSeed,
            enPlace = (int)place,
            money = new() { count = money },
            count = num,
            bCmd = hasKouling,
            content = content
        };
        WindowRoot.SendNetRequest(CS_CMD.CS_REDPACKET_SEND, new() { redPacketSend = new() { data = packet } }, _ =>
        {
            if (type != (int)RPType.Kouling)
            {
                RemoveCanSendList(uidSeed);
            }
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.hongbao_edit_ui_window, false);
            Refresh(true, ListWindow);
            if (place switch { RPSendPos.World => "发放世界红包", RPSendPos.Guild => "发放帮派红包", _ => null } is { } name)
            {
                DataEyeSys.Instance.SendCustomEvent(name);
                DataEyeSys.Instance.SendTarvoEventData("红包", name);
            }
        });
    }

    public void SendThankMsg(int uID, RPSendPos place, int type)
    {
        const int FirstThanks = 230, Thanks = 3, WeddingThanks = 339;
        static void Leave()
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.hongbao_record_ui_window, false);
            Refresh(false, ListWindow);
        }

        Leave();
        var words = type == (int)RPType.Wedding ? WeddingThanks : FirstThanks + Dice.Shared.Next(Thanks);
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_REDPACKET_SENDGETMSG, new() { redPacketSendGetMsg = new() { msgID = words, rpUid = uID, enPlace = (int)place } }, static _ => Leave(),
            needPopErrWindow: false);
    }

    public bool CanReceiveCommandMsg(int uID, bool isMyself) =>
        !m_RPThankMsgRecDic.TryGetValue(uID, out var seen) || (isMyself ? !seen.HasSend : seen.OtherSendCount < RPCommandMsgRecordMaxCount - 1);

    public void AddCommandRecord(int uID, bool isMyself)
    {
        var seen = m_RPThankMsgRecDic.GetValueOrDefault(uID);
        m_RPThankMsgRecDic[uID] = new(seen.HasSend || isMyself, seen.OtherSendCount + (isMyself ? 0 : 1));
    }

    public void SendRedPacketMsgToChat(object message, RPMsgType type) => CChatSys.Instance.AddRedPacketMsg(message, type);

    private static void Refresh(bool fromTop, string window) => EventSys.Instance.AddEvent(Event.RefreshRedPacket, fromTop, window);

    private static RedPacket File(tarvo.RPSendRootInfo sent, RPState state)
    {
        var packet = RedPacket.Of(sent, state);
        Pool.AddRP(state == RPState.CanOpen ? Status.CanOpen : Status.HasOpen, packet.Place, packet);
        return packet;
    }

    /// <summary>Also from the banner, should it still offer the packet.</summary>
    private static void Remove(int uID, RPSendPos place)
    {
        Pool.RemoveRP(Status.CanOpen, place, uID);
        Pool.RemoveRP(Status.HasOpen, place, uID);
        if (Instance.m_SelectingRP is { } offered && (offered.uID, offered.Place) == (uID, place))
        {
            EventSys.Instance.AddEvent(Event.HideRedPacketInPrimaryWindow);
        }
    }

    private static void MoveToOpened(RedPacket packet, RPSendPos place)
    {
        Remove(packet.uID, place);
        Pool.AddRP(Status.HasOpen, place, packet);
        Refresh(false, ListWindow);
    }

    private static void SendThankMsgToChat(SCRedPacketChatThank? thanks)
    {
        if (thanks?.sendRootInfo?.roleInfo is { } sender && sender.rid == CAccMgr.Instance.RID
            && TableLoader.Instance.Find<SystemInformation>(thanks.chatID) is { } words)
        {
            EventSys.Instance.AddEventNow(
                Event.UI_Msg_AddBarragme,
                new ChatMessage
                {
                    type = 1,
                    msg = TextData.GetText(words.information, $"[4be432]{TextMarkup.Defuse(sender.name)}[-]"),
                    name = thanks.senderInfo?.name ?? ""
                });
        }
    }

    private void OnSeedsChanged()
    {
        SetRedPacketNotify();
        EventSys.Instance.AddEvent(Event.RefreshSpecialRedPacket);
        Refresh(true, SeedWindow);
    }

    private void RefreshCanSendList(RPSeedRoot? seed)
    {
        Pool.AddRP(Status.CanSend, RPSendPos.None, seed == null ? null : RedPacket.Of(seed, 0));
        OnSeedsChanged();
    }

    private void RemoveCanSendList(int uidSeed)
    {
        if (Pool.FindRP(Status.CanSend, RPSendPos.None, uidSeed) != null)
        {
            Pool.RemoveRP(Status.CanSend, RPSendPos.None, uidSeed);
            OnSeedsChanged();
        }
    }

    private void RefreshCanOpenList(tarvo.RPSendRootInfo? sent)
    {
        if (sent != null)
        {
            EventSys.Instance.AddEventNow(Event.ShowNewRedPacketInPrimaryWindow, File(sent, RPState.CanOpen));
            EventSys.Instance.AddEventNow(Event.UI_Msg_handleRedPointOfGongHui);
            SendRedPacketMsgToChat(sent, RPMsgType.SendRP);
            Refresh(false, ListWindow);
        }
    }

    /// <summary>A packet has been emptied.</summary>
    private void SendGoodLuckMsgToChat(SCRedPacketGoodLuck? luck)
    {
        if (luck?.sendRootInfo?.content is not { } what)
        {
            return;
        }
        SendRedPacketMsgToChat(luck, RPMsgType.BestLuck);
        if (Pool.FindRP(Status.CanOpen, (RPSendPos)what.enPlace, what.uidRP) is { } held)
        {
            MoveToOpened(held with
            {
                state = RPState.HasOpen,
                type = what.enType,
                enState = what.enState,
                isKouLing = what.bCmd,
                sendRootInfo = new(luck.sendRootInfo)
            }, (RPSendPos)what.enPlace);
        }
    }

    private void SendGetMsgToChat(SCRedPacketChatGetCmd? line)
    {
        var isMyself = line?.senderInfo?.rid == CAccMgr.Instance.RID;
        if (line?.sendRootInfo?.content is { bCmd: true, uidRP: var id } && CanReceiveCommandMsg(id, isMyself))
        {
            AddCommandRecord(id, isMyself);
            SendRedPacketMsgToChat(line, RPMsgType.OpenRP);
        }
    }

    private void OnDetail(RPRootInfo? whole, RPSendPos place, bool isGrabbed)
    {
        if (whole == null)
        {
            return;
        }
        m_OpeningRP = RedPacket.Of(whole);
        if (isGrabbed)
        {
            MoveToOpened(m_OpeningRP, place);
            day_get_count++;
        }
        else
        {
            Pool.SetRP(Status.HasOpen, place, m_OpeningRP);
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_handleRedPointOfGongHui);
        BaseUI.OpenWindow(TarvoWindowEnum.hongbao_record_ui_window, CheckHasGetRedPacket(whole.getResult) ? 1 : 0);
    }

    private void OnRefused(SCPackage? answer, int uID, RPSendPos place)
    {
        var detail = answer?.body?.redPacketLookDetailRsp;
        switch ((CS_ERRNO?)answer?.head?.errno)
        {
            case CS_ERRNO.ERRNO_REDPACKET_GETEND when detail?.rpRootInfo is { } whole:
                MoveToOpened(RedPacket.Of(whole), place);
                break;
            case CS_ERRNO.ERRNO_REDPACKET_DAY_GET_COUNT_MAX:
                day_get_count = detail?.day_get_count ?? day_get_maxcount;
                BaseUI.ShowTips(DayLimitText);
                break;
            case CS_ERRNO.ERRNO_REDPACKET_NOT_EXIST_RP:
                Remove(uID, place);
                Refresh(false, ListWindow);
                break;
            default:
                Log.Info("红包错误码(服务器返回): RedPacketError :  " + answer?.head?.errno);
                break;
        }
    }
}
