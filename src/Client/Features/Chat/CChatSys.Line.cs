namespace Client;

public sealed partial class CChatSys
{
    /// <summary>One line. The lists that hold it share it.</summary>
    [ScriptVisible]
    public sealed partial class ChatMessageItem
    {
        public const int SystemNameText = 400014;

        public int m_type;
        public long m_roleId;
        public int m_icon;
        public string m_senderName = "";
        public int m_roleLevel, m_vipLv;
        public string m_content = "";
        public byte[]? m_voice;
        public int voice_time, voice_length;
        public ChatMessageType m_chatType;
        public SystemMsgType m_systemType;
        public DateTime m_recTime;

        /// <summary>What its links do, by their keys.</summary>
        public Dictionary<string, Action>? m_systemActionDic;

        /// <summary>Whom the player whispered it to.</summary>
        public CRoleInfo? m_sendToRole;
        public ChatTargetType m_targetType;
        public int m_hornId;
        public ChatTargetType m_secondTargetType;
        public int m_touxianId = 1;
        public bool isRead, hasShown_MainWindow, hasShown_MainCity, isRedPacketMsg, isShareMsg;
        public float[]? m_samples;
        public int m_limitBreakLevel;
        public bool m_isReturnPlayer;
        public int BubbleId, FontId;
        public string m_severName = "";

        public ChatMessageItem(SCChatTalkPush push, SystemMsgType systemType, Dictionary<string, Action>? actions, ChatMessageType chatType, bool isShare)
            : this(push.msg, chatType, actions, isShare) =>
            (m_systemType, m_targetType, m_severName) = (systemType, (ChatTargetType)push.msg.target, push.msg.zone_name ?? "");

        public ChatMessageItem(ChatMessage msg, ChatMessageType chatType, Dictionary<string, Action>? actions, bool isShare) : this(msg.msg ?? "", chatType)
        {
            TakeSender(msg);
            m_type = msg.type;
            m_voice = msg.voice;
            voice_time = Seconds(msg.voice_time);
            voice_length = msg.voice_length;
            m_hornId = msg.roar_id;
            (m_limitBreakLevel, m_isReturnPlayer) = (msg.break_state_level, IsReturning(msg.goback_end_time));
            (m_recTime, m_systemActionDic, isShareMsg) = (TimerSys.Instance.GetDateByUtcTime(msg.msg_time), actions, isShare);
        }

        /// <summary>A whisper from the file.</summary>
        public ChatMessageItem(ChatMessageClient stored, ChatMessageType chatType) : this(stored.msg ?? "", chatType)
        {
            var sender = stored.sender ?? new();
            m_roleId = sender.rid;
            m_icon = sender.headIcon;
            m_senderName = TextMarkup.Defuse(sender.name ?? "");
            m_roleLevel = sender.level;
            m_vipLv = sender.vip;
            m_type = stored.type;
            m_voice = stored.voice;
            voice_time = Seconds(stored.voice_time);
            voice_length = stored.voice_length;
            m_recTime = TimerSys.Instance.GetDateByUtcTime(stored.time);
            m_touxianId = 0;
            m_sendToRole = stored.receiver is { } reader ? new(reader.rid, reader.name, reader.level, reader.headIcon, 0, reader.vip, 0) : null;
        }

        /// <summary>What the player whispers.</summary>
        public ChatMessageItem(string text, CRoleInfo partner, Dictionary<string, Action>? actions, bool isShare) : this(partner)
        {
            m_type = TextLine;
            m_content = text;
            m_systemActionDic = actions;
            isShareMsg = isShare;
        }

        public ChatMessageItem(byte[]? voice, int seconds, int length, CRoleInfo partner) : this(partner)
        {
            m_type = VoiceLine;
            m_voice = voice;
            voice_time = seconds;
            voice_length = length;
        }

        /// <summary>What the game says.</summary>
        public ChatMessageItem(
            string text, SystemMsgType systemType, Dictionary<string, Action>? actions, ChatMessageType chatType, ChatTargetType secondTarget, DateTime time)
            : this(text, chatType)
        {
            m_type = TextLine;
            m_senderName = TextData.GetText(SystemNameText);
            m_systemType = systemType;
            m_systemActionDic = actions;
            (m_secondTargetType, m_recTime) = (secondTarget, time == default ? TimerSys.Instance.GetCurrentDate() : time);
        }

        public ChatMessageItem(string text, ChatMessageType chatType, int time) : this(text, chatType) =>
            (m_recTime, m_senderName) = (TimerSys.Instance.GetDateByUtcTime(time), TextData.GetText(SystemNameText));

        public ChatMessageItem(string text, ChatMessageType chatType) => (m_content, m_chatType) = (text, chatType);

        private ChatMessageItem(CRoleInfo partner) : this("", ChatMessageType.Private)
        {
            m_roleId = OwnId;
            m_senderName = CAccMgr.Instance.Name;
            m_roleLevel = CAccMgr.Instance.Level;
            m_vipLv = VipSys.Instance.GetVipLv();
            (m_sendToRole, m_limitBreakLevel, m_recTime) = (partner, LimitBreakSys.Instance.GetLBData()?.stage ?? 0, TimerSys.Instance.GetCurrentDate());
            m_touxianId = GameActorManager.ThisInstance.GetHero()?.attributeComponent.touxianId ?? 1;
        }

        /// <summary>The other player of a private talk.</summary>
        public long Partner => m_sendToRole?.m_roleId ?? m_roleId;

        /// <summary>It comes from someone on the black list.</summary>
        public bool IsShunned => m_sendToRole == null && FriendSys.Instance.InBlackList(m_roleId);

        public static bool IsReturning(int until) => Math.Round(TimerSys.Instance.GetCurrentDoubleTime()) < until;

        public CRoleInfo Sender() => new(m_roleId, m_senderName, m_roleLevel, m_icon, 0, m_vipLv, m_limitBreakLevel);

        private static int Seconds(int claimed) => Math.Clamp(claimed, 0, RECORD_TIME);

        private void TakeSender(ChatMessage msg)
        {
            m_roleId = msg.rid;
            m_icon = msg.icon;
            m_senderName = TextMarkup.Defuse(msg.name ?? "");
            m_roleLevel = msg.level;
            m_vipLv = msg.vip;
            (m_touxianId, BubbleId, FontId) = (msg.touxian, msg.cur_bubble, msg.cur_font);
        }
    }
}
