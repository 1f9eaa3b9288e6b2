/*
 * Keeps the formation as the server last told it and sends the requests that change it. Answers
 * are written into m_data, after which Recompute renews the suits and then the power. low_space is
 * the number, from 1, of the place that is due to grow; when it matches no place, cost and item
 * are those of the formation itself. Level-ups and new stars fetch the data again, while the red
 * dot is refreshed by the answers that deliver data or a placement.
 */
namespace Client;

/// <summary>The formation: places that grow one after another, each lending the hero a share of the general who stands there.</summary>
[RegisterSystem(typeof(PhalanxSys), isInitNeed: false)]
public sealed partial class PhalanxSys : TCoreSystem<PhalanxSys>, IInitializeable, IResetable
{
    private const int TopLevel = 15;
    private const string DataError = "req phalanx data error";

    /// <summary>The last placement that was sent, until it is answered.</summary>
    private List<setCardArgs>? _asked;

    /// <summary>
    /// Null until an answer has been accepted and again after Reset. Without it the lists count as
    /// empty and the level as 1.
    /// </summary>
    public SCPhalanxDataRsp? m_data { get; private set; }

    public bool m_hasPulledData => m_data != null;

    /// <summary>
    /// Asks for m_data first, since GetCurPhalanx would otherwise give the row of level 1.
    /// </summary>
    public int m_curPhalanxPosCount => m_data == null ? 0 : GetCurPhalanx()?.place_count ?? 0;

    public int m_curAllPosLevel => Spaces.Sum(space => space.level);

    /// <summary>
    /// The number of places at the top level times the number of place levels in the table: 9
    /// places and 10 rows would give 90. Without data it is 0, as is the present sum, so IsAtTop
    /// then holds.
    /// </summary>
    public int PHALANX_MAX_LEVEL => m_data == null ? 0 : (GetPhalanxConfig(TopLevel)?.place_count ?? 0) * TableLoader.Instance.All<ResPhalanxSpace>().Length;

    public int m_needItemCount { get; private set; }

    /// <summary>Nothing can grow any more.</summary>
    public bool IsAtTop => m_curAllPosLevel == PHALANX_MAX_LEVEL;

    /// <summary>The row of the place whose turn it is.</summary>
    public ResPhalanxSpace? DueRow => GetCanUpgradePos() is { } due ? GetPhalanxPosConfig(due.level) : null;

    private static CCardSys Generals => CCardSys.Instance;

    private List<phalanxSpace> Spaces => m_data?.spaces ?? [];

    /// <summary>
    /// The server gets the place that is due together with its present level, or zeros when none
    /// is.
    /// </summary>
    private CSPackageBody DueRequest => new() { phalanxSpaceUpReq = new() { space_id = m_data?.low_space ?? 0, level = GetCanUpgradePos()?.level ?? 0 } };

    public void Init()
    {
        m_stateAuxInfo = GetStateTableData();
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, CCardSys.FormationDot, CheckPhalanxRedPoint);
        // A new level or star makes the client ask the server again, whereas CardAdvSuc is handled
        // by computing from the data at hand.
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, OnGrown);
        EventSys.Instance.AddHandler(Event.CardUpstarSuc, OnGrown);
        EventSys.Instance.AddHandler(Event.CardAdvSuc, Recompute);
        // Takes the generals in the order of the enabled list, and Place gives the first ones to
        // the places.
        EventSys.Instance.AddHandler(Event.OneKeySetCard, sign => Place(sign, Generals.GetEnableCardList().ConvertAll(card => card.m_id)));
        EventSys.Instance.AddHandler(Event.SaveSetCard, Place);
    }

    public void Reset()
    {
        m_data = null;
        _asked = null;
        m_curStateList = null;
        m_combatValue = 0;
        m_needItemCount = 0;
        // Fresh tabs, so that no counts of the former player remain.
        m_stateAuxInfo = GetStateTableData();
    }

    public bool IsEligible() => CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.Phalanx);

    public int GetCurPhalanxLevel() => m_data?.level ?? 1;

    public ResPhalanx? GetCurPhalanx() => GetPhalanxConfig(GetCurPhalanxLevel());

    public ResPhalanx? GetPhalanxConfig(int id) => TableLoader.Instance.Find<ResPhalanx>(id);

    public ResPhalanxSpace? GetPhalanxPosConfig(int id) => TableLoader.Instance.Find<ResPhalanxSpace>(id);

    public ResPhalanxSuits? GetPhalanxSuitConfig(int id) => TableLoader.Instance.Find<ResPhalanxSuits>(id);

    /// <param name="position">From 1.</param>
    public phalanxSpace? GetPhalanxPos(int position) => Spaces.ElementAtOrDefault(position - 1);

    /// <summary>Null when only the formation itself can rise.</summary>
    public phalanxSpace? GetCanUpgradePos() => GetPhalanxPos(m_data?.low_space ?? 0);

    public int GetCurPhalanxPosCount() => m_curPhalanxPosCount;

    public int GetCurAllPosLevel() => m_curAllPosLevel;

    public int GetPhalanxAllMaxlevel() => PHALANX_MAX_LEVEL;

    /// <summary>It weights the next step.</summary>
    public int GetCurSoul() => m_data?.beast ?? 0;

    /// <summary>
    /// The place that is due decides the price; without one it is the formation's next level.
    /// GetHasNeedItemCount picks the item by the same rule, and the two have to agree.
    /// </summary>
    public void SetNeedItemCount() => m_needItemCount = DueRow?.cost ?? GetCurPhalanx()?.costnum ?? 0;

    public int GetNeedItemCount()
    {
        SetNeedItemCount();
        return m_needItemCount;
    }

    public int GetHasNeedItemCount() => PackSys.Instance.GetSPItemCountByID(DueRow?.prop ?? GetCurPhalanx()?.costid ?? 0);

    /// <summary>Counts the places that tell of a general, also if it is nobody.</summary>
    public int GetCurCardCount() => Spaces.Count(space => space.card != null);

    /// <summary>
    /// Also true for a formation without places, where both counts are 0.
    /// </summary>
    public bool IsAllPosHaveCard() => Taken(m_data).Count() == Spaces.Count;

    public bool HasCardInPhalanx(int cardId) => Spaces.Exists(space => space.card?.id == cardId);

    /// <summary>Who stands in the formation, or will when the server has answered.</summary>
    public List<int> PlacedOrAsked => (_asked?.ConvertAll(place => place.card_id) ?? GetUsedCardLs()).FindAll(id => id != 0);

    public List<int> GetUsedCardLs() => [.. Spaces.Where(space => space.card != null).Select(space => space.card.id)];

    public bool CheckPhalanxRedPoint() =>
        m_data != null && (CheckRedPointHasBetterCard() || CheckRedPointHasPos() || CheckRedPointPhalanx() || CheckRedPointPhalanxPos(1));

    public bool CheckRedPointHasBetterCard()
    {
        // Splits the generals into placed and spare ones, keeping their power. Without spare ones
        // the maximum falls back to the default, 0.
        var placed = Generals.EnableCardList.ToLookup(card => HasCardInPhalanx(card.m_id), card => card.m_combatValue);
        // One weaker general is enough: with 900 and 1200 placed and 1000 in reserve, the answer
        // is yes because of 900. While a place is free, CheckRedPointHasPos handles the case.
        return IsAllPosHaveCard() && placed[true].Any(power => power < placed[false].DefaultIfEmpty().Max());
    }

    public bool CheckRedPointHasPos() => !IsAllPosHaveCard() && Taken(m_data).Count() < Generals.GetEnableCardListCount();

    /// <summary>
    /// Holds when no place is due, so that the item pays for the formation's own level.
    /// </summary>
    public bool CheckRedPointPhalanx() => !IsAtTop && m_data?.low_space == 0 && GetHasNeedItemCount() >= GetNeedItemCount();

    /// <param name="ratio">So many steps.</param>
    public bool CheckRedPointPhalanxPos(int ratio) => !IsAtTop && DueRow != null && GetHasNeedItemCount() >= ratio * GetNeedItemCount();

    public void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, CCardSys.FormationDot);

    public void ReqPhalanxData(NetMsgCallBack? callback) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_PHALANX_DATA, new(),
        answer =>
        {
            // The data is taken over first, so the callback already sees the new state.
            OnReqPhalanxData(answer);
            callback?.Invoke(answer);
        },
        false, CNetSys.LogRefusal(DataError));

    public void OnReqPhalanxData(SCPackage? answer)
    {
        // An answer that comes while the player's level is too low is dropped without an error.
        if (!IsEligible())
        {
            return;
        }
        // An answer without the expected body is logged, and the data held so far stays.
        if (answer?.body?.phalanxDataRsp is not { } data)
        {
            Log.Error(DataError);
            return;
        }
        m_data = data;
        Recompute();
        RefreshRedPoint();
    }

    public void LevelUpPhalanx(NetMsgCallBack? callback) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PHALANX_LEVEL_UP, new() { phalanxLevelUpReq = new() { level = GetCurPhalanxLevel() } }, answer =>
        {
            if (m_data != null && answer.body?.phalanxLevelUpRsp is { } risen)
            {
                (m_data.level, m_data.low_space) = (risen.level, risen.low_space);
                // A higher level brings one more place. It starts at level 1 with an empty card,
                // which GetCurCardCount counts but Taken passes over.
                m_data.spaces.Add(new() { level = 1, card = new() });
                Recompute();
                callback?.Invoke(answer);
            }
        });

    public void LevelUpPhalanxPos(NetMsgCallBack? callback, NetMsgFailCallBack? failed, bool needPopError) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_PHALANX_SPACE_UP, DueRequest,
        answer =>
        {
            // An answer that names no known place changes nothing and is treated as a failure.
            if (!Apply(answer.body?.phalanxSpaceUpRsp))
            {
                Log.Error("LevelUpPhalanxPos error");
                failed?.Invoke();
                return;
            }
            callback?.Invoke(answer);
            // The event follows the callback and goes out at once, unlike the queued one after an
            // automatic step.
            EventSys.Instance.AddEventNow(Event.UpgradePhalanxPosSuc);
        },
        failed, needPopErrWindow: needPopError);

    /// <param name="callback">It applies each result with <see cref="OnReqAutoLevelUpPahalanxPos"/>.</param>
    public void ReqAutoLevelUpPhalanxPos(NetMsgCallBack callback, NetMsgFailCallBack? failed)
    {
        if (GetCanUpgradePos() != null)
        {
            // What the window asks for itself is forgotten when it closes.
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PHALANX_AUTO_SPACE_UP, DueRequest, answer => callback(answer), true, Refused);
            return;
        }
        // Nothing is due, so no step is requested: the data is fetched again, the caller hears of
        // the failure, and the upgrade window is opened anew if it is showing.
        ReqPhalanxData(null);
        failed?.Invoke();
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.phalanx_upgrade_ui_window) == true)
        {
            BaseUI.OpenWindow(TarvoWindowEnum.phalanx_upgrade_ui_window);
        }

        void Refused(SCPackage answer)
        {
            // A refusal suggests that the client's data is out of date, so it is fetched again;
            // the caller is told of other failures too.
            if (CDealerCBOP.IsRefusal(answer))
            {
                ReqPhalanxData(null);
            }
            failed?.Invoke();
        }
    }

    public void OnReqAutoLevelUpPahalanxPos(SCPhalanxSpaceUpRsp step)
    {
        if (Apply(step))
        {
            EventSys.Instance.AddEvent(Event.UpgradePhalanxPosSuc);
        }
    }

    public void ChangePhalanxCard(List<setCardArgs> sets, NetMsgCallBack? callback)
    {
        CSPhalanxSetCardReq request = new();
        // The list is remembered as it is sent, so PlacedOrAsked reports the new placement before
        // the answer comes.
        request.sets.AddRange(_asked = sets);
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PHALANX_SET_CARD, new() { phalanxSetCardReq = request }, answer =>
        {
            // Dropped before the data changes, so that what follows reads the confirmed placement.
            Forget();
            if (m_data != null && answer.body?.phalanxSetCardRsp is { } placed)
            {
                m_data.spaces.Clear();
                m_data.spaces.AddRange(placed.spaces);
                Recompute();
                callback?.Invoke(answer);
                EventSys.Instance.AddEvent(Event.ChangePhalanxCard);
                RefreshRedPoint();
            }
        }, Forget);

        // Compares the list object itself: a late answer to an earlier request does not wipe out a
        // newer one still under way.
        void Forget() => _asked = _asked == sets ? null : _asked;
    }

    private void OnGrown()
    {
        if (IsEligible())
        {
            ReqPhalanxData(null);
        }
    }

    private void Place(int sign, List<int> generals)
    {
        // Both placement events lead here, and they take effect for sign 1 alone.
        if (sign == 1)
        {
            // Fills the places from 1 upwards: three places and the generals 7 and 9 give 7, 9 and
            // 0, where 0 leaves the place empty. Generals beyond the number of places are left
            // out.
            ChangePhalanxCard([.. Enumerable.Range(0, m_curPhalanxPosCount)
                .Select(i => new setCardArgs { space_id = i + 1, card_id = generals.ElementAtOrDefault(i) })], null);
        }
    }

    private bool Apply(SCPhalanxSpaceUpRsp? step)
    {
        // Finding the place also proves that m_data is there, on which the writes below rely.
        if (step == null || GetPhalanxPos(step.space_id) is not { } space)
        {
            return false;
        }
        space.level = step.level;
        space.exp = step.exp;
        m_data!.low_space = step.low_space;
        m_data.beast = step.beast;
        Recompute();
        return true;
    }

    private void Recompute()
    {
        if (m_data != null)
        {
            // The suits come before the power, since SetCurCombatValue adds up those that are met.
            // The list is created once and then refilled.
            SetCurState(m_data, m_curStateList ??= [], m_stateAuxInfo, true);
            SetCurCombatValue();
        }
    }
}
