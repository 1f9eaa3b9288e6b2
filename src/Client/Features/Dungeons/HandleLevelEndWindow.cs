/*
 * Shows how a level played alone has ended and leads the player onward. Opened shows a bare label
 * for two states; for the others it takes the result held by CFightInfoSys, which
 * onReqFubenFinishSuc turns into a defeat or a victory by the level's state. From a defeat the
 * player may give up, restart, or revive, where Rise resumes the fight after the server's reply.
 * UpdatePerSecond runs two separate count-downs, and both end in OnExitBtnClicked.
 */
using static Client.GameState.ELevelStateType;

namespace Client;

/// <summary>The end of a level that was played alone: the count-down after a gate, a bare "won", or the server's answer as defeat or victory.</summary>
public sealed partial class HandleLevelEndWindow : WindowRoot
{
    public const int BareWinState = 1, CountDownState = 4;

    private const int FreeText = 400109, TooPoorText = 400110, PaidFromLevel = 10, LastReviveCost = 40;

    /// <summary>
    /// Seconds until the return to town; -1 when no such count-down runs. CountDownState starts it
    /// at 4.
    /// </summary>
    private int m_leftTime = -1;

    private static int RevivesLeft => CFuBenSys.Instance.getSingleLevelReviveTime();

    /// <summary>
    /// From level 10 on, the revival with two left costs 20 and the last one 40. Zero means either
    /// free below that level or none to buy, so ShowFail checks the level as well.
    /// </summary>
    private static int ReviveCost => CAccMgr.Instance.Level >= PaidFromLevel && RevivesLeft is 1 or 2 ? LastReviveCost / RevivesLeft : 0;

    /// <summary>Not with the space bar: whoever still rolls would miss the victory.</summary>
    protected internal override string[] GoOnButtons => Input.WentDown(Key.Space) ? [] : ["Exit_btn"];

    protected override void Opened(int state)
    {
        // A reveal still running from an earlier opening would go on writing into the window.
        StopRoutine(nameof(RevealVictory));
        (m_canCountdown, m_leftTime) = (false, state == CountDownState ? 4 : -1);
        SetActive("victory_window", false);
        SetActive("defeat_window", false);
        SetActive("winLabel", state is BareWinState or CountDownState);
        if (state is BareWinState or CountDownState)
        {
            return;
        }
        var record = CFightInfoSys.Instance;
        m_vipRollBeginTime = float.MaxValue;
        if (record.getFightType() == FightType.TYPE_Fuben)
        {
            m_fType = LevelEndWindowFightType.Fuben;
            // An account that did not succeed is passed as null, which closes the window.
            onReqFubenFinishSuc(record.isCurFightAccountSuccess() ? record.getCurFightAccountInfo() : null);
        }
        // Cleared after use, whatever the fight type, so the next opening doesn't show this result
        // again.
        record.resetCurFightAccount();
    }

    protected override void Closed(int state) => StopRoutine(nameof(RevealVictory));

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "GiveUp_btn":
                CloseSelf();
                CFightInfoSys.Instance.resetFightType();
                EventSys.Instance.AddEventNow(Event.LevelFail, LevelFailReason.ELTE_PlayerDie);
                MapMgr.Instance.CurrentMapInstance?.QuitFuBenAndReviveIfNeed();
                break;
            case "Resurrection_btn":
                HandleReviveProcess();
                break;
            case "Again_btn":
                sendRestartFightReq();
                break;
            case "Exit_btn":
                OnExitBtnClicked();
                break;
            case "ActivityExit_btn" or "Nextlevel_btn":
                CloseSelf();
                // Both buttons close the window and reset the fight type; only this one asks for a
                // map change in between.
                if (obj.Name == "Nextlevel_btn")
                {
                    MapMgr.Instance.GoToMap(null, null, false);
                }
                CFightInfoSys.Instance.resetFightType();
                break;
            default:
                break;
        }
    }

    /// <summary>
    /// The level's state outweighs the answer: after a death the defeat is shown even if the answer
    /// is missing. A completed level needs an answer with status 0, otherwise a notice leads to the
    /// exit. In other states the window stays as it is.
    /// </summary>
    public void onReqFubenFinishSuc(SCPackage? reply)
    {
        var (answer, state) = (reply?.body?.pworldFinishRsp, GameState.GetLevelStateType());
        if (reply == null)
        {
            CloseSelf();
        }
        else if (state is Level_PlayerDie or Level_NPCDie)
        {
            ShowFail(answer ?? new());
        }
        else if (state == Level_Complete && answer?.status == 0)
        {
            ShowVictory(answer);
        }
        else if (state == Level_Complete)
        {
            HandleErrorWindow.Tell("verify failed", OnExitBtnClicked);
        }
    }

    public void ShowFail(SCPworldFinishRsp answer)
    {
        (m_windowType, m_showTextNum) = (LevelEndWindowType.defeat_window, 8);
        SetActive("defeat_window", true);
        SetActive("failitems", true);
        var drops = DropsOf(answer);
        SetLabel(GetTrans("fail_Gain_gold", "num"), "x" + Loot.Count(drops, ItemIds.Gold));
        SetLabel(GetTrans("fail_Gain_exp", "num"), "x" + answer.exp);
        var (items, slots) = (Loot.Goods(drops), GetTrans("defeat_window", "item")!);
        for (var i = 0; i < slots.ChildCount; i++)
        {
            // Slots beyond the last item get null and are hidden.
            ShowSlot(slots, i, items.ElementAtOrDefault(i));
        }
        var isFree = CAccMgr.Instance.Level < PaidFromLevel;
        SetLabel(GetTrans("Resurrection_btn", "label"), TextData.GetText(isFree ? FreeText : (int)EnumText.ET_LevelEndRes));
        // Grey when revival has to be paid for but has no price, which means that the number left
        // is neither 1 nor 2.
        SetGray(GetTrans("Resurrection_btn"), !isFree && ReviveCost == 0);
        SetActive("revive_cost", ReviveCost > 0);
        ShowCost(GetTrans("revive_cost"), ItemIds.BoundDiamonds, ReviveCost);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.LevelAgain, OnLevelAgain);
    }

    protected override void UpdatePerSecond()
    {
        if (m_leftTime > 0)
        {
            // Lowered before it is shown, so a start of 4 reads 3, 2, 1, 0. At 0 the level is
            // left, unless the current map is online.
            ShowTips(EnumText.ET_BackToTownIn, (--m_leftTime).ToString());
            if (m_leftTime == 0 && !MapMgr.Instance.CurrentMapIsOnlion)
            {
                OnExitBtnClicked();
            }
        }
        else if (m_canCountdown && m_countdownTime >= 0)
        {
            // Shown before it is lowered, so 10 down to 0 appear, and the second after that
            // leaves.
            SetLabel(GetTrans("itme"), $"[f9f8ec]({m_countdownTime--})");
        }
        else if (m_canCountdown)
        {
            OnExitBtnClicked();
        }
    }

    /// <summary>
    /// Joins all sources of loot for both the totals and the slots. Additional items count only as
    /// gold or experience, and star rewards only for met conditions; OfType drops stars that carry
    /// no item.
    /// </summary>
    private static List<CSItem> DropsOf(SCPworldFinishRsp answer) =>
    [
        .. answer.mapDropItem, .. answer.dropItems, .. answer.additionalItems.Where(item => item.id is ItemIds.Gold or ItemIds.Experience),
        .. answer.starCond.Where(star => star.curr == 1).Select(star => star.items).OfType<CSItem>(),
    ];

    private void ShowSlot(Node slots, int index, CSItem? item)
    {
        // Slot nodes are named from 1, while the index starts at 0.
        var slot = GetTrans(slots, (index + 1).ToString());
        SetActive(slot, item != null);
        ShowCell(slot, item?.id ?? 0, item?.num ?? 0);
        RepositionGrid(slots, true);
    }

    private void OnExitBtnClicked()
    {
        // Stops the count-down, so the next second doesn't leave a second time.
        m_canCountdown = false;
        TarvoWindowMgr.Instance?.ClearWindow();
        CFightInfoSys.Instance.LeaveLevel();
    }

    private void HandleReviveProcess()
    {
        if (CAccMgr.Instance.Level > PaidFromLevel && TaskSys.Instance.GetItemNumInPack(ItemIds.BoundDiamonds) < ReviveCost)
        {
            ShowTips(TooPoorText);
            return;
        }
        // The fight goes on only when the reply arrives, not at the click.
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_REVIVE, new(), _ => Rise());
    }

    private void Rise()
    {
        // The state is read first because GoOnFighting sets it to normal, and the checks below
        // need to know who died.
        var (events, state) = (EventSys.Instance, GameState.GetLevelStateType());
        // The price depends on the revivals left, so it is reported before one is taken: with two
        // left this says 20, afterwards it would say 40.
        events.AddEventNow(Event.LevelBuyResurrection, ReviveCost.ToString());
        CloseSelf();
        // Below level 10 a revival uses none up.
        CFuBenSys.Instance.subSingleLevelReviveTime(CAccMgr.Instance.Level >= PaidFromLevel ? 1 : 0);
        if (state is not (Level_NPCDie or Level_PlayerDie))
        {
            return;
        }
        GoOnFighting();
        // Only a hero revived in a dungeon with a time limit has the limit and its conditions
        // refreshed.
        if (state == Level_PlayerDie && CFightInfoSys.Instance.getFightType() == FightType.TYPE_Fuben
            && CFuBenSys.Instance.getCurrentFightLevelData()?.m_timeLimit >= 1)
        {
            events.AddEventNow(Event.UI_Msg_LevelLimitTimeRevive, true);
            events.AddEventNow(Event.FuBenResurrectRefreshCondition);
        }
    }

    private static void GoOnFighting()
    {
        // Kept before the state is overwritten, since it decides whose camera moves and whether
        // the hero is set up again.
        var (events, state) = (EventSys.Instance, GameState.GetLevelStateType());
        GameState.SetLevelStateType(Level_Normal, true);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
        if (state == Level_NPCDie)
        {
            // The hero did not die here, so his buffs and skills are left alone.
            events.AddEvent(Event.NPCMoveCamera, "", false);
            return;
        }
        events.AddEventNow(Event.BuffPlayerInit, 0, true);
        events.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.Resurrect, null);
        events.AddEventNow(Event.MoveCamera, "", false);
    }

    private void sendRestartFightReq()
    {
        const float SecondsToRecover = 10;
        HoldButtons(true);
        // Frees the buttons after ten seconds even if no LevelAgain event does so.
        CallLater(nameof(FreeButtons), SecondsToRecover);
        FriendSys.Instance.ResetFriendHelp();
        (UITempDataPool.GetData(EnumUITempData.ETD_FightInfo) as Action)?.Invoke();
    }

    /// <summary>
    /// True means that a new attempt has begun and keeps both buttons grey; false gives them back.
    /// </summary>
    private void OnLevelAgain(bool hasBegun) => HoldButtons(hasBegun);

    /// <summary>
    /// Takes no argument, so that CallLater can call it by name.
    /// </summary>
    private void FreeButtons() => HoldButtons(false);

    private void HoldButtons(bool isHeld)
    {
        SetGray(GetTrans("Exit_btn"), isHeld);
        SetGray(GetTrans("Again_btn"), isHeld);
    }
}
