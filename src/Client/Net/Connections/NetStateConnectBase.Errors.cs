/*
 * Decides what the player sees for an answer and which callback gets it. HandleNetErrInfo switches
 * on the error number: success goes straight to dCallBack, while the other cases may show a tip or
 * window, or raise an event, and then meet at one shared failure call. Numbers without a case of
 * their own get their text through ShowErrorText. MapNetStateConnect overrides the method for one
 * number and passes the rest on to it.
 */
namespace Client;

/// <summary>What an error number does. It is also the id of the text that explains it.</summary>
public partial class NetStateConnectBase
{
    private const int MoneyWindowGold = 100000;
    /// <summary>
    /// Given as the window's state for ERRNO_POWER_LESS; the same window gets 100000 when gold is
    /// short.
    /// </summary>
    private const int MoneyWindowStamina = 100010;
    /// <summary>
    /// Shown instead of the text that the error number itself would select.
    /// </summary>
    private const int NameInUseText = 2610303;
    private const int LevelTooLowText = 61427;

    /// <summary>A dungeon whose refusals all mean the same.</summary>
    private const int SharedDungeonLevel = 3000009;

    /// <summary>Gives an answer to whoever asked: to the one callback when it is good, else to the other, with a word to the player.</summary>
    protected virtual void HandleNetErrInfo(
        SCPackage msg, NetMsgCallBack? dCallBack, NetMsgSpecialFailCallBack? failCallBack, bool is_cbk_after_error_window, bool needPopErrWindow)
    {
        // The answer must have a head. A number that the enum doesn't name still casts, and ends
        // in the default branch.
        var errno = (CS_ERRNO)msg.head!.errno;
        switch (errno)
        {
            case CS_ERRNO.COMMON_SUCCESS:
                dCallBack?.Invoke(msg);
                // Returns instead of breaking, since the shared call at the end would otherwise
                // report a success as a failure too.
                return;
            case CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR:
                // Release builds show nothing here, but the failure callback still follows.
                if (!Constants.RELEASE)
                {
                    HandleErrorWindow.m_contentID = (int)errno;
                    HandleErrorWindow.m_yesTextID = 51;
                    HandleErrorWindow.OpenInTurn();
                }
                break;
            case CS_ERRNO.COMMON_SERVER_RSP_NULL:
            case CS_ERRNO.ERRNO_NO_CREATE_USER:
            // Whoever signs in is told by the login; the text of this number speaks of guilds.
            case CS_ERRNO.ERRNO_SERVER_FULL:
                break;
            case CS_ERRNO.ERRNO_NAME_ALREADY_USE:
                BaseUI.ShowTips(NameInUseText);
                break;
            case CS_ERRNO.ERRNO_NAME_INVALID:
            case CS_ERRNO.ERRNO_GANG_MEDAL_LESS:
                BaseUI.ShowTips((int)errno);
                break;
            case CS_ERRNO.ERRNO_GOLD_LESS:
                // Raised along with the window so that automatic enhancing is told to stop;
                // ERRNO_EQUIP_LEVEL_LESS raises it as well.
                EventSys.Instance.AddEvent(Event.UI_Msg_NoticeStopAutoEnhance);
                Open(TarvoWindowEnum.money_notenough_ui_window, MoneyWindowGold);
                break;
            case CS_ERRNO.ERRNO_DIAMOND_LESS:
                BaseUI.ShowTips((int)errno);
                Open(TarvoWindowEnum.charge_ui_window);
                break;
            case CS_ERRNO.ERRNO_POWER_LESS:
                Open(TarvoWindowEnum.money_notenough_ui_window, MoneyWindowStamina);
                break;
            case CS_ERRNO.ERRNO_ATK_ERROR:
                EventSys.Instance.AddEventNow(Event.AttUnlegalEvt);
                break;
            case CS_ERRNO.ERRNO_EQUIP_LEVEL_LESS:
                EventSys.Instance.AddEvent(Event.UI_Msg_NoticeText, TextData.GetText(LevelTooLowText), null);
                EventSys.Instance.AddEvent(Event.UI_Msg_NoticeStopAutoEnhance);
                break;
            case CS_ERRNO.ERRNO_GWW_NO_GUILD_MONEY:
                // The number put into the text is read from the constants table, not from the
                // answer.
                BaseUI.ShowTips((int)errno, [ConstantsData.GetIntValue(907002).ToString(CultureInfo.InvariantCulture)]);
                break;
            case CS_ERRNO.ERRNO_WEAPON_OF_KING_ITEM_TIME_LESS:
                BaseUI.ShowTips((int)errno, [ConstantsData.GetValue(903207).ToString(CultureInfo.InvariantCulture)]);
                break;
            case CS_ERRNO.ERRNO_LOGIC_LESS_MAP_OPEN_COND:
                BaseUI.ShowTips((int)errno);
                if (TeamSys.Instance?.IsFollowTeamLeader == true)
                {
                    TeamSys.Instance.EnableTeamFollow(false, null);
                }
                break;
            default:
                // needPopErrWindow governs only this branch: ERRNO_GOLD_LESS, for example, opens
                // its window even when it is false.
                if (needPopErrWindow)
                {
                    // Must be read before ShowErrorText, which may replace it. A closed window
                    // counts as empty text, so a refusal whose tip has gone is heard again, while
                    // one that still stands with the same words stays silent.
                    var standing = TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.err_tips_ui_window) == true ? HandleErrTipsWindow.m_contentStr : "";
                    ShowErrorText(errno, msg.body?.errorMsg?.@params);
                    // Who is refused the same again and again hears it once.
                    if (HandleErrTipsWindow.m_contentStr != standing)
                    {
                        AudioSys.Instance?.PlayUIAudio(AudioConstants.Failure);
                    }
                }
                if (is_cbk_after_error_window)
                {
                    // The failure call is left to the message box's OK, and the return keeps the
                    // shared call below from running as well. Numbers with their own case never
                    // get here and report at once, whatever the flag says.
                    HandleErrorWindow.m_okCallBack = (_, _) => failCallBack?.Invoke(msg);
                    return;
                }
                break;
        }
        // Every case that breaks ends here, so the caller learns of the failure after the notice
        // has been requested, and gets the whole answer with its error number.
        failCallBack?.Invoke(msg);
    }

    private static void Open(TarvoWindowEnum window, int state = 0) => TarvoWindowMgr.Instance?.SetWindowStatus(window, true, state);

    /// <summary>
    /// The first match wins: the friend invitation, then parameters from the server, then the
    /// shared dungeon, then the number's own text. In level 3000009 of an OnlienFuben map, an
    /// answer without parameters shows ET_PlaceClosedNow whatever its number, but one with
    /// parameters keeps its own text.
    /// </summary>
    private static void ShowErrorText(CS_ERRNO errno, List<string>? parameters)
    {
        var map = MapMgr.Instance;
        // Tested first, so parameters that come with this number are not passed to the tip.
        if (errno == CS_ERRNO.ERROR_FRIENDS_INVITED)
        {
            BaseUI.ShowTips((int)errno);
        }
        else if (parameters != null)
        {
            BaseUI.ShowTips((int)errno, [.. parameters]);
        }
        else if (map.CurrentMapType == enPworldMapType.enPworldMapType_OnlienFuben && map.CurrentLevelID == SharedDungeonLevel)
        {
            BaseUI.ShowTips(EnumText.ET_PlaceClosedNow);
        }
        else
        {
            BaseUI.ShowTips((int)errno);
        }
    }
}
