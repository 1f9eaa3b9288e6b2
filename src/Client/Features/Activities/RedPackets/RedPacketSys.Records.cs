namespace Client;

public sealed partial class RedPacketSys
{
    public enum RPType
    {
        None,
        Achievement,

        /// <summary>Opened with a pass phrase.</summary>
        Kouling,
        GuildContribution,
        FirstCharge,
        Wedding,
    }

    public enum RPState
    {
        None,
        CanOpen,
        HasOpen,
        CanSend,
        OverTime,
    }

    public enum RPSendPos
    {
        Guild = 1,
        World,
        None,
    }

    /// <summary>The lines that packets bring into the chat.</summary>
    public enum RPMsgType
    {
        SendRP,
        Thank,
        Complaint,
        BestLuck,
        OpenRP,
    }

    [ScriptVisible]
    public sealed record PlayerInfo(long rid, string name, string ico, int level)
    {
        public PlayerInfo(RPRoleInfo? role)
            : this(role?.rid ?? 0, role?.name ?? "", role == null ? "" : BaseUI.GetHeadByAvatar_Static(role.avtar, false), role?.level ?? 0) { }

        public bool Equals(PlayerInfo? other) => rid == other?.rid;

        public override int GetHashCode() => rid.GetHashCode();
    }

    [ScriptVisible]
    public sealed record MoneyInfo(int money);

    /// <param name="content">The good wishes, or the pass phrase.</param>
    [ScriptVisible]
    public sealed record RPSendContent(RPSendPos position, MoneyInfo money, int num, string content, int contentID);

    [ScriptVisible]
    public sealed record RPSendRootInfo(PlayerInfo senderInfo, RPSendContent content)
    {
        public RPSendRootInfo(tarvo.RPSendRootInfo? sent) : this(
            new PlayerInfo(sent?.roleInfo),
            sent?.content is { } what ? new((RPSendPos)what.enPlace, new(what.money?.count ?? 0), what.count, what.content ?? "", what.contentid)
                : new(RPSendPos.None, new(0), 0, "", 0))
        {
        }
    }

    [ScriptVisible]
    public sealed record ReceivePlayerInfo(PlayerInfo? player, MoneyInfo? money, int recTime, bool hasThank)
    {
        public static ReceivePlayerInfo Of(RPGetRoleInfo? share) =>
            share is { roleInfo: not null, money: not null } ? new(new(share.roleInfo), new(share.money.count), share.timeGet, share.bThank)
                : new(null, null, 0, false);
    }

    /// <summary>Who got what.</summary>
    [ScriptVisible]
    public sealed record RPResult(int recTime, int leftMoney, int leftNum, List<ReceivePlayerInfo> recPlayers, ReceivePlayerInfo bestLuckPlayer)
    {
        public RPResult(RPGetResult result, int type) : this(
            result.timeGetTime, result.surplusMoney, result.surplusCount, result.roleGetList.ConvertAll(ReceivePlayerInfo.Of),
            ReceivePlayerInfo.Of(type == 0 ? result.goodLuckInfo : null))
        {
        }
    }

    /// <summary>A packet, or a seed: one that the player has been given to send.</summary>
    [ScriptVisible]
    public sealed record RedPacket(
        int uID, RPState state, int type, int configID, int fromSys, int buildTime, int destroyTime, int initSeed, RPSendRootInfo? sendRootInfo,
        RPResult? recResult,
        int enState, bool isKouLing)
    {
        public ResRedPacket? Row => GetResRedPacket(configID);

        public bool IsGolden => Row?.outlook == 1;

        public RPSendPos Place => sendRootInfo?.content.position ?? RPSendPos.None;

        public static RedPacket Of(RPSeedRoot seed, int initSeed) =>
            new(seed.uidSeed, RPState.CanSend, GetResRedPacket(seed.configID)?.type ?? 0, seed.configID, 0, seed.timeBuild, seed.timeout, initSeed, null,
                null, -1, false);

        public static RedPacket Of(tarvo.RPSendRootInfo sent, RPState state)
        {
            var what = sent.content ?? new();
            return new(what.uidRP, state, what.enType, what.configID, what.enPlace, 0, 0, state == RPState.CanOpen ? what.uidSeed : 0, new(sent), null,
                what.enState, what.bCmd);
        }

        public static RedPacket Of(RPRootInfo whole) => new(
            whole.uidRP, RPState.HasOpen, whole.enType, whole.configID, whole.fromSys, whole.timeBuild, whole.timeOverdue, whole.rndInit,
            new(whole.sendRootInfo),
            new(whole.getResult ?? new(), whole.enType), whole.enState, whole.sendRootInfo?.content?.bCmd == true);
    }
}
