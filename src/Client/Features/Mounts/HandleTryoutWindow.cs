/*
 * Shows the trial mount in one of two states: Offer, with a countdown that accepts by itself, or
 * Expired, with the price of keeping the mount. InitWindow picks the mount, fills in the texts and
 * the model, and registers SetTimer for an offer. Both the get button and the end of the countdown
 * go through GetTryoutMount, which asks MountSys to summon the mount and closes the window in the
 * callback.
 */
namespace Client;

/// <summary>Offers a mount on trial, and later offers to keep it.</summary>
public sealed class HandleTryoutWindow : WindowRoot
{
    public const int Offer = 0, Expired = 2;

    private const int UsualSpecies = 107, MallRowConstant = 1020006, PatienceConstant = 1020010;

    /// <summary>Seconds until the offer is taken by itself.</summary>
    private float m_leftTime;

    private MountID? m_mountId;

    private ResMount? Row => m_mountId is { } id ? MountSys.Instance.GetMountForId_Level(id.Species, id.Level) : null;

    public override void InitWindow(bool open, int state)
    {
        // This has to come before the base call: m_open still tells whether the window was open,
        // and m_selfOpenState still holds the state it was opened with.
        if (m_open && !open && IsClearedAway(state))
        {
            // Copied to locals because the callback may run after the fields have changed.
            var (mount, offer) = (MountSys.Instance.m_tryoutMountID, m_selfOpenState);
            PopupWindowManager.AfterJourney(() => MountSys.Instance.ShowInTown(mount, offer));
        }
        InitCamera(open, false);
        m_selfOpenState = state;
        base.InitWindow(open, state);
        // Species 0 or level 0 means that no trial mount is known, and the usual species at level
        // 1 stands in.
        m_mountId = MountSys.Instance?.m_tryoutMountID is { Species: not 0, Level: not 0 } known ? known : new(UsualSpecies, 1);
        // Removed on each call, so that reopening does not register the timer twice and closing
        // stops it.
        UnRegisterUpdate(SetTimer);
        if (open && Row is { } row)
        {
            InitWindowDetail(row, state);
            InitModel(row);
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_get":
                GetTryoutMount();
                break;
            case "btn_confirm":
                CloseSelf();
                OpenWindow(TarvoWindowEnum.mount_ui_window);
                break;
            case "btn_return":
                CloseSelf();
                break;
            case "btn_renew":
                OpenWindow(TarvoWindowEnum.mount_select_ui_window);
                CloseSelf();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        // The time is set when the window is created, not in InitWindow, so another InitWindow
        // call goes on with what is left.
        m_leftTime = ConstantsData.GetValue(PatienceConstant);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        (m_mountId, m_leftTime) = (null, 0);
    }

    private void InitWindowDetail(ResMount row, int state)
    {
        var (introduce, buttons) = (GetTrans("introduce"), GetTrans("btnRoot"));
        SetLabel(GetTrans("zdl", "label_zdl"), row.Score);
        SetLabel(introduce?.Find("label"), TextData.GetText(2401504));
        SetLine(GetTrans(introduce, "speed"), 2401505, TextData.GetText(2401506));
        // Other states get only the score, the introduction and the speed.
        if (state is not (Offer or Expired))
        {
            return;
        }
        SetActive(introduce, true);
        SetActive(GetTrans(buttons, "btn_get"), state == Offer);
        SetActive(GetTrans(buttons, "btn_confirm"), false);
        SetActive(GetTrans(buttons, "timeout"), state == Expired);
        SetActive(GetTrans("mountInfo", "nameRoot"), state == Offer);
        SetActive(GetTrans("mountInfo", "overNameRoot"), state == Expired);
        if (state == Offer)
        {
            const int Minute = 60, Hour = 3600;
            var length = ConstantsData.GetValue(EnumConstants.EC_TrialLength);
            SetLabel(GetTrans("mountInfo", "nameRoot"), TextData.GetText(2401501));
            SetLabel(GetTrans("nameRoot", "name"), row.Name);
            // Lengths above 3600 are divided into hours, the rest into minutes: 7200 gives 2, 1800
            // gives 30, and exactly 3600 gives 60.
            SetLine(GetTrans(introduce, "time"), 2401507,
                TextData.GetText(2401508, (length / (length > Hour ? Hour : Minute)).ToString(CultureInfo.InvariantCulture)));
            // Shown here already, so that the label is right before the first update.
            ShowTimeLeft();
            RegisterUpdate(SetTimer);
            return;
        }
        SetLabel(GetTrans("mountInfo", "overNameRoot"), row.Name);
        SetLabel(GetTrans("btn_return", "label"), TextData.GetText(2401513));
        SetLabel(GetTrans("btn_renew", "label"), TextData.GetText(2401512));
        if (TableLoader.Instance.Find<ResMall>(ConstantsData.GetIntValue(MallRowConstant)) is { } sold && row.CallItem is [var need, ..])
        {
            SetSprite(GetTrans("timeout", "price"), GetResItem(sold.coinid)?.icon);
            // Only the missing items are charged. With 50 needed, 20 in the bag and a value of 10
            // this is 300; a bag with 50 or more gives 0.
            SetLabel(GetTrans("price", "btn_title"), Math.Max(0, need.num - PackSys.Instance.GetItemByID(need.id).num) * sold.value);
        }
        SetLine(GetTrans(introduce, "time"), 2401507, TextData.GetText(2401511));
    }

    private void SetLine(Node? line, int title, string text)
    {
        SetLabel(line, TextData.GetText(title));
        SetLabel(GetTrans(line, "label"), text);
    }

    private void InitModel(ResMount row) => MountStage.Show(this, row);

    private void SetTimer()
    {
        // The countdown stands still while another window is the current one.
        if (TarvoWindowMgr.Instance?.GetCurWindowRoot() != this)
        {
            return;
        }
        if (m_leftTime > 0)
        {
            // The label is written before the time is taken off, and the cast drops the fraction,
            // so the last second shows 0.
            ShowTimeLeft();
            m_leftTime -= Clock.Delta;
        }
        else
        {
            GetTryoutMount();
        }
    }

    private void ShowTimeLeft() => SetLabel(GetTrans("btn_get", "label"), TextData.GetText(2401509, ((int)m_leftTime).ToString(CultureInfo.InvariantCulture)));

    private void GetTryoutMount()
    {
        // Unregistered before the request, or a timer at zero would send it again on each update
        // until the window closes.
        UnRegisterUpdate(SetTimer);
        // Needs m_mountId, which InitWindow sets and OnDestroyed clears.
        MountSys.Instance.SummonTryoutMount(m_mountId!.Species, () => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.tryout_ui_window, false));
    }
}
