namespace Client;

/// <summary>Which function comes next, and which has just opened. The server keeps up to which level that was told, so it is told once.</summary>
public sealed partial class OpenFunctionAdvanceSys
{
    private const int StoreKey = 3, Unknown = -1;

    private int m_openedLv = Unknown;

    public void Init() => EventSys.Instance.AddHandler(Event.UI_Msg_InMainCityWindow, CheckCanPlayOpenedAnimation);

    /// <summary>The announced function that opens next above the hero's level.</summary>
    public ResOpenNewFunctionAdvance? GetNextOpenFunciton() => Version.Instance.CheckIsPrePublish() ? null : GetByIndex();

    public ResOpenNewFunctionAdvance? GetByIndex() =>
        Functions.Where(row => row.openadvance == 1 && row.ConditionLevel > Level).MinBy(row => row.ConditionLevel);

    /// <summary>The latest with a card of those that the last level-up has opened, unless that was told.</summary>
    public ResOpenNewFunctionAdvance? CheckHasNewFunctionOpen() => Version.Instance.CheckIsPrePublish() || m_openedLv < 0 || Level < 2
        ? null
        : Functions.Where(row => row.destination.Length > 0 && row.ConditionLevel <= Level
            && row.ConditionLevel > Math.Max(CAccMgr.Instance.OldLevel, m_openedLv)).MaxBy(row => row.ConditionLevel);

    public void CheckCanPlayOpenedAnimation()
    {
        if (HandleMessageWindow.m_isPlayingAnimation || CheckHasNewFunctionOpen() is not { } function)
        {
            FinishUnlocking();
            return;
        }
        NoteAnnounced();
        if (TargetOf(function) is not { } target)
        {
            FinishUnlocking();
            return;
        }
        HandleMessageWindow.m_playAninFinishCB = () =>
        {
            NoteAnnounced();
            FinishUnlocking();
        };
        // The window of a script starts the announcement itself.
        if (function.luawindow.Length == 0)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.message_ui_window, true);
            EventSys.Instance.AddEventNow(Event.UI_Msg_HandleNewFunctionOpen, new OpenFunctionEffectData(function.ID, target, true), null);
        }
    }

    public void SendOpenedFunctionAnimation() => CClientStore.Instance.CSClientSet(StoreKey, m_openedLv.ToString(CultureInfo.InvariantCulture), _ => { });

    public void PullOpenedData() => CClientStore.Instance.CSClientGet(
        StoreKey,
        answer =>
        {
            // A new hero has nothing there.
            var stored = answer.body?.clientstoreGetRsp?.value;
            if (!int.TryParse(stored, CultureInfo.InvariantCulture, out var level) && !string.IsNullOrEmpty(stored))
            {
                Log.Error($"sync opened data error {stored}");
            }
            m_openedLv = Math.Max(level, 1);
        },
        op: new(startBlock: -1));

    private static Node? TargetOf(ResOpenNewFunctionAdvance function)
    {
        const string Ending = "Root";
        var name = function.destination.EndsWith(Ending, StringComparison.Ordinal) ? function.destination[..^Ending.Length] : function.destination;
        return name.Length > 0 && EnumParser<TarvoWindowEnum>.TryParse(function.window, out var window)
            ? TarvoWindowMgr.Instance?.GetWindowRoot(window, function.luawindow)?.TryGetTrans(name)
            : null;
    }

    private static void FinishUnlocking()
    {
        (var waiting, m_closeUnlockTipCB) = (m_closeUnlockTipCB, null);
        waiting?.Invoke();
    }

    private void NoteAnnounced()
    {
        m_openedLv = Level;
        SendOpenedFunctionAnimation();
    }
}
