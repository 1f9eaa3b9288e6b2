/*
 * Fills the hero's panel from the account, combat, pack and PVP systems and holds little state of
 * its own. CreateModule ties each event to the method that redraws its part, while a new level,
 * VIP level, face or scene goes through InitModule and redraws the whole. Click handles the
 * panel's own buttons and passes unknown ones to the window. Changing the PVP mode takes two
 * steps: SwitchPVPModel only sends the request, and ChangePVPModel updates the button when the
 * event reports the change.
 */
using static tarvo.enPworldMapType;

namespace Client;

/// <summary>The hero on the main screen: face, name, level, health, power and money, and whether he fights other players.</summary>
public sealed partial class PrimaryPlayerModule : ModuleRoot
{
    private const float LowHealth = 0.3f;
    /// <summary>
    /// Handed to CheckItemRedPoint in place of an entry's index when no single entry is meant.
    /// </summary>
    private const int None = -1;

    private static float PVP_CHANGE_COOLDOWN_TIME => ConstantsData.GetValue((int)EnumConstants.PVP_ChangeModelCoolDownTime);

    public override void Click(Node obj)
    {
        const int WantedStrength = 3305000;
        switch (obj.Name)
        {
            case "goStrongBtn" or "intensify_label":
                GameAnalyzeSys.Instance.AddDataPacket(WantedStrength);
                OpenWindow(TarvoWindowEnum.strengthen_ui_window);
                break;
            case "changePvpStateBtn":
                SwitchPVPModel();
                break;
            // The check shows its own tip when it refuses, and the click then ends without further
            // effect.
            case "fujiangSwitch_btn" when CheckBtnCanClickByMapType():
                TurnLineup();
                break;
            case "fujiang_bg" when MayLookAtLineup():
                ShowFujiangInfo();
                break;
            case "zhenrong":
                CloseFujiangInfo();
                break;
            case "adjustTeam_btn":
                OpenWindow(TarvoWindowEnum.cardlineup_ui_window);
                CloseFujiangInfo();
                break;
            case "ico_return" or "return_tip":
                // The icon opens the tip and a click on the tip closes it. The refresh after it
                // fills the text at once instead of at the next second.
                SetActive(GetTrans("return_tip"), obj.Name == "ico_return");
                RefreshRerturnTimeCountDown();
                break;
            // A click refused by the guards above arrives here as well; naming the two keeps it
            // from being passed on to the window.
            case not ("fujiangSwitch_btn" or "fujiang_bg"):
                m_windowRoot?.Click(obj);
                break;
        }
    }

    protected override void CreateModule()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_RefreshMainWindow, UpdateMoney);
        events.AddHandler(Event.UI_Msg_RefreshGetUI, UpdateMoney);
        events.AddHandler(Event.PVP_HeroPVPModelChange, ChangePVPModel);
        events.AddHandler(Event.CombatVauleChange, UpdatePlayerFight);
        events.AddHandler(Event.UI_Msg_AttackCombatValueChange, () => UpdateGoStrongerRedPoint(None));
        events.AddHandler(Event.RedPoint_Strengthen_Grade, () => UpdateGoStrongerRedPoint(StrengthenSys.Instance.rightNum));
        events.AddHandler(Event.EnterMainCityAfterLogin, UpdateGoStrongerRedPoints);
        events.AddHandler(Event.RedPoint_RefreshColor, OnRedPoint);
        events.AddHandler(Event.UI_Msg_UpdatePlayerHP, OnHealth);
        events.AddHandler(Event.UI_Msg_UpdateCardTeam, UpdateFujiang);
        events.AddHandler(Event.UI_Msg_ShowBossHP, UpdateFujiang);
        foreach (var change in (EEventType[])[Event.PlayerLevelUp, Event.UI_Msg_VipLvUp, Event.UI_Msg_RefreshHeadIcon, Event.PlayerInSceneOver])
        {
            // Each of these can change several parts of the head, so everything is drawn again as
            // on opening.
            events.AddHandler(change, () => InitModule(true, 0));
        }
        StrengthenSys.Instance.GetGradeList();
        m_windowRoot?.RegisterPerSecondUpdate(RefreshRerturnTimeCountDown);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            InitHead();
            UpdateFujiang();
        }
    }

    private static string HeadOf(int avatar)
    {
        const int FirstOfMen = 101, FirstOfWomen = 201;
        // An avatar without a row takes the first face of the hero's sex, and if that row is
        // missing too the name is empty.
        var row = TableLoader.Instance.Find<ResAvatar>(avatar)
            ?? TableLoader.Instance.Find<ResAvatar>(CAccMgr.Instance.Sex == Sex.Female ? FirstOfWomen : FirstOfMen);
        return row?.head1 ?? "";
    }

    private void OnHealth(long whose, float share)
    {
        // The event carries the health of others too; only the hero's own id may move this bar.
        if (whose == CAccMgr.Instance.RID)
        {
            UpdatePlayerHP(share);
        }
    }

    private void OnRedPoint(int graph)
    {
        // Red rises from the dot that is named to others.
        if (graph is RedPointSys.MainGraph)
        {
            UpdateGoStrongerRedPoints();
        }
    }

    private void InitHead()
    {
        SetSprite(GetTrans("heroIocn"), HeadOf(GetHeroAvatar()));
        SetLabel(GetTrans("lv_label"), CAccMgr.Instance.Level);
        SetLabelActive(GetTrans("heroname"), string.IsNullOrEmpty(CAccMgr.Instance.Name) ? null : CAccMgr.Instance.Name);
        ShowPVPModel();
        SetActive(GetTrans("goStrongBtn"), TarvoWindowMgr.Instance?.HasWindow(TarvoWindowEnum.strengthen_ui_window) == true);
        UpdatePlayerFight();
        // With no hero in the scene yet, the bar starts full.
        UpdatePlayerHP(ActorManager.Instance?.GetHeroActor()?.attributeComponent.HPRatio ?? 1);
        UpdateMoney();
    }

    private void UpdatePlayerFight()
    {
        // Until the account's real data is there, the power shown is the score in the prologue
        // level's row, or 0 without a row.
        SetLabel(GetTrans("ico_zhanli"), CAccMgr.Instance.isRealUserInfo
            ? CombatSys.Instance.GetNetCombatValue()
            : (int)(TableLoader.Instance.Find<ResPlayer>(ConstantsData.GetIntValue(EnumConstants.EC_PrologueLevel))?.score ?? 0));
    }

    /// <summary>A scratched hero never shows 100, and a living one never 0.</summary>
    private void UpdatePlayerHP(float ratio)
    {
        SetFillSprite(GetTrans("HPValue"), ratio);
        var share = Math.Clamp(ratio, 0, 1);
        // Rounding up keeps 0.001 at 1 percent, but would turn 0.995 into 100, so everything above
        // 0.99 and below 1 is held at 99.
        var percent = share is > 0.99f and < 1 ? 99 : (int)MathF.Ceiling(share * 100);
        SetLabel(GetTrans("HPnum"), $"[f9f8ec]{percent}%");
        SetActive(GetTrans("Residualblood"), ratio <= LowHealth);
    }

    private void UpdateMoney()
    {
        const int LargeNumber = 100000;
        SetLabel(GetTrans("ico_money"), GetShowNumber(PackSys.Instance.GetMoney(), LargeNumber));
        SetLabel(GetTrans("ico_diamond"), GetShowNumber(PackSys.Instance.GetDiamond(), LargeNumber));
    }

    private void UpdateGoStrongerRedPoints()
    {
        // Each entry is checked first; the call after the loop then sets the dot once for all of
        // them.
        for (var entry = 0; entry < StrengthenSys.Instance.rightNum; entry++)
        {
            StrengthenSys.Instance.CheckItemRedPoint(entry);
        }
        UpdateGoStrongerRedPoint(None);
    }

    private void UpdateGoStrongerRedPoint(int index)
    {
        // The check comes before the question whether to show the dot, so that the answer can take
        // it into account.
        StrengthenSys.Instance.CheckItemRedPoint(index);
        SetActive(GetTrans("intensify_label", "redPoint"), StrengthenSys.Instance.isShowStrengthenRP());
    }

    private void ShowPVPModel()
    {
        ShowChosen(GetTrans("changePvpStateBtn"), PVPSys.Instance.HeroPVPState == PvpModel.Peace, "peace", "freedom");
        SetActive(GetTrans("changePvpStateBtn"), MapMgr.Instance.CanChangePvPMode());
    }

    private void SwitchPVPModel()
    {
        const int WaitText = 2600001, OutlawText = 2600012, Outlaw = 2;
        if (MapMgr.Instance.CurrentMapType is enPworldMapType_PVP or enPworldMapType_HorseRace or enPworldMapType_SingleHorseRace)
        {
            return;
        }
        // The cool-down holds back only the way from Free to another mode; in Peace the request
        // goes on to the next check.
        if (PVPSys.Instance.m_PVPChangeCoolDown.Value > 0 && PVPSys.Instance.HeroPVPState == PvpModel.Free)
        {
            ShowTips(WaitText, $"{(int)PVPSys.Instance.m_PVPChangeCoolDown.Value}");
        }
        else if (PVPSys.Instance.GetHeroEvilColor() < Outlaw)
        {
            // Nothing on screen changes yet; the button and the cool-down wait for ChangePVPModel.
            PVPSys.Instance.RequestChangePVPModel();
        }
        else
        {
            ShowTips(OutlawText);
            PVPSys.Instance.ShowEvilTips(PVPSys.ShowEvilTipsSource.clickBtn);
        }
    }

    private void ChangePVPModel()
    {
        const int FreeText = 2600002, PeaceText = 2600003;
        // Every reported change starts the cool-down afresh, whichever mode it leads to.
        PVPSys.Instance.m_PVPChangeCoolDown.Value = PVP_CHANGE_COOLDOWN_TIME;
        ShowPVPModel();
        ShowTips(PVPSys.Instance.HeroPVPState == PvpModel.Free ? FreeText : PeaceText);
    }

    /// <summary>How long a returning player keeps his privileges.</summary>
    private void RefreshRerturnTimeCountDown()
    {
        const int LeftText = 6118034, DaysText = 6118043, HoursText = 6118044, MinutesText = 6118045, SecondsText = 6118046, Hour = 3600, Day = 86400;
        // Seconds until the end. Without the script system or its value the end counts as 0, which
        // leaves less than 1 and hides the icon.
        var left = (int)(LuaRootSys.Instance.GetLuaSystem("ReturnPlayerSys")?.GetLuaDoubleData("GetRewardTime") ?? 0) - TimerSys.Instance.GetCurrentDateTime();
        SetActive(GetTrans("ico_return"), left >= 1);
        if (left < 1)
        {
            return;
        }
        // A part that is zero gives an empty text and so drops out of the sentence.
        static string? Part(int text, int count) => count > 0 ? TextData.GetText(text, $"{count}") : "";
        // From three days on, days and hours are shown and minutes left out: 278400 seconds read 3
        // days 5 hours. Below that, hours run past 24, so 176520 seconds read 49 hours 2 minutes,
        // and 125 seconds read 2 minutes 5 seconds.
        var isFar = left >= 3 * Day;
        SetLabel(GetTrans("return_tip", "label2"),
            TextData.GetText(LeftText, Part(DaysText, isFar ? left / Day : 0) + Part(HoursText, (isFar ? left % Day : left) / Hour)
            + Part(MinutesText, isFar ? 0 : left % Hour / 60) + Part(SecondsText, left % Day < Hour ? left % 60 : 0)));
    }
}
