namespace Client;

/// <summary>Reminds the player once when much luck is about to run out.</summary>
public partial class WingSys
{
    private const int LittleLuck = 0, TimeLeft = 1, RunningOut = 2;

    /// <summary>The place of the series whose reminder is due; -1 for none.</summary>
    private int UpdateNotifyIndex = -1;

    /// <summary>For each series: it may remind.</summary>
    private bool[] _isNotifiedLimitValue = [];

    private bool isLogin;
    private int _NotifyLimitTime;
    private float _NotifyLimitValuePercent, timeStamp;

    public void Update()
    {
        if (!isLogin || GameRoot.m_gameTime - timeStamp < 1 || !CanOpenNotificationWindow())
        {
            return;
        }
        timeStamp = GameRoot.m_gameTime;
        if (UpdateNotifyIndex == -1)
        {
            RefreshNotifiedLimitValue(-1);
        }
        if (UpdateNotifyIndex != -1)
        {
            GameRoot.StartMonoCoroutine(OpenNotificationWindow());
        }
    }

    /// <summary>0 with little luck, 1 with much, 2 when that is about to run out.</summary>
    public int isNeedNotifyByType(int type) =>
        GetWingByType(type) is not { m_wingLuck: > 0, m_resWingUpgrade: { } row } wing || (float)wing.m_wingLuck / row.maxLuck < _NotifyLimitValuePercent
            ? LittleLuck
        : (int)(wing.m_wingLuckTimeStamp - TimerSys.Instance.GetCurrentDateTimeLong()) < _NotifyLimitTime ? RunningOut : TimeLeft;

    /// <param name="type">A series that has changed, or -1 to look at all that may remind.</param>
    public void RefreshNotifiedLimitValue(int type)
    {
        for (var i = 0; i < m_wingType_list.Count; i++)
        {
            if ((type == -1 ? _isNotifiedLimitValue[i] : m_wingType_list[i] == type) && isNeedNotifyByType(m_wingType_list[i]) is not LittleLuck and var luck)
            {
                _isNotifiedLimitValue[i] = luck == TimeLeft;
                UpdateNotifyIndex = luck == RunningOut ? i : UpdateNotifyIndex;
            }
        }
    }

    public static bool CanOpenNotificationWindow() =>
        TarvoWindowMgr.Instance is { } windows && !windows.CheckWindowOpen(TarvoWindowEnum.chibang_ui_window)
            && !windows.CheckWindowOpen(TarvoWindowEnum.charge_ui_window)
        && MapMgr.Instance.IsInMainCity() && !YaBiaoSys.Instance.IsBeging;

    public IEnumerator OpenNotificationWindow()
    {
        const int ReminderText = 2619057;
        var index = UpdateNotifyIndex;
        UpdateNotifyIndex = -1;
        while (!CanOpenNotificationWindow())
        {
            yield return Wait.Seconds(1);
        }
        HandleErrorWindow.Ask(TextData.GetText(ReminderText), () => BaseUI.OpenWindow(TarvoWindowEnum.chibang_ui_window, 0, index));
    }
}
