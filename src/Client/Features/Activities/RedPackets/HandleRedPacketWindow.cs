using static Client.RedPacketSys;
using static Client.RedPacketSys.RedPacketPool;

namespace Client;

/// <summary>The packets of the guild (state 1) or the world (2): first those that can be opened, then the opened ones.</summary>
public sealed class HandleRedPacketWindow : WindowRoot
{
    private const string Cell = "hongbao_";
    private const int PerRow = 4;

    private TarvoLimitScrollView m_limitScrollview = null!;
    private PoolList m_selectCanOpenList = new(), m_selectHasOpenList = new();
    private RPSendPos m_selectType = RPSendPos.None;

    protected override bool IsFullCoverage => true;

    protected override bool IsSystemWindow => true;

    private static RedPacketSys Packets => RedPacketSys.Instance;

    public override void InitWindow(bool open, int state)
    {
        if (open && Packets.CheckNeedSendNetRequest(m_selectType = (RPSendPos)state))
        {
            return;
        }
        base.InitWindow(open, state);
        if (open)
        {
            SwitchType(m_selectType, true);
            if (Packets.needSendRequest)
            {
                Packets.ShowMoreRedPacket(m_selectType);
            }
        }
        else
        {
            Packets.needSendRequest = true;
        }
    }

    public override void Click(Node obj)
    {
        const int Closed = 3400002, Sending = 1008;
        switch (obj.Name)
        {
            case "closebtn":
                GameAnalyzeSys.Instance.AddDataPacket(Closed);
                CloseSelf();
                break;
            case "tab_world" or "tab_guild":
                SwitchType(obj.Name == "tab_world" ? RPSendPos.World : RPSendPos.Guild, true);
                Packets.ShowMoreRedPacket(m_selectType);
                break;
            case "btn_gift":
                OpenWindow(TarvoWindowEnum.hongbao_special_ui_window);
                break;
            case "btn_send":
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(Sending, 0, (int)m_selectType);
                break;
            case var _ when TarvoUITools.NumberAfter(obj, Cell) is { } index && PacketAt(index) is { } packet:
                if (index < m_selectCanOpenList.itemCount)
                {
                    Open(packet, m_selectType);
                }
                else
                {
                    Packets.LookOrOpenRedPacketDetail(packet.uID, m_selectType, false);
                }
                break;
        }
    }

    protected override void CreateWindow()
    {
        const float PastTheEnd = 189;
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.RefreshRedPacket, OnRefresh);
        m_limitScrollview = TarvoLimitScrollView.GetOrAddLimitScr(GetTrans("scrollbar")!);
        m_limitScrollview.Init(m_limitScrollview.Node, GetTrans("hongbao")!, Fill, null, null, new(189, 272), new(PerRow, 2),
            LimitScrollViewDirection.SVD_Vertical);
        m_limitScrollview.InitDragTogglePage(PastTheEnd, OnDragged);
    }

    private void OnDragged(int direction)
    {
        if (direction != 0)
        {
            Packets.ShowMoreRedPacket(m_selectType);
        }
    }

    private void OnRefresh(bool fromTop, string window)
    {
        if (window is ListWindow && m_open)
        {
            SwitchType(m_selectType, fromTop);
        }
    }

    private RedPacket? PacketAt(int index) =>
        m_selectCanOpenList.GetRedPacketByIndex(index) ?? m_selectHasOpenList.GetRedPacketByIndex(index - m_selectCanOpenList.itemCount);

    private void SwitchType(RPSendPos place, bool fromTop)
    {
        const int SawWorld = 3401001, SawGuild = 3402001;
        if (RedPacketPool.Instance.GetPoolList(Status.CanOpen, place) is not { } closed)
        {
            return;
        }
        GameAnalyzeSys.Instance.AddDataPacket(place == RPSendPos.Guild ? SawGuild : SawWorld);
        (m_selectType, m_selectCanOpenList, m_selectHasOpenList) = (place, closed.Clone(), RedPacketPool.Instance.GetPoolList(Status.HasOpen, place)!.Clone());
        var count = m_selectCanOpenList.itemCount + m_selectHasOpenList.itemCount;
        ShowChosen(GetTrans("tab_world"), place == RPSendPos.World, other: "unSelect");
        ShowChosen(GetTrans("tab_guild"), place == RPSendPos.Guild, other: "unSelect");
        m_limitScrollview.InitItemCount((count + PerRow - 1) / PerRow * PerRow, fromTop);
        SetActive("norecord", count == 0);
        SetActive(GetTrans("btn_gift", "redPoint"), Packets.CheckNeedShowRedPoint(Status.CanSend, RPSendPos.None));
    }

    private void Fill(Node cell, int index)
    {
        const int EmptyText = 2610408, LookText = 2610409, OpenedText = 2610451;
        var (packet, isClosed) = (PacketAt(index), index < m_selectCanOpenList.itemCount);
        var look = isClosed ? "close" : "open";
        cell.Name = Cell + index;
        SetActive(GetTrans(cell, "common_close"), isClosed);
        SetActive(GetTrans(cell, "common_open"), !isClosed && packet != null);
        if (packet == null)
        {
            return;
        }
        var face = GetTrans(cell, (packet.IsGolden ? "golden_" : "normal_") + look);
        ShowChosen(cell, packet.IsGolden, $"golden_{look}", $"normal_{look}");
        SetLabel(GetTrans(face, "title"), TextData.GetText(isClosed ? (int)EnumText.ET_GrabIt : packet.enState == 1 ? EmptyText : OpenedText));
        SetLabel(GetTrans(face, "name"), packet.sendRootInfo?.senderInfo.name);
        if (!isClosed)
        {
            SetLabel(GetTrans(face, "text"), TextData.GetText(LookText));
            SetLabel(GetTrans(face, "content"), packet.sendRootInfo?.content.content is { Length: > 0 } wishes ? wishes : packet.Row?.defultContent);
        }
    }
}
