/*
 * Shows the lineup in use in two places: small icons beside the face, filled by UpdateFujiang, and
 * a panel with details, filled by ShowFujiangInfo. Both ask GeneralIn and IsLocked for each slot,
 * so they agree on what is locked, empty or filled. TurnLineup goes to the next lineup through
 * SwitchFujiang, whose callback redraws the icons. The checks behind the clicks all go through
 * Unless, which tells the player the reason when it refuses.
 */
using static tarvo.enPworldMapType;

namespace Client;

// The generals of the lineup in use, beside the hero's face.
public sealed partial class PrimaryPlayerModule
{
    /// <summary>
    /// Three conditions together: the first slot's level is reached, no boss bar is in the way, and
    /// the place fits. Outside play_ui_window any place fits; inside it only the listed maps and
    /// the campaign do.
    /// </summary>
    private bool MayShowLineup => CAccMgr.Instance.Level >= LineupWindow.LevelOfSlot(0) && !IsBelowBossBar
        && (m_windowRoot?.m_currentWindowEnum != TarvoWindowEnum.play_ui_window
        || MapMgr.Instance.CurrentMapType is enPworldMapType_OnlienFuben or enPworldMapType_AcrossBoss or enPworldMapType_GuildCityBattle
        || WeaponKingSys.Instance.IsInWeaponKingCampaign || MapMgr.Instance.isJingZhouBattle());

    /// <summary>In levels, the bar of a boss reaches over it.</summary>
    private static bool IsBelowBossBar => SceneSys.Instance.m_CurrentBossList.Count > 0 && !MapMgr.Instance.CheckIsPublicMap();

    /// <summary>
    /// Positions 1 to 3 take consecutive texts, so position 2 reads 8020550; other positions have
    /// no title.
    /// </summary>
    private static string? SetTeamTitle(int pos) => pos is >= 1 and <= 3 ? TextData.GetText(8020549 + pos - 1) : "";

    private static bool IsLocked(int slot) => CAccMgr.Instance.Level < LineupWindow.LevelOfSlot(slot);

    /// <summary>
    /// Null for a locked slot, and also where the card system has no card for the id. A list
    /// shorter than the slot gives id 0.
    /// </summary>
    private static CCardSys.CCard? GeneralIn(int slot) =>
        IsLocked(slot) ? null : CCardSys.Instance.GetCCardState(CCardSys.Instance.GetCanCallCardLs().ElementAtOrDefault(slot)).m_card;

    private static bool CheckBtnCanClickByMapType() => Unless(MapMgr.Instance.CurrentMapType == enPworldMapType_OnlienFuben, (int)EnumText.ET_NotChangedHere);

    private static bool MayLookAtLineup()
    {
        const int WaitingText = 6113112;
        var map = MapMgr.Instance.CurrentMapType;
        // The chain stops at the first refusal, so one click brings one reason at most.
        return Unless(!WeaponKingSys.Instance.CanExitScene, (int)EnumText.ET_NotFromHere) && Unless(map == enPworldMapType_JingzhouWaiting, WaitingText)
            && CheckBtnCanClickByMapType();
    }

    /// <summary>
    /// True when the way is free; a refusal shows its tip as a side effect, so call it only in
    /// answer to the player.
    /// </summary>
    private static bool Unless(bool isForbidden, int reason)
    {
        if (isForbidden)
        {
            ShowTips(reason);
        }
        return !isForbidden;
    }

    private void UpdateFujiang()
    {
        var m_fujiangTran = GetTrans("fujiang");
        SetActive(m_fujiangTran, MayShowLineup);
        for (var slot = 0; slot < LineupWindow.Slots; slot++)
        {
            var (place, card) = (GetTrans(m_fujiangTran, $"fujiang_ico{slot + 1}"), GeneralIn(slot));
            // An open slot with id 0 is merely empty. Only an id that leads to no card is logged.
            if (card == null && !IsLocked(slot) && CCardSys.Instance.GetCanCallCardLs().ElementAtOrDefault(slot) is not 0 and var missing)
            {
                Log.Error($"Card Is Null!!!!_________Id:{missing}");
            }
            SetActive(GetTrans(place, "lock"), IsLocked(slot));
            SetActive(GetTrans(place, "icon"), card != null);
            if (card != null)
            {
                SetSprite(GetTrans(place, "icon"), card.m_icon);
            }
        }
        SetLabel(m_fujiangTran?.Find("label"), SetTeamTitle(CCardSys.Instance.m_useTeamPos));
    }

    /// <summary>The three fold up, the next lineup takes over, and they unfold.</summary>
    private void TurnLineup()
    {
        const int Fold = 1, Unfold = 2;
        PlayForceAnimation(GetTrans("fujiangSwitch_btn"), null);
        // The switch waits for the end of folding, so the icons do not change in full view, and
        // unfolding starts from the same callback.
        TarvoUITools.PlayForceAnimation(GetTrans("fujiangnode"), () =>
        {
            SwitchFujiang();
            TarvoUITools.PlayForceAnimation(GetTrans("fujiangnode"), null, group: Unfold, includeChidren: true);
        }, group: Fold, includeChidren: true);
    }

    private void SwitchFujiang() => CCardSys.Instance.SwitchCardTeam(() =>
    {
        const int TakesOverText = 3196, EmptyText = 3197;
        // Redrawn inside the callback, once the card system reports the switch; the tip below then
        // reads the new lineup's slots and position.
        UpdateFujiang();
        ShowTips(Enumerable.Range(0, LineupWindow.Slots).All(slot => GeneralIn(slot) == null) ? EmptyText : TakesOverText, $"{CCardSys.Instance.m_useTeamPos}");
    });

    private void CloseFujiangInfo() => SetActive(GetTrans("zhenrong"), false);

    private void ShowFujiangInfo()
    {
        const int InUseText = 8020552;
        var m_zhenrongTran = GetTrans("zhenrong");
        SetActive(m_zhenrongTran, true);
        PlayTweenCallBack(m_zhenrongTran, null);
        SetLabel(GetTrans("zhenrong_title"), TextData.GetText(InUseText) + SetTeamTitle(CCardSys.Instance.m_useTeamPos));
        for (var slot = 0; slot < LineupWindow.Slots; slot++)
        {
            var (line, card) = (GetTrans(m_zhenrongTran, $"cardHeadItem{slot + 1}"), GeneralIn(slot));
            SetActive(GetTrans(line, "cardRoot"), card != null);
            SetActive(GetTrans(line, "lock"), IsLocked(slot));
            // A filled slot passes null instead of a text. A locked one names the level that opens
            // it, and an open one without a general says so.
            SetLabelActive(GetTrans(line, "desTxt"), card != null ? null
                : TextData.GetText(IsLocked(slot) ? (int)EnumText.ET_SlotOpensAtLevel : (int)EnumText.ET_NobodyYet, $"{LineupWindow.LevelOfSlot(slot)}"));
            if (card != null)
            {
                SetSprite(GetTrans(line, "ico_pic"), card.m_icon);
                SetCardQulity(GetTrans(line, "square_qulity"), LineupWindow.QualityOf(card));
                LineupWindow.ShowRank(GetTrans(line, "cardStar"), GetTrans(line, "star_Awaken"), card);
                SetLabel(GetTrans(line, "cardName"), card.m_name);
                SetLabel(GetTrans(line, "zdl"), CombatValue.GetCardCombatByID(card.m_id));
            }
        }
    }
}
