namespace Client;

/// <summary>
/// The small companions that a player adopts, alone or with a spouse. The server sends them on journeys, from which they bring gifts and
/// pictures; this keeps what it tells of them, and carries the player's wishes.
/// </summary>
[RegisterSystem(typeof(MiniHeroSys), isInitNeed: false)]
public sealed partial class MiniHeroSys : TCoreSystem<MiniHeroSys>, IInitializeable, IUpdateable, IResetable
{
    /// <summary>One for each kind, whether somebody owns it or not.</summary>
    public readonly List<MiniHeroData> MiniHeroTableDataList = [];

    /// <summary>Gifts that wait to be collected, by mini hero, oldest first.</summary>
    public readonly OrderedDictionary<long, List<SCTravelRewards>> m_rewardDic = [];

    private readonly List<MiniHeroData> _m_MiniHeroList = [];

    /// <summary>The mini hero that the open windows are about.</summary>
    private MiniHeroData? m_curMiniHero;

    public List<MiniHeroData> m_MiniHeroList => _m_MiniHeroList;

    private static EventSys Events => EventSys.Instance;

    public void Init()
    {
        InitTableDataList();
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TRAVEL_ADD_CARD, HandleAddNewMiniHero);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TRAVEL_CARD_ACTION, HandleMiniHeroStateChange);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TRAVEL_EQUIP, HandleMiniHeroEquipChange);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TRAVEL_UNEQUIP, HandleMiniHeroEquipChange);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TRAVEL_REWARDS_INFO, HandleMiniHeroRewardUpdate);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TRAVEL_MSG, OnMessage);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TRAVEL_ACTIVE_CARD, OnActivated);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TRAVEL_RENAME_CARD, OnRenamed);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_TRAVEL_REWARDS_GET, OnPicturesStored);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_TRAVEL_PIC_LEVEL_UP, OnPictureRaised);
        Events.AddHandler(Event.MiniHeroGotoAdopt, HandleGoToAdopt);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, "younghero", CheckPrimaryIconShowRedPoint);
        NoticeSys.Instance.RegisterCBByType(NoticeType.MiniHero, OnNoticeAccepted, null, null, true, "", "");
    }

    public void Update() { }

    public void Reset()
    {
        _m_MiniHeroList.Clear();
        m_rewardDic.Clear();
        m_curMiniHero = null;
    }

    public void InitTableDataList()
    {
        MiniHeroTableDataList.Clear();
        MiniHeroTableDataList.AddRange(TableLoader.Instance.All<ResTravelMonster>().Select(row => new MiniHeroData(row)));
    }

    /// <summary>Always the same list, in the order of the server.</summary>
    public List<MiniHeroData> GetMiniHeroList() => _m_MiniHeroList;

    public MiniHeroData? GetCurrentMiniHero() => m_curMiniHero;

    /// <param name="index">The place in the list; none outside of it.</param>
    public void SetCurrentMiniHero(int index) => m_curMiniHero = _m_MiniHeroList.ElementAtOrDefault(index);

    /// <summary>The place of a record in the list; 0 for one that isn't there.</summary>
    public int GetTheIndexOfMiniHeroInMyOwn(MiniHeroData miniHero) =>
        Math.Max(0, _m_MiniHeroList.FindIndex(owned => ReferenceEquals(owned.miniHeroID, miniHero.miniHeroID)));

    public MiniHeroData? GetMiniHeroByGuid(long guid) => _m_MiniHeroList.Find(owned => owned.miniHeroID?.guid == guid);

    public bool CheckHasType(int id) => _m_MiniHeroList.Exists(owned => owned.miniHeroID?.id == id);

    public bool CheckHasAnyMiniHero() => _m_MiniHeroList.Count > 0;

    /// <summary>Who would stay with whom: each goes with the parent it likes better, or else with the one who adopted it.</summary>
    public Dictionary<MiniHeroDivorceType, List<MiniHeroData>> GetDivorceMiniHeroList()
    {
        static bool StaysWithPlayer(MiniHeroData owned) => owned.master!.affinity == owned.partner!.affinity
            ? owned.buy_rid == CAccMgr.Instance.RID : owned.Own!.affinity > owned.Other!.affinity;
        var shared = _m_MiniHeroList.ToLookup(owned => owned is { master: not null, partner: not null } ? StaysWithPlayer(owned) : (bool?)null);
        return new() { [MiniHeroDivorceType.Belong_Mine] = [.. shared[true]], [MiniHeroDivorceType.Belong_Partner] = [.. shared[false]] };
    }

    /// <summary>Asks for the player's mini heroes, a page at a time.</summary>
    /// <param name="startIndex">The first one wanted, from 1; that one begins the list anew.</param>
    public void InitMiniHeroData(int startIndex)
    {
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TRAVEL_DATA, new() { travelData = new() { start = startIndex } }, OnData);
        Events.AddEvent(Event.MiniHeroDivorce);
    }

    public void SendAdoptReq(int id, LuaFunction? func) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TRAVEL_ADD_CARD, new() { travelAddCard = new() { id = id } }, answer =>
        {
            const int AdoptedText = 6200046;
            if (answer.body?.travelCardInfo is { } card)
            {
                _m_MiniHeroList.Add(new(card));
                BaseUI.ShowTips(AdoptedText);
            }
            func?.Call();
        });

    /// <summary>Takes a mini hero into the house, or sends it to stay with its relatives. Its bundle comes back to the bags.</summary>
    public void SendActiveReq(long guid, bool active, LuaFunction? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TRAVEL_ACTIVE_CARD, new() { traveActiveCard = new() { guid = guid, active = active } }, answer =>
        {
            GetMiniHeroByGuid(guid)?.isActive = active;
            if (answer.body?.travelCardInfo is { } card)
            {
                GetMiniHeroByGuid(card.guid)?.equipList = [];
            }
            Events.AddEvent(Event.ActiveStateChange);
            cb?.Call();
        });

    /// <summary>Buys something for the road. It arrives in the bag by itself.</summary>
    public void SendBuyItemReq(int id, int num, LuaFunction? cb) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TRAVEL_BUY, new() { item = new() { id = id, num = num } }, _ => cb?.Call());

    public void SendNameChangeReq(string newName, long guid, Action? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TRAVEL_RENAME_CARD, new() { travelRenameCard = new() { name = newName, guid = guid } }, answer =>
        {
            if (answer.body?.travelCardInfo is { } card)
            {
                TakeName(guid, card);
            }
            cb?.Invoke();
        });

    /// <param name="guid">Whose guest book.</param>
    /// <param name="messageID">A phrase. It comes back as news for both parents.</param>
    /// <param name="cb">Runs when it is written.</param>
    public void SendMessageReq(long guid, int messageID, Action? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_TRAVEL_ADD_MSG, new() { travelAddMsg = new() { guid = guid, id = messageID } }, _ => cb?.Invoke());

    /// <summary>The player has read a guest book.</summary>
    public void SendOpenMessageWindowReq(long guid, Action? cb) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TRAVEL_READ_MSG, new() { travelReadMsg = new() { guid = guid } }, _ =>
        {
            GetMiniHeroByGuid(guid)?.readTime = TimerSys.Instance.GetCurrentDateMTimes() / 1000;
            cb?.Invoke();
        });

    private static void HandleGoToAdopt()
    {
        const int AdoptionTask = 502600;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.MiniHeroMain_ui_window, false);
        if (TableLoader.Instance.Find<tarvo_resource.Task>(AdoptionTask) is { } task)
        {
            MapMgr.Instance.GoToNpc(task.npcID);
        }
    }

    private void OnNoticeAccepted(int place)
    {
        if (CheckHasAnyMiniHero())
        {
            BaseUI.OpenWindow(TarvoWindowEnum.MiniHeroMain_ui_window);
            NoticeSys.Instance.ClearNoticeByType(NoticeType.MiniHero);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.notice_ui_window, false);
        }
    }

    private void OnData(SCPackage answer)
    {
        if (answer.body?.travelData is not { } page)
        {
            return;
        }
        if (page.start == 1)
        {
            _m_MiniHeroList.Clear();
            m_rewardDic.Clear();
            // Those who have come home are announced anew.
            NoticeSys.Instance.ClearNoticeByType(NoticeType.MiniHero);
        }
        _m_MiniHeroList.AddRange(page.cards.Select(card => new MiniHeroData(card)));
        page.rewards.ForEach(UpdateReward);
        var next = page.start + page.cards.Count;
        // A page without any would be asked for again and again.
        if (page.cards.Count > 0 && next <= page.total_count)
        {
            InitMiniHeroData(next);
        }
    }

    private void HandleAddNewMiniHero(SCPackage push)
    {
        if (push.body?.travelCardInfo is { } card)
        {
            _m_MiniHeroList.Add(new(card));
        }
        Events.AddEvent(Event.MiniHeroNewAdd);
    }

    private void HandleMiniHeroStateChange(SCPackage push)
    {
        if (push.body?.travelCardInfo is not { action: { } action } card)
        {
            return;
        }
        foreach (var owned in _m_MiniHeroList.Where(owned => owned.miniHeroID?.guid == card.guid))
        {
            owned.m_state = action;
            owned.equipList = GenerateMiniHeroEquipList(card);
            foreach (var line in card.affinitys)
            {
                (line.rid == owned.master?.rid ? owned.master : owned.partner)?.affinity = line.affinity;
            }
        }
        Events.AddEvent(Event.MiniHeroTravelStateChange);
    }

    private void OnActivated(SCPackage push)
    {
        if (push.body?.travelCardInfo is { } card && GetMiniHeroByGuid(card.guid) is { } owned)
        {
            owned.isActive = card.active;
            Events.AddEvent(Event.ActiveStateChange);
        }
    }

    private void OnRenamed(SCPackage push)
    {
        if (push.body?.travelCardInfo is { } card)
        {
            TakeName(card.guid, card);
        }
    }

    private void TakeName(long guid, SCTravelCardInfo card)
    {
        if (GetMiniHeroByGuid(guid) is { } owned)
        {
            owned.name = card.name ?? "";
            Events.AddEvent(Event.MIniHeroNameChanged);
        }
    }

    private void OnMessage(SCPackage push)
    {
        if (push.body?.travelMsg is { } message)
        {
            AddToMessageList(message.guid, message);
        }
    }

    private void AddToMessageList(long guid, SCTravelMsg message)
    {
        const int OfAffinity = 8;
        if (GetMiniHeroByGuid(guid) is not { } owned)
        {
            return;
        }
        owned.messageList.Add(message);
        if (TableLoader.Instance.Find<ResTextRandom>(message.id)?.type == OfAffinity)
        {
            owned.aff_messageList.Add(message);
        }
        Events.AddEvent(Event.MIniHeroGotNewMessage);
    }
}
