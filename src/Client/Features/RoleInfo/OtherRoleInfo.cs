namespace Client;

/// <summary>Another hero as the server describes him.</summary>
public sealed class OtherRoleInfo
{
    public DetailInfo? DetailInfo;
    public Opponent? BasicInfo;
    public ArenaUserInfo? ArenaUserInfo;
    public SCArenaOpponetModelInfoRsp? NetData;

    /// <summary>Only once the player has asked for a comparison.</summary>
    public SCArenaFightInfo? ArenaFightInfo;

    public static OtherRoleInfo Of(SCArenaOpponetModelInfoRsp answer) => new()
    {
        BasicInfo = answer.basicInfo,
        DetailInfo = answer.detailInfo,
        ArenaUserInfo = new() { rid = answer.basicInfo?.rid ?? answer.rid, model = answer.model, property = answer.property },
        NetData = answer,
    };

    public static void Ask(long rid, Action<OtherRoleInfo> answered) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_MODEL_INFO, new() { arenaOpponentModelInfoReq = new() { rid = rid } }, answer =>
        {
            if (answer.body?.arenaOpponentModelInfoRsp is { } hero)
            {
                answered(Of(hero));
            }
        });

    /// <summary>Asks for a hero, and shows his ten tabs.</summary>
    /// <param name="state">A list of the ranks passes its kind, and gets the tab that belongs to it.</param>
    public static void View(long rid, int state = 1) => Ask(rid, hero => BaseUI.OpenWindow(TarvoWindowEnum.view_information_ui_window, state, hero));

    /// <summary>Asks how he compares with the player, and shows that.</summary>
    public void Compare() => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_FIGHT_CONTRAST, new() { arenaOpponentFightInfoReq = new() { rid = BasicInfo?.rid ?? 0 } }, answer =>
        {
            ArenaFightInfo = answer.body?.ArenaFightInfoRsp;
            BaseUI.OpenWindow(TarvoWindowEnum.zdl_comparison_ui_window, 1, this, animated: false);
        });
}
