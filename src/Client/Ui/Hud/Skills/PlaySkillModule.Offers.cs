/*
 * Runs two countdown buttons on the fight HUD, a limited-time offer and a pushed store offer,
 * whose kind and end time come from scripts. A Switch method opens or closes a button and reads
 * its data; the matching Update method, handed to EverySecond, redraws the time left and closes
 * the button once none remains. The two meet in isShowPushStore: SwitchPushStoreIco sets it before
 * calling SwitchLimitTimeGuideIco, which stays closed while it is true. When the push ends, the
 * limited offer's script is asked again whether to show.
 */
namespace Client;

/// <summary>Offers that run out. Scripts know of them; one that is pushed takes the place of the others.</summary>
public partial class PlaySkillModule
{
    private const string Limited = "LimitTimeGuideSys", Pushed = "PushStoreSys";

    private Node? limitCurTrans;
    private bool isOpenLimitTime, isShowPushStore;
    private int limitType, limitTime, pushStoreTimeStamp;

    /// <summary>Its kind is ten times a level, and one.</summary>
    private bool IsLevelGift => limitType is 401 or 501 or 601 or 701 or 801 or 901;

    public void SwitchLimitTimeGuideIco(bool isOpen)
    {
        // Hides the node of the previous offer while limitCurTrans still points to it, since the
        // next kind may choose the other button.
        SetActive(limitCurTrans, false);
        isOpenLimitTime = isOpen && !isShowPushStore;
        EverySecond(UpdateLimitTimeLabel, true);
        if (!isOpenLimitTime || Script(Limited) is not { } offers)
        {
            return;
        }
        (limitType, limitTime) = ((int)offers.GetLuaDoubleData("GetCurShowType"), (int)offers.GetLuaDoubleData("GetCurShowTime"));
        limitCurTrans = GetTrans(IsLevelGift ? "libao_btn" : "xianshi_btn");
        if (IsLevelGift)
        {
            // Matches the packed kind against the table: 401 finds the row with level 40 and index
            // 1, as 40 * 10 + 1 = 401. Without a row the label is emptied.
            var gift = Array.Find(TableLoader.Instance.All<ResLevelBuy>(), row => (row.ID.level * 10) + row.ID.index == limitType);
            SetLabel(GetTrans(limitCurTrans, "label"), gift?.name ?? "");
        }
        SetActive(limitCurTrans, !Version.Instance.CheckIsPrePublish());
        SetSprite(GetTrans(limitCurTrans, "icon"), offers.GetLuaStringData("GetCurShowIco"));
        SetLimitTimeLabel();
    }

    public void SetLimitTimeLabel()
    {
        // The last value shown is 1; an end time equal to now gives 0 and closes the offer.
        if (limitTime - TimerSys.Instance.GetCurrentDateTime() is var left and >= 1)
        {
            SetLabel(GetTrans(limitCurTrans, "time"), TarvoTools.GetTimeStrHourMinSec(left));
        }
        else
        {
            SwitchLimitTimeGuideIco(false);
        }
    }

    public void UpdateLimitTimeLabel()
    {
        if (isOpenLimitTime)
        {
            SetLimitTimeLabel();
        }
    }

    public void OpenLimitTimeWindow()
    {
        if (limitType is 101 or 201 or 202)
        {
            Script("ActivityManager")?.CallLuaFunc("OpenByActivityId", limitType == 101 ? 32 : 48, null);
        }
    }

    public void OpenLimitLevelWindow()
    {
        if (IsLevelGift)
        {
            // Integer division drops the index from the kind, so 401 / 10 passes level 40.
            OpenWindow(TarvoWindowEnum.level_reward_ui_window, 0, limitType / 10);
        }
    }

    public void SwitchPushStoreIco(bool isOpen)
    {
        isShowPushStore = isOpen;
        SetActive("xianshi_push", isOpen);
        EverySecond(UpdatePushStoreTimeLabel, true);
        SwitchLimitTimeGuideIco(!isOpen && Script(Limited)?.GetLuaBoolData("GetIsShow") == true);
        if (isOpen)
        {
            // Without the script the stamp is 0, which leaves no time, and the label call below
            // closes the button again at once.
            pushStoreTimeStamp = (int)(Script(Pushed)?.GetLuaDoubleData("GetShowTimeStamp") ?? 0);
            SetPushStoreTimeLabel();
        }
    }

    public void SetPushStoreTimeLabel()
    {
        if (pushStoreTimeStamp - TimerSys.Instance.GetCurrentDateTime() is var left and >= 1)
        {
            SetLabel(GetTrans("xianshi_push", "time"), TarvoTools.GetTimeStrMinSec(left));
        }
        else
        {
            SwitchPushStoreIco(false);
        }
    }

    public void UpdatePushStoreTimeLabel()
    {
        if (isShowPushStore)
        {
            SetPushStoreTimeLabel();
        }
    }
}
