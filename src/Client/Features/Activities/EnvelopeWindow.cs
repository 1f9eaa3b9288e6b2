/*
 * Shows whether the visitor has an envelope ready and lets the player grab it. HongbaoSys holds
 * the state, which is drawn every second and again after each answer; a grab ends in OnGrabbed,
 * which shows the gift or the error and asks for fresh data.
 */
namespace Client;

/// <summary>What the visitor says, and his envelope.</summary>
public sealed class EnvelopeWindow : WindowRoot
{
    private const int ReadyText = 4040000, WaitText = 4040001, GoneText = 4040002;

    private static HongbaoSys Visitor => HongbaoSys.Instance;

    protected override void Opened(int state)
    {
        SetActive("cell", false);
        UpdatePerSecond();
        Visitor.SendGetHongbaoInfo(UpdatePerSecond);
    }

    public override void Click(Node obj)
    {
        // The flag stays up from the request until OnGrabbed, so a second press in between sends
        // nothing.
        if (obj.Name == "btn_grab" && !Visitor.isNeedDelay)
        {
            Visitor.SendQiangHongbao(OnGrabbed);
        }
    }

    protected override void UpdatePerSecond()
    {
        if (IsDestroyed)
        {
            return;
        }
        var (display, _) = Visitor.GetShowStatus();
        SetLabel(GetTrans("text"), display == HongbaoSys.Waiting
            ? TextData.GetText(WaitText, TarvoTools.GetLeftTimeStr(Visitor.GetCDTime(), false))
            : TextData.GetText(display == HongbaoSys.Ready ? ReadyText : GoneText));
        SetGray(GetTrans("btn_grab"), display != HongbaoSys.Ready);
    }

    private void OnGrabbed()
    {
        // Comes before the check for a closed window, since the bag's gains stay held back until
        // this is called.
        Visitor.DelayDisplayLoad();
        if (Visitor.m_hongbaoItems is not [var gift, ..])
        {
            ShowTips(Visitor.GetErrorID());
        }
        else if (!IsDestroyed)
        {
            SetActive("cell", true);
            ShowCell(GetTrans("cell"), gift.id, gift.num);
        }
        Visitor.SendGetHongbaoInfo(UpdatePerSecond);
    }
}
