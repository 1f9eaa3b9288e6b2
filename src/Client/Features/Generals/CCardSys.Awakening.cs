/*
 * Tracks how far a general has come beyond the last star and what that is worth in attributes,
 * score and skills. Progress is a pair, the grade reached and the infusions made towards the next
 * one; m_cardWakeUpDic holds it, and a general without an entry counts as (0, 0). A step is sent
 * once WakeUpCheck agrees; its answer updates the dictionary first and then builds a new CCard
 * through Wake. Leaps are kept on the CCard itself, and the hall of fame keeps the last answer
 * received.
 */
namespace Client;

/// <summary>What comes after the last star: awakenings, the leap, the hall of fame.</summary>
public sealed partial class CCardSys
{
    private const int WakeStar = 5, LastGrade = 3, LeapSucceeded = 1;
    private const int NoHallText = 8020569;

    private readonly Dictionary<int, CCardWakeUp> m_cardWakeUpDic = [];
    private SCCardMJTangRsp? m_curShowFamouCardRoomInfo;

    public void InitWakeUpSys() => m_cardWakeUpDic.Clear();

    public void ResetWakeUpSys() => m_cardWakeUpDic.Clear();

    public void AddOrUpdateCardWakeUpItem(int cardId, int sort, int inputTime)
    {
        // An existing entry is changed in place, so holders of the object see the new progress.
        // m_data is looked up again because its row belongs to one grade.
        if (m_cardWakeUpDic.TryGetValue(cardId, out var entry))
        {
            (entry.m_wakeSort, entry.m_inputTime, entry.m_data) = (sort, inputTime, WakeRow(cardId, sort));
            return;
        }
        m_cardWakeUpDic[cardId] = new(cardId, sort, inputTime);
    }

    public CCardWakeUp? GetOwnedCardWakeUpItemByID(int cardId) => m_cardWakeUpDic.GetValueOrDefault(cardId);

    public ResCardWakeUp? GetResCardWakeUp(int cardId, int sort) => WakeRow(cardId, sort);

    /// <summary>Whether the next step can be taken; says so when the hero's level or materials are lacking.</summary>
    public bool WakeUpCheck(CCard card)
    {
        // The row to satisfy is that of the next grade: a general at grade 1 is measured against
        // row 2. Too few stars, no grade left or no row end the check without a tip.
        if (card.m_starLevel < WakeStar || card.m_wakeUpSort >= card.m_wakeUpCount || WakeRow(card.m_id, card.m_wakeUpSort + 1) is not { } row)
        {
            return false;
        }
        if (PlayerLevel < row.level)
        {
            BaseUI.ShowLevelTips((int)EnumText.ET_LevelTooLow, row.level);
            return false;
        }
        if (!CanPayWake(card, row, m_isWakeByCardDeivl))
        {
            BaseUI.ShowTips(EnumText.ET_LacksItem);
            return false;
        }
        return true;
    }

    /// <summary>
    /// Shows no tips, unlike WakeUpCheck, and prices the step by the row's own items whatever
    /// m_isWakeByCardDeivl says. An id that is not found gives false.
    /// </summary>
    public bool CheckCardCanInputOrWake(int cardId) => GetEnableCardByID(cardId) is { m_starLevel: >= WakeStar, m_wakeUpSort: < LastGrade } card
        && WakeRow(cardId, card.m_wakeUpSort + 1) is { } row && PlayerLevel >= row.level && CanPayWake(card, row, withOwn: true);

    /// <param name="inputOrWake">True for the awakening, false for an infusion.</param>
    public void SendNetReq_WakeUp(CCard card, bool inputOrWake, Action<bool>? cb, Action? failCb)
    {
        if (!WakeUpCheck(card))
        {
            failCb?.Invoke();
            return;
        }
        var paidWith = m_isWakeByCardDeivl ? card.m_wakeList.FirstOrDefault()?.id : (inputOrWake ? card.m_wakeItem : card.m_wakeInputItem)?.ID;
        CSCardZhuLingReq step = new() { cid = card.m_id, wakeup = inputOrWake, del_item_id = paidWith ?? 0 };
        Request(CS_CMD.CS_LOGIC_CMD_CARD_ZHULING, new() { cardZhuLing = step }, Done, failCb);

        void Done(SCPackageBody? _)
        {
            // Progress is brought up to date before the callback and the event, so both can read
            // the new grade. Latest is asked because another CCard may have come in for this id
            // meanwhile.
            OnWakeUpReqSuccess(Latest(card), inputOrWake);
            cb?.Invoke(inputOrWake);
            EventSys.Instance.AddEventNow(Event.UI_Msg_CardWakeUpdate);
            DataEyeSys.Instance.onEventCardWakeUpNum(card.m_name);
        }
    }

    public void OnWakeUpReqSuccess(CCard card, bool inputOrWake)
    {
        // Counts on from the stored progress, not from the passed card. An awakening turns (1, 10)
        // into (2, 0), an infusion turns (1, 4) into (1, 5).
        var (grade, infusions) = Progress(card.m_id);
        if (inputOrWake && grade >= LastGrade)
        {
            return;
        }
        (grade, infusions) = inputOrWake ? (grade + 1, 0) : (grade, infusions + 1);
        AddOrUpdateCardWakeUpItem(card.m_id, grade, infusions);
        UITempDataPool.InsetData(EnumUITempData.ETD_CardSelect, Wake(card, grade, infusions));
    }

    public void OnWakeUpReqFail(SCPackage msg) { }

    public CCardState Wake(CCard card, int sort, int inputTime)
    {
        AddEnableCard(new(card, sort, inputTime));
        return GetCCardState(card.m_id);
    }

    /// <summary>In thousandths; more infusions than the grade has stand for the whole grade.</summary>
    public int GetSingleAddRatio(int id, int sort, int inputTime) =>
        WakeRow(id, sort) is not { } row ? 0 : inputTime > row.wakeNum ? row.WholeShare() : inputTime * row.inputPropertyRatio;

    /// <summary>The grades up to <paramref name="sort"/>, each on top of those before it; the last as far as it has come.</summary>
    public int BaseGetCardAttributeAddRatio(int cardId, int sort, int inputTime)
    {
        float product = 1;
        for (var grade = 1; grade <= Math.Min(sort, LastGrade); grade++)
        {
            // Grades below sort pass int.MaxValue, which GetSingleAddRatio takes as the whole
            // share; the last passes the real count. Shares compound: 500 and 250 thousandths give
            // 1.5 × 1.25 = 1.875, hence 875 and not 750.
            product *= 1 + (GetSingleAddRatio(cardId, grade, grade < sort ? int.MaxValue : inputTime) / 1000f);
        }
        return (int)MathF.Ceiling((product - 1) * 1000);
    }

    public int GetOwnCardAttributeAddRatio(int cardId) =>
        GetOwnedCardWakeUpItemByID(cardId) is { } entry ? GetOtherCardAttributeAddRatio(cardId, entry.m_wakeSort, entry.m_inputTime) : 0;

    /// <summary>
    /// Infusions count towards the grade after the one reached, hence sort + 1: at grade 1 with 4
    /// infusions, grade 1 counts whole and grade 2 with 4. At grade 3 all three count whole and
    /// inputTime no longer matters.
    /// </summary>
    public int GetOtherCardAttributeAddRatio(int cardId, int sort, int inputTime) => BaseGetCardAttributeAddRatio(cardId, sort + 1, inputTime);

    /// <param name="inputTime">Below 0 for all ten.</param>
    public Dictionary<CardRelationProperty, int> GetCardWarkUpAddAtrrDic(int cardId, int sort, int inputTime)
    {
        const int AllInfusions = 10;
        // A negative inputTime at grade 0 gives no share; from grade 1 on it stands for
        // AllInfusions towards the next grade.
        var share = inputTime < 0 && sort < 1 ? 0 : GetOtherCardAttributeAddRatio(cardId, sort, inputTime < 0 ? AllInfusions : inputTime) / 1000f;
        var card = GetEnableCardByID(cardId);
        return ByBasicKind(kind => card != null && card.GetCardAttrByCreatureAttributeType((int)kind, out var part)
            ? (int)(share * part!.m_wakeUpBasicValue) : 0);
    }

    public int BaseGetCardWakeUpScore(CCard card, int sort, int inputTime)
    {
        float basic = CombatValue.GetCardBasicCombatByID(card), sum = 0;
        for (var grade = 1; grade <= Math.Min(sort + 1, LastGrade); grade++)
        {
            if (WakeRow(card.m_id, grade) is { } row)
            {
                // A grade that is reached, or infused beyond wakeNum, brings its score and whole
                // share; one under way brings only the share of its infusions. With basic 1000, a
                // first grade of score 50 and share 100 brings 150; 4 infusions of 5 in the second
                // bring 1150 × 20 / 1000 = 23, together 173.
                sum += grade <= sort || row.wakeNum < inputTime
                    ? row.score + ((basic + sum) * row.WholeShare() / 1000)
                    : (basic + sum) * inputTime * row.inputPropertyRatio / 1000;
            }
        }
        return (int)MathF.Ceiling(sum);
    }

    public int GetOtherCardWakeUpScore(CCard card, int sort, int inputTime) => BaseGetCardWakeUpScore(card, sort, inputTime);

    /// <summary>The skills that the grades up to this one give.</summary>
    public List<int> BaseGetCardWakeUpSkillList(int cardId, int sort)
    {
        List<int> skills = [];
        for (var grade = 1; grade <= sort && WakeRow(cardId, grade) is { } row; grade++)
        {
            // A new skill takes over the position of the one it replaces: if grade 1 gives 11 and
            // grade 2 gives 12 in place of 11, the list is [12]. If replaceSkill is not in the
            // list, the skill is appended.
            if (skills.IndexOf(row.replaceSkill) is >= 0 and var replaced)
            {
                skills[replaced] = row.skill;
            }
            else
            {
                skills.Add(row.skill);
            }
        }
        return skills;
    }

    public List<int> GetOwnCardWakeUpSkillList(int cardId) => BaseGetCardWakeUpSkillList(cardId, Progress(cardId).Grade);

    public List<int> GetOtherCardWakeUPSkillList(int cardId, int sort) => BaseGetCardWakeUpSkillList(cardId, sort);

    public CardSkill? BaseGetCardWakeUpSkill(int cardId, int sort) => WakeRow(cardId, sort) is { } row ? GetResCardSkill(row.skill) : null;

    public CardSkill? GetCardWakeUpSkillBySort(int cardId, int sort) => BaseGetCardWakeUpSkill(cardId, sort);

    public CardSkill? GetCardWakeUpNextSkill(int cardId) => BaseGetCardWakeUpSkill(cardId, Progress(cardId).Grade + 1);

    public bool CheckCanCardLeap() => AnyGeneral(CheckCanCardLeapByCardID);

    public bool CheckCanCardLeapByCardID(int cardId) => IsOpenLevelCardRune() && OwnedCard(cardId) is { } card && card.CheckCardCanLeap(card);

    /// <param name="cb">Gets the answer, be it a leap or a miss.</param>
    public void SendCardQuaLeapReq(CCard card, LuaFunction? cb) =>
        Request(CS_CMD.CS_LOGIC_CMD_CARD_UP_RED, new() { cardUpRed = new() { card_id = card.m_id } }, body =>
        {
            if (body?.cardUpRed is { } answer)
            {
                var hasLeapt = answer.result == LeapSucceeded;
                // A miss passes level 0, by which CardQuaLeap leaves the leaps alone. The general
                // is updated before the callback runs, so it can read the new NextLeap.
                Latest(card).CardQuaLeap(hasLeapt ? answer.red_level : 0, hasLeapt ? answer.up_red_suc_count : answer.up_red_fail_count);
                cb?.Call1Args(answer);
            }
        });

    public void SendAbandonQuaLeapReq(CCard card, LuaFunction? cb) =>
        Request(CS_CMD.CS_LOGIC_CMD_CARD_REMOVE_RED, new() { cardRemoveRed = new() { card_id = card.m_id } }, _ =>
        {
            Latest(card).CardAbandonQuaLeap();
            cb?.Call();
        });

    public bool CheckOwnCardCanTransformation() => _enableCardList.Exists(card => card.m_isTransformation == 1 && card.m_starLevel >= card.m_needStar);

    public void SendNetReq_FamousCardRoom(int cardId, Action? cb) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_CARD_MJTANG, new() { MJTang = new() { cid = cardId } },
        answer =>
        {
            OnFamousCardRoomReqSuccess(answer);
            cb?.Invoke();
        },
        true, OnFamousCardRoomFail);

    public void OnFamousCardRoomReqSuccess(SCPackage msg) => m_curShowFamouCardRoomInfo = msg.body?.cardMJTangRsp;

    public void OnFamousCardRoomFail(SCPackage? msg) => BaseUI.ShowTips(NoHallText);

    public List<card_tang> GetCurShowFamoutCardRoom(int kind) =>
        [.. (m_curShowFamouCardRoomInfo?.j_tang ?? []).Where(entry => entry.tang_type == kind).OrderBy(entry => entry.rank)];

    private static ResCardWakeUp? WakeRow(int cardId, int sort) => Tables.Find<ResCardWakeUp>(new CardWakeUpID { card = cardId, wakeSort = sort });

    private static bool CanPayWake(CCard card, ResCardWakeUp row, bool withOwn)
    {
        // Below wakeNum infusions the price is that of an infusion, from wakeNum on that of the
        // awakening: with wakeNum 10, 9 infusions ask for inputItem and 10 for wakeItem.
        var (own, other, count) = card.m_wakeUpInputTime < row.wakeNum
            ? (row.inputItem, row.inputItemotherid, row.inputItemothernum) : (row.wakeItem, row.wakeItemotherid, row.wakeItemothernum);
        // withOwn tests each item of the row's list; otherwise the single substitute is tested
        // against its count. An empty list passes either way.
        return card.m_wakeUpInputTime > row.wakeNum || own.TrueForAll(cost => withOwn ? Owned(cost.id) >= cost.num : Owned(other) >= count);
    }

    private (int Grade, int Infusions) Progress(int cardId) =>
        GetOwnedCardWakeUpItemByID(cardId) is { } entry ? (entry.m_wakeSort, entry.m_inputTime) : default;

    /// <summary>He may have grown while an answer was awaited.</summary>
    private CCard Latest(CCard card) => GetEnableCardByID(card.m_id) ?? card;

    private CCard? OwnedCard(int cardId) => GetCCardState(cardId) is { IsOwned: true } entry ? entry.m_card : null;

    private bool AnyGeneral(Func<int, bool> check) => m_cardList.Exists(entry => check(entry.m_card!.m_id));

    /// <summary>How far a general is on the way of awakenings.</summary>
    public sealed class CCardWakeUp(int cardID, int wakeSort, int inputTime)
    {
        public readonly int m_cardID = cardID;
        public int m_wakeSort = wakeSort, m_inputTime = inputTime;
        /// <summary>
        /// Null when the table has no row for the grade. Setting m_wakeSort alone leaves the old
        /// row here; AddOrUpdateCardWakeUpItem changes both.
        /// </summary>
        public ResCardWakeUp? m_data = WakeRow(cardID, wakeSort);
    }

    public sealed partial class CCard
    {
        public int m_leapTime_Suc { get; private set; }

        /// <summary>With the leaps, it picks the row of the next attempt.</summary>
        public int m_leapTime_Fail { get; private set; }

        /// <summary>The price and the odds of his next attempt; null when there is none.</summary>
        public ResRedcard? NextLeap => LeapRow(m_leapTime_Suc + 1);

        /// <summary>What his leap gives him.</summary>
        public ResRedcard? Leap => m_leapTime_Suc > 0 ? LeapRow(m_leapTime_Suc) : null;

        /// <summary>
        /// One leap is the limit, as a general with m_leapTime_Suc at 1 no longer matches. The
        /// values tested are those of the card passed in.
        /// </summary>
        public bool CheckCardCanLeap(CCard card) => card is { m_leapTime_Suc: < 1, NextLeap: { } row }
            && card.card_rune_resonance_level >= row.condition && row.cost.TrueForAll(cost => Owned(cost.id) >= cost.num);

        public void CardQuaLeap(int level, int fail)
        {
            // Level 0 stands for a miss and keeps the leaps. A new level also clears
            // _rune_combat_value, so that no score from before the leap is used further.
            if (level >= 1)
            {
                (m_leapTime_Suc, _rune_combat_value) = (level, null);
            }
            m_leapTime_Fail = fail;
        }

        public void CardAbandonQuaLeap() => (m_leapTime_Suc, m_leapTime_Fail, _rune_combat_value) = (0, 0, null);

        /// <summary>
        /// Both counts pick the row: with no leap and 2 misses, NextLeap asks for suc 1 and fail 2,
        /// so a miss can change price and condition. A pair without a row gives null.
        /// </summary>
        private ResRedcard? LeapRow(int leaps) => Tables.Find<ResRedcard>(new RedcardID { suc = leaps, fail = m_leapTime_Fail });
    }
}
