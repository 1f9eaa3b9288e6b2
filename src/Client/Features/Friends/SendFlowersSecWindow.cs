namespace Client;

/// <summary>Names the price of a bunch, and gives it.</summary>
public sealed class SendFlowersSecWindow : WindowRoot
{
    private const double DoubleClick = 0.5;

    private int sendFlowerId, m_costNum;
    private long targetRId;
    private string targetName = "";
    private double _openedAt;

    /// <summary>He has got flowers from the player today.</summary>
    private bool sameRoleID;

    private static CSendFlowersSys Flowers => CSendFlowersSys.Instance;

    public override void InitParams(object? parameters)
    {
        if (parameters is FlowerSecInfo gift)
        {
            (sendFlowerId, targetRId, targetName) = (gift.sendFlowerId, gift.targetRId, TextMarkup.Defuse(gift.targetName));
        }
    }

    protected override void Opened(int state)
    {
        _openedAt = Clock.RealTime;
        InitWindowDetail();
    }

    public void InitWindowDetail() => setCommonPara();

    public override void Click(Node gb)
    {
        const int MakeUp = 2;
        var kind = Flowers.getSendFlowerId();
        switch (gb.Name)
        {
            case "confirm_btn" when kind == CSendFlowersSys.One:
                sendSendNetReq(kind);
                break;
            case "confirm_btn":
                TarvoTools.DiamondIsNeedBuqi(m_costNum, (_, _) => sendSendNetReq(kind), MakeUp);
                break;
            case "bg_blk" when Clock.RealTime < _openedAt + DoubleClick:
                // Whoever clicks twice has not changed his mind.
                break;
            case "cancel_btn" or "bg_blk":
                CloseSelf();
                break;
        }
    }

    /// <summary>The request calls the receiver its sender.</summary>
    public void sendSendNetReq(int type) => SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_SEND, new() { sendflowersSendReq = new() { flower_id = type, sender_rid = targetRId, is_rebase = 0 } },
        _ => OnGiven(type), Flowers.setNetErr);

    private static bool IsPatronsKind(int kind) => VipSys.Instance.GetCurrentVip()?.flowertype == kind;

    private void setCommonPara()
    {
        const int ForGoldText = 3735, ForDiamondsText = 3734;
        var bunch = Flowers.getFlowerMesById(sendFlowerId);
        sameRoleID = Flowers.CheckIsSend(targetRId);
        m_costNum = IsPatronsKind(sendFlowerId) && Flowers.IsSendNineNineFlowerFirst() ? 0 : bunch?.m_costNum ?? 0;
        SetLabel(GetTrans("head"),
            TextData.GetText(sendFlowerId == CSendFlowersSys.One ? ForGoldText : ForDiamondsText, $"{m_costNum}", targetName, $"{bunch?.m_charmValue}"));
        SetSprite(GetTrans("bunch"), $"ico_roses_{sendFlowerId}");
    }

    private void OnGiven(int kind)
    {
        const int GivenText = 3732, BoundDiamonds = 4;
        var (charm, events) = (Flowers.getFlowerMesById(kind)?.m_charmValue ?? 0, EventSys.Instance);
        CloseSelf();
        Note(kind, charm);
        events.AddEvent(Event.UI_Msg_RefreshMainWindow);
        if (kind > CSendFlowersSys.One)
        {
            events.AddEventNow(Event.UI_Msg_ChangeMoneyAnim, BoundDiamonds);
        }
        events.AddEvent(Event.UI_Msg_RefreshRecvSendFlowersMsg);
        events.AddEvent(Event.UI_Msg_RefreshMainWindowSendFlowersMsg);
        events.AddEvent(Event.UI_Msg_RefreshFriendList);
        FriendSys.ShowTips(TextData.GetText(GivenText, targetName, $"{charm}"));
        NewPlayerGuideSys.Instance.CancelGuide(NewPlayerGuideModuleType.Module73, false);
        var (sound, deed) = kind switch
        {
            CSendFlowersSys.NinetyNine => ("UI/UI_flower99", "赠送99朵鲜花"),
            CSendFlowersSys.Nine => ("UI/UI_flower9", "赠送9朵鲜花"),
            _ => ("UI/UI_flower1", "赠送1朵鲜花"),
        };
        AudioSys.Instance.PlayEffect(sound);
        SendFlowersFxWindow.SetSendFlowerType(kind);
        OpenWindow(TarvoWindowEnum.sendflowers_fx_ui_window);
        CSendFlowersSys.Report("参与送花");
        CSendFlowersSys.Report(deed);
    }

    private void Note(int kind, int charm)
    {
        Flowers.addRoleId(targetRId);
        Flowers.updateSingleFlowerByIndex(targetRId, 1);
        Flowers.addCharmValue(charm);
        FriendSys.Instance.AddCharmValueToFriend(charm, targetRId);
        if (IsPatronsKind(kind))
        {
            Flowers.addNineNineFlowerSendTimes(1);
        }
        Flowers.addShowFlowers(new()
        {
            flower_id = kind,
            name = TextData.GetText(SendFlowersRecordWindow.YouText),
            time = TimerSys.Instance.GetCurrentDateTime()
        });
        if (!sameRoleID)
        {
            Flowers.subRemainTimes(1);
        }
    }

    public readonly record struct FlowerSecInfo(int sendFlowerId, long targetRId, string targetName);
}
