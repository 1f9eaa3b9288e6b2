namespace Client;

/// <summary>The hero's equipment: the piece in each of his ten slots, those in the bag, and the series of weapons that he has learnt.</summary>
[RegisterSystem(typeof(EquipSys), isInitNeed: false)]
public sealed partial class EquipSys : TCoreSystem<EquipSys>, IInitializeable, IResetable
{
    /// <summary>The weapon of those who have none.</summary>
    public const int FirstWeapon = 891000;

    public const int ArmourSlots = 8, Slots = 10;

    private const int Plain = -1, AnyIdentifier = -1, LargestStack = 1000, RemindLevelConstant = 909611, PolishLimitConstant = 909601;
    private const int SlowRewardSource = 150821;
    private const float SlowRewardSeconds = 4.5f;

    private readonly List<int> m_activedWeapons = [];
    private readonly Dictionary<int, bool> m_swapedWeapons = [];

    /// <summary>Key 0 is the bag; keys 1 to 10 hold one piece each, or an empty one. Null before the server has told.</summary>
    private Dictionary<int, List<EquipData>>? m_equipDatas;
    private bool m_netError;
    private int mTimerSeq = -1;

    /// <summary>How often the character window was drawn.</summary>
    public int m_clickedUpgrade { get; set; }

    /// <summary>What the player has chosen when he was asked about inheriting.</summary>
    public bool? mIsAutoInheritEquip { get; set; }

    /// <summary>The worn piece whose growth may go on to its successor, and that one.</summary>
    internal (EquipData Source, EquipData Target)? Inheritance { get; set; }

    /// <summary>The next piece that comes was taken off on purpose.</summary>
    public bool isPutOffEqiup { get; set; }

    public int MaxStarLevel { get; private set; } = 15;

    /// <summary>The best suit that the hero has ever worn.</summary>
    public int historyMaxStarLevel { get; set; }

    public List<float> PolishAttrQuaLimit { get; private set; } = [];

    private static int HeroLevel => CAccMgr.Instance.Level;

    private List<EquipData> Spare => m_equipDatas?.GetValueOrDefault(0) ?? [];

    public void Init()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_EQUIP_GET_PUSH, OnGetNewEquip);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_EQUIP_DEL_PUSH, OnDelUnEquip);
        EventSys.Instance.AddHandler(Event.EnterStateFinish, OnChangeState);
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, OnPlayerLevelUp);
        EventSys.Instance.AddHandler(Event.NetReconnectSuccess, OnReconnected);
        m_clickedUpgrade = 0;
        PolishAttrQuaLimit = [.. Enumerable.Range(PolishLimitConstant, 4).Select(id => ConstantsData.GetValue(id))];
        InitEquipMakeMenus();
        InitRedPoints();
        MaxStarLevel = ConstantsData.GetIntValue(EnumConstants.Equip_MaxStarLevel);
    }

    public void Reset()
    {
        ResetEquipDatas();
        m_activedWeapons.Clear();
        m_swapedWeapons.Clear();
        _busy.Clear();
        ClearNeedRemindItem();
        _passed.Clear();
        CancelDelayedCheck();
        _signOuts++;
        m_equipDatas = null;
        mIsAutoInheritEquip = null;
        Inheritance = null;
        m_clickedUpgrade = 0;
        historyMaxStarLevel = 0;
        m_hasNewWeaponWindowWait = m_netError = isPutOffEqiup = false;
    }

    public void OnPlayerLevelUp() => _ = CheckHasBetterEquip(isCheckLevel: true) || CheckHasCanUseItem();

    public void CheckCanEquipedOnLevelUp() => OnPlayerLevelUp();

    public bool IsEligible() => true;

    public Dictionary<int, List<EquipData>>? GetEquipDatas() => m_equipDatas;

    public void ResetEquipDatas()
    {
        Spare.Clear();
        for (var pos = 1; pos <= Slots; pos++)
        {
            DelEquipedEquip((EquipPos)pos);
        }
    }

    public void AddEquipedEquip(Equip e)
    {
        EquipData piece = new(e) { m_bIfPolished = false };
        SetPolish(piece, e.extraAttr);
        AddEquipedEquip(piece, (EquipPos)e.pos);
    }

    public void AddEquipedEquip(int equipID, EquipPos pos, int strengthLevel, int awake) =>
        AddEquipedEquip(new EquipData(equipID, 0, strengthLevel, (int)pos, awake), pos);

    /// <summary>The slot gets a copy.</summary>
    public void AddEquipedEquip(EquipData e, EquipPos pos)
    {
        if (m_equipDatas == null)
        {
            return;
        }
        EquipData worn = new(e) { m_pos = (int)pos };
        worn.m_equipID.case_id = 0;
        m_equipDatas[(int)pos] = [worn];
        EventSys.Instance.AddEventNow(Event.EquipUpdate);
    }

    public void AddUnEquipedEquip(EquipData ue)
    {
        if (m_equipDatas == null || (ue.m_equipID.case_id > 0 && GetUnEquipedEquip(ue.m_equipID) != null))
        {
            return;
        }
        m_equipDatas.TryAdd(0, []);
        if (ue.m_equipID.case_id > 0 || !Spare.Exists(piece => ReferenceEquals(piece, ue)))
        {
            ue.m_pos = 0;
            Spare.Add(ue);
        }
    }

    public void AddUnEquipedEquip(UEquip ue, bool isLoginReq) => AddUnEquipedEquip(new EquipData(ue) { m_remind = IsKnown(isLoginReq) });

    public void addOriginEquip(OriginEquip e, bool isLoginReq)
    {
        for (var i = 0; i < Math.Min(e.num, LargestStack); i++)
        {
            AddUnEquipedEquip(new EquipData(e.id, Plain, isNewGet: false) { m_remind = IsKnown(isLoginReq) });
        }
    }

    public bool DelEquipedEquip(EquipPos pos)
    {
        var piece = GetEquipedEquip(pos);
        piece?.Reset();
        piece?.m_pos = (int)pos;
        return piece != null;
    }

    public bool DelEquipedEquip(Equip e) => DelEquipedEquip((EquipPos)e.pos);

    public bool DelUnEquipedEquip(int equipID, int caseID, int identifier)
    {
        var index = Spare.FindIndex(piece => HasKey(piece, equipID, caseID) && (identifier == AnyIdentifier || piece.m_identifier == identifier));
        if (index >= 0)
        {
            Spare.RemoveAt(index);
        }
        return index >= 0 || m_equipDatas is not { Count: > 0 };
    }

    public bool DelUnEquipedEquip(EquipId? key) => key == null || DelUnEquipedEquip(key.equip_id, key.case_id, AnyIdentifier);

    public bool DelUnEquipedEquip(EquipData? piece) =>
        piece == null || DelUnEquipedEquip(piece.m_equipID.equip_id, piece.m_equipID.case_id, piece.m_identifier);

    public void SetSwapedWeapon(WeaponSwapType type, bool value) => m_swapedWeapons[(int)type] = value;

    public bool GetSwapedWeapon(WeaponSwapType type) => m_swapedWeapons.GetValueOrDefault((int)type);

    public void ReqEquipData(NetMsgCallBack? onSend) => Send(CS_CMD.CS_LOGIC_CMD_EQUIP_DATA, new(), answer =>
    {
        m_netError = false;
        OnReqEquipData(answer);
        onSend?.Invoke(answer);
    });

    /// <summary>Fetches the pieces with a state of their own, from a page to the last.</summary>
    public void ReqEquipData(int page, NetMsgCallBack? onSend) => Send(CS_CMD.CS_LOGIC_CMD_EQUIP_PAGE, new() { equipPage = new() { page = page } }, answer =>
    {
        if (answer.body?.equipPage is not { } part)
        {
            return;
        }
        part.unequips.ForEach(piece => AddUnEquipedEquip(piece, isLoginReq: true));
        onSend?.Invoke(answer);
        if (page < part.page_count)
        {
            ReqEquipData(page + 1, onSend);
        }
    });

    public void OnReqEquipData(SCPackage? msg)
    {
        if (msg?.body?.equipInfoRsp is not { } info)
        {
            return;
        }
        historyMaxStarLevel = info.suit_id;
        m_equipDatas ??= [];
        ResetEquipDatas();
        info.equips.ForEach(AddEquipedEquip);
        info.items.ForEach(stack => addOriginEquip(stack, isLoginReq: true));
        info.unequips.ForEach(piece => AddUnEquipedEquip(piece, isLoginReq: true));
        m_equipDatas.TryAdd(0, []);
        foreach (var pos in Enumerable.Range(1, Slots).Where(pos => !m_equipDatas.ContainsKey(pos)))
        {
            AddEquipedEquip(0, (EquipPos)pos, 0, 0);
        }
        m_activedWeapons.Clear();
        m_activedWeapons.AddRange(info.active_weapon);
        SetSwapedWeapon(WeaponSwapType.InBattle, false);
        SetSwapedWeapon(WeaponSwapType.PVP, info.swaps.Contains((int)WeaponSwapType.PVP));
    }

    /// <summary>After a general error nobody knows what the server has done: all is fetched again, once.</summary>
    public void OnNetError(SCPackage? msg)
    {
        if (msg?.head?.errno == -1 && !m_netError)
        {
            m_netError = true;
            FetchAll();
        }
    }

    internal void OnGetNewEquip(SCPackage msg)
    {
        if (msg.body?.equipGetPush is not { } push)
        {
            return;
        }
        foreach (var piece in push.items.SelectMany(item =>
            Enumerable.Range(0, Math.Max(item.num, 0)).Select(_ => new EquipData(item.id, Plain, isNewGet: true))))
        {
            AddUnEquipedEquip(piece);
            if (piece.m_isNeedAutoIdentify && m_equipDatas != null)
            {
                Identify(piece, _ => piece.m_bIfPolished = true, (int)ITEM_TYPE.TYPE_Weapon, byItself: true);
            }
        }
        TaskSys.Instance.ShowGettedRewardItems(push.items, showSysMsg: true);
        foreach (var record in push.cases.Where(record => record.case_id != 0))
        {
            // What the player has just taken off isn't offered to him again.
            AddUnEquipedEquip(new EquipData(record) { m_remind = isPutOffEqiup });
        }
        if (push.items is [{ source: SlowRewardSource }, ..])
        {
            CancelDelayedCheck();
            mTimerSeq = TimerSys.Instance.AddTimerEventByLeftTime(
                () =>
                {
                    mTimerSeq = -1;
                    CheckHasBetterEquip(isCheckLevel: false);
                },
                SlowRewardSeconds);
        }
        else
        {
            CheckHasBetterEquip(isCheckLevel: false);
        }
        isPutOffEqiup = false;
        EventSys.Instance.AddEvent(Event.MsgOnGetNewEquip);
        OnSpareChanged();
    }

    internal void OnDelUnEquip(SCPackage msg)
    {
        if (msg.body?.equipDelPush is not { } push)
        {
            return;
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshBagItem);
        foreach (var item in push.items)
        {
            for (var i = 0; i < item.num; i++)
            {
                DelUnEquipedEquip(item.id, Plain, AnyIdentifier);
            }
        }
        push.cases.ForEach(record => DelUnEquipedEquip(record.id, record.case_id, AnyIdentifier));
        OnSpareChanged();
    }

    private static bool HasKey(EquipData piece, int equipID, int caseID) => piece.m_equipID.equip_id == equipID && piece.m_equipID.case_id == caseID;

    /// <summary>A seasoned player knows what he has in his bag when he signs in.</summary>
    private static bool IsKnown(bool isLoginReq) => isLoginReq && TableLoader.Instance.Find<Constant>(RemindLevelConstant)?.value <= HeroLevel;

    private static void SetPolish(EquipData piece, List<Attr> attributes)
    {
        attributes.ForEach(attribute => piece.SetPolishAttr(attribute.index, attribute.value));
        piece.m_bIfPolished |= attributes.Count > 0;
        piece.CalcScore();
    }

    private void OnSpareChanged() => EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);

    private void FetchAll() => ReqEquipData(_ => ReqEquipData(0, _ => EventSys.Instance.AddEvent(Event.ReConnect_Equip)));

    /// <summary>Pushes may have been lost with the connection.</summary>
    private void OnReconnected()
    {
        if (m_equipDatas != null)
        {
            FetchAll();
        }
    }

    private void CancelDelayedCheck()
    {
        TimerSys.Instance.RemoveTimerEvt(mTimerSeq);
        mTimerSeq = -1;
    }

    private void OnChangeState(EGameStateType state)
    {
        if (state is EGameStateType.MainCityState)
        {
            RemindNext();
            ReqEquipData(0, null);
        }
    }
}
