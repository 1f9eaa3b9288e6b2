namespace Client;

public sealed partial class CChatSys
{
    public const string RedPacketKey = "RedPacketMsg";

    public void AddRedPacketMsg(ChatMessageItem? item)
    {
        if (item is { m_chatType: not ChatMessageType.None })
        {
            Publish(item);
        }
    }

    public void AddRedPacketMsg(object message, RedPacketSys.RPMsgType type) => AddRedPacketMsg(new ChatMessageItem(message, type));

    public sealed partial class ChatMessageItem
    {
        /// <summary>News of a red packet. A kind that makes no line leaves it without a channel.</summary>
        public ChatMessageItem(object param, RedPacketSys.RPMsgType type)
        {
            const int SystemPacket = 1, OfSystem = 250, Plain = 251, WithPhrase = 252, Luckiest = 253;
            switch (type, param)
            {
                case (RedPacketSys.RPMsgType.SendRP, RPSendRootInfo { content: { } packet } sent):
                    var words = GetText(packet.enType == SystemPacket ? OfSystem : packet.bCmd ? WithPhrase : Plain, [packet.content ?? ""]);
                    OfPacket(sent.senderInfo, packet, GetFunctionWrapString(RedPacketKey, words, false));
                    (isRedPacketMsg, m_systemActionDic) = (true, GenMsgActionDic(RedPacketKey, () => OpenPacket(packet)));
                    break;
                case (RedPacketSys.RPMsgType.Thank, SCRedPacketChatThank { sendRootInfo: { content: { } packet } sent } thanks):
                    OfPacket(thanks.senderInfo, packet, GetText(thanks.chatID, [TextMarkup.Defuse(sent.roleInfo?.name ?? "")]));
                    break;
                case (RedPacketSys.RPMsgType.BestLuck, SCRedPacketGoodLuck { sendRootInfo: { content: { } packet } sent } luck):
                    OfPacket(null, packet, GetText(Luckiest, [
                        sent.roleInfo?.name ?? "", $"{packet.count}", $"{packet.money?.count}", RedPacketSys.Instance.SecondToTimeStr(luck.timeGetTime),
                        luck.goodLuckInfo?.roleInfo?.name ?? "", $"{luck.goodLuckInfo?.money?.count}"]));
                    (m_chatType, m_senderName) = (ChatMessageType.System, TextData.GetText(SystemNameText));
                    break;
                case (RedPacketSys.RPMsgType.OpenRP, SCRedPacketChatGetCmd { sendRootInfo.content: { } packet } said):
                    OfPacket(said.senderInfo, packet, packet.content ?? "");
                    break;
            }
        }

        private static void OpenPacket(RPSendContent packet)
        {
            const int Gone = 1, Taken = 2, GoneText = 2610429, TakenText = 2610444;
            var place = (RedPacketSys.RPSendPos)packet.enPlace;
            if (!packet.bCmd)
            {
                RedPacketSys.Instance.LookOrOpenRedPacketDetail(packet.uidRP, place, true);
                return;
            }
            // One that is in neither list was forgotten there, and may still have shares: the server knows.
            if (RedPacketSys.Instance.CheckRedPacketIsNullOrHasGet(packet.uidRP, place) is (Gone or Taken) and var state
                && RedPacketSys.RedPacketPool.Instance.FindRP(RedPacketSys.RedPacketPool.Status.HasOpen, place, packet.uidRP) != null)
            {
                BaseUI.ShowTips(state == Gone ? GoneText : TakenText);
                return;
            }
            BaseUI.OpenWindow(TarvoWindowEnum.hongbao_password_ui_window);
            if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.hongbao_password_ui_window) != null)
            {
                LuaRootSys.Instance.Ask("hongbao_password_ui_window.SetOpenParams", packet.uidRP, place, true, packet.content);
            }
        }

        private void OfPacket(ChatMessage? sender, RPSendContent packet, string text)
        {
            TakeSender(sender ?? new());
            m_secondTargetType = packet.enPlace == (int)RedPacketSys.RPSendPos.World ? ChatTargetType.World : ChatTargetType.Guild;
            m_chatType = GetChatMessageType(m_secondTargetType);
            m_content = text;
            m_type = TextLine;
            m_recTime = TimerSys.Instance.GetCurrentDate();
        }
    }
}
