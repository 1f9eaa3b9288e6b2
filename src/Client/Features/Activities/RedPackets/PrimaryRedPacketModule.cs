namespace Client;

/// <summary>The banner of a packet that has just been sent. While it shows, other packets go unannounced.</summary>
public sealed class PrimaryRedPacketModule : ModuleRoot
{
    private const int Seconds = 8;

    private Node? timeTrans;
    private float timePass;
    private int timeLeftSecond;

    private static bool MayShow =>
        CAccMgr.Instance is { isRealUserInfo: true } hero && hero.Level >= ConstantsData.GetIntValue(911513)
        && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.loading_ui_window) == false && MapMgr.Instance.CurrentMapType != 0
        && GameStateMgr.Instance?.GetCurStateType() is EGameStateType.GameState or EGameStateType.MainCityState or >= EGameStateType.GuildTerritoryState;

    public override void Click(Node obj)
    {
        var packet = RedPacketSys.Instance?.m_SelectingRP;
        if (obj.Name == "btn_bg" && packet == null)
        {
            Log.Error("RedPacketSys.Instance.m_SelectingRP == null!");
        }
        else if (obj.Name == "btn_bg")
        {
            RedPacketSys.Open(packet!, packet!.Place);
        }
        if (obj.Name == "closebtn" || (obj.Name == "btn_bg" && packet?.isKouLing == false))
        {
            Show(null);
        }
    }

    protected override void CreateModule()
    {
        EventSys.Instance.AddHandler(Event.ShowNewRedPacketInPrimaryWindow, OnAnnounced);
        EventSys.Instance.AddHandler(Event.HideRedPacketInPrimaryWindow, OnHidden);
    }

    protected override void InitModule(bool isOpen, int state) => Show(isOpen ? RedPacketSys.Instance?.m_SelectingRP : null);

    protected override void OnFrame()
    {
        if (!m_open || (timePass += Clock.Delta) <= 1)
        {
            return;
        }
        timePass = 0;
        if (--timeLeftSecond > 0)
        {
            ShowTime();
        }
        else
        {
            Show(null);
        }
    }

    private void OnAnnounced(RedPacketSys.RedPacket packet)
    {
        if (!m_open && MayShow)
        {
            Show(packet);
        }
    }

    private void OnHidden() => Show(null);

    private void Show(RedPacketSys.RedPacket? packet)
    {
        RedPacketSys.Instance?.m_SelectingRP = packet;
        (timeLeftSecond, timePass) = (Seconds, 0);
        Node.SetActive(m_open = packet != null);
        if (packet == null)
        {
            return;
        }
        var face = GetTrans(packet.IsGolden ? "golden_hongbao" : "normal_hongbao");
        ShowChosen(Node, packet.IsGolden, "golden_hongbao", "normal_hongbao");
        SetLabel(GetTrans(face, "label"), TextData.GetText(EnumText.ET_GrabIt));
        timeTrans = GetTrans(face, "time");
        ShowTime();
        ResetTweenAnim(GetTrans(face, "btn_bg"));
        PlayTweenAnim(GetTrans(face, "btn_bg"));
    }

    private void ShowTime()
    {
        const int SecondsText = 2610422;
        SetLabel(timeTrans, TextData.GetText(SecondsText, $"{timeLeftSecond}"));
    }
}
