/*
 * Runs the three buttons that call generals into a level. InitSummonSkill shows the column and
 * wires the clicks, which go through HandleClickCall and DoubleClickCall to SucCallCard; that
 * either shows why the call is refused or raises the call event. HandleCardCallSucc then plays the
 * appearance and starts UpdateCardCountDownUI, which runs at each window update and takes itself
 * off when nothing is left to count. A button's place in s_generals is also its index into the
 * lists of CCardSys.
 */
namespace Client;

/// <summary>The column of generals who can be called into a level.</summary>
public partial class PlaySkillModule
{
    private const string Summonable = "fx_zhaohuanfujiang";
    private const int StillTiredText = 3189, NotReadyText = 3190;

    private static readonly string[] s_generals = ["fujiangBtn1", "fujiangBtn2", "fujiangBtn3"];

    public static bool CheckNeedHide() => !CAccMgr.Instance.isRealUserInfo || MapMgr.Instance.isJingZhouBattle() || MapMgr.Instance.isDongkuWait()
        || QiecuoSys.Instance.QiecuoState != 0 || MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_HorseRace
            or enPworldMapType.enPworldMapType_SingleHorseRace or enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_GuildCityBattle
            or enPworldMapType.enPworldMapType_AcrossBoss or enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine;

    /// <summary>
    /// The column needs a level that allows it, the account level of the first general and a combo
    /// on key "0". When one is missing, the buttons below are neither wired nor drawn.
    /// </summary>
    public void InitSummonSkill()
    {
        SetActive(windowRoot!.TryGetTrans("medicine"), false);
        // On the server's maps nobody can call them.
        var isShown = IsInLevel && !CheckNeedHide() && !MapMgr.Instance.CurrentMapIsOnlion && CAccMgr.Instance.Level >= LevelOfGeneral(0)
            && CComboMgr.GetComboByWeaponAndKey(PSkillSys.Instance.m_weaponList, 0, "0", 0, "self", false) != null;
        SetActive("fujiang_right", isShown);
        if (!isShown)
        {
            return;
        }
        SetActive(windowRoot.TryGetTrans("lvbuStruck"), false);
        var ids = CCardSys.Instance.GetCanCallCardLs();
        for (var i = 0; i < s_generals.Length; i++)
        {
            var (button, isOpen) = (GetTrans(s_generals[i])!, CAccMgr.Instance.Level >= LevelOfGeneral(i));
            // A negative id still names a general, found by its absolute value, but its button is
            // drawn grey. Past the end of the list, or below the slot's level, there is no
            // general.
            var general = isOpen && i < ids.Count ? CCardSys.Instance.GetEnableCardByID(Math.Abs(ids[i])) : null;
            Listener.Of(button).Click = HandleClickCall;
            SetGray(button, general != null && ids[i] < 0, false);
            SetActive(GetTrans(button, "process"), false);
            SetActive(GetTrans(button, "label"), false);
            SetActive(GetTrans(button, "empty"), isOpen && general == null);
            SetActive(GetTrans(button, "lock"), !isOpen);
            SetLabel(GetTrans(button, "lock_level"), TextData.GetText(EnumText.ET_LevelWord) + LevelOfGeneral(i));
            var face = GetTrans(button, "icon")?.Find("icon");
            SetActive(face, general != null);
            if (general != null)
            {
                LoadUISprite(face, general.m_icon);
            }
        }
    }

    public void HandleClickCall(Node gb)
    {
        EventSys.Instance.AddEvent(Event.RTBattle_UI_HideScoreBroad);
        if (CheckBtnCanClick(gb))
        {
            DoubleClickCall(gb);
            TriggerNewPlayerGuideBtn(gb.Name);
        }
    }

    public void DoubleClickCall(Node gb)
    {
        EventSys.Instance.AddEvent(Event.RTBattle_UI_HideScoreBroad);
        if (CheckBtnCanClick(gb) && Array.IndexOf(s_generals, gb.Name) is var index and >= 0)
        {
            SucCallCard(index);
        }
    }

    /// <summary>For a column that fills from its end: the node's name begins with its place, "2_".</summary>
    public void CallCardCreature(Node trans)
    {
        // With 2 generals and 3 places, place 1 gives index 0 and place 2 gives index 1; place 0
        // gives -1 and is ignored, as is a name that does not begin with a number.
        if (int.TryParse(trans.Name.Split('_')[0], out var place)
            && place + CCardSys.Instance.GetCanCallCardLs().Count - s_generals.Length is var index and >= 0)
        {
            SucCallCard(index);
        }
    }

    /// <summary>
    /// The checks run in order and the first that fails decides the tip: no general at this index,
    /// one not ready, then the wait that the calls share. Without a hero nothing happens.
    /// </summary>
    public void SucCallCard(int index)
    {
        if (Hero is not { } hero)
        {
            return;
        }
        var ids = CCardSys.Instance.GetCanCallCardLs();
        if (index >= ids.Count)
        {
            ShowTips(CAccMgr.Instance.Level < LevelOfGeneral(index) ? TextData.GetText(EnumText.ET_SlotOpensAtLevel, [$"{LevelOfGeneral(index)}"])
                : TextData.GetText(EnumText.ET_NobodyYet));
        }
        else if (CCardSys.Instance.GetCardBattleStateLs().ElementAtOrDefault(index) is not { State: CCardSys.CardBattleState.Ready })
        {
            ShowTips(NotReadyText);
        }
        else if (CCardSys.Instance.CallCardCD > 0)
        {
            ShowTips(StillTiredText);
        }
        else
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_CallCard, ids[index], hero);
            SetActive("fujiangzhaohuan", false);
        }
    }

    public void HandleCardCallSucc(CCardSys.CCard calledCard, SceneActor? actor)
    {
        const string Aura = "fx_wujiang_zhibian_scene";
        CFightInfoSys.Instance.addCardUseNum();
        ShowCalledCardAnim(calledCard);
        if (calledCard.m_leapTime_Suc >= 1)
        {
            actor?.SendActorComponentEvent(new AddFxEvent { fxName = Aura, keyWord = Aura, lifeTime = -1, isControl = true, isFollow = true });
        }
    }

    public void ShowCalledCardAnim(CCardSys.CCard calledCard)
    {
        // Registered before the button is looked up, so the countdown runs even when the called id
        // is not in the list; IndexOf then gives -1 and no animation plays.
        windowRoot!.RegisterUpdate(UpdateCardCountDownUI);
        if (s_generals.ElementAtOrDefault(CCardSys.Instance.GetCanCallCardLs().IndexOf(calledCard.m_id)) is { } button)
        {
            PlayShowUpAnim(GetTrans(button, "ShowUp"), calledCard);
            PlayTweensInChildren(GetTrans(button, "icon"), true);
        }
    }

    /// <summary>
    /// The name is set before the sizes are worked out. The panel plays its tween, waits 2.6
    /// seconds, plays it with false and is then hidden.
    /// </summary>
    public void PlayShowUpAnim(Node? trans, CCardSys.CCard callCard)
    {
        SetActive(trans, true);
        SetLabel(GetTrans(trans, "num"), callCard.m_name);
        if (trans != null)
        {
            AutoSetPosAndSize(trans);
        }
        // What has faded out would show again when its button turns grey.
        PlayTweenCallBack(trans, () => TimerSys.Instance.AddTimerEventByLeftTime(() => PlayTweenCallBack(trans, () => SetActive(trans, false), false), 2.6f));
        AudioSys.Instance.PlayEffect("UI/UI_card_appear");
    }

    public void UpdateCardCountDownUI()
    {
        var (ids, states, wait) = (CCardSys.Instance.GetCanCallCardLs(), CCardSys.Instance.GetCardBattleStateLs(),
            (int)Math.Ceiling(CCardSys.Instance.CallCardCD));
        var isAnyActive = false;
        for (var i = 0; i < s_generals.Length; i++)
        {
            // Slots beyond either list give null: their ready effect goes out and the rest stays
            // as it was.
            var (button, battle) = (GetTrans(s_generals[i]), i < ids.Count ? states.ElementAtOrDefault(i) : null);
            var (isReady, isActive) = (battle?.State == CCardSys.CardBattleState.Ready, battle?.State == CCardSys.CardBattleState.Active);
            SetActive(GetTrans(button, Summonable), isReady);
            if (battle == null)
            {
                continue;
            }
            isAnyActive |= isActive;
            SetGray(button, !isReady && !isActive, false);
            SetActive(GetTrans(button, "process"), isActive);
            // The share of its lifetime that the general has left: 15 of 60 gives 0.25.
            SetFillSprite(GetTrans(button, "process"), (float)battle.LeftTime / ConstantsData.GetValue(EnumConstants.EC_CardCreatureLifeTime));
            SetActive(GetTrans(button, "label"), isReady && wait > 0);
            SetLabel(GetTrans(button, "label"), wait);
        }
        // Tested after the loop, so the last pass has already drawn the end state. An active
        // general keeps the update running even with no wait left.
        if (wait <= 0 && !isAnyActive)
        {
            windowRoot!.UnRegisterUpdate(UpdateCardCountDownUI);
        }
    }

    /// <summary>
    /// Reads the setting whose id lies slot places after the first, so the ids for slots 0 to 2
    /// must follow one another.
    /// </summary>
    private static int LevelOfGeneral(int slot) => (int)ConstantsData.GetValue((int)EnumConstants.EC_CardOpenTeamCount1Lv + slot);
}
