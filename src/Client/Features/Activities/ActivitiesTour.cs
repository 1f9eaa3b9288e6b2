/*
 * Lists the tour's stops for the windows of rewards, red packets, surveys and the quiz, each with
 * the states, commands, condition or preparation it needs. Windows that depend on a system's data
 * are opened through that system by an Open delegate, and GrabLatest does this for the packet
 * record.
 */
namespace Client;

internal sealed class ActivitiesTour : Tour
{
    /// <summary>
    /// The array is built anew at each access, while the delegates in it look at the game's state
    /// only when they are called. The level limit window is opened in the callback given to
    /// ReqServelLevelInfo, not directly after the request.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.daily_reward_ui_window) { States = [1], Open = box => DailySys.Instance.SendReceiveActiveReward(box) },
        new(TarvoWindowEnum.daily_task_ui_window) { When = () => false },
        new(TarvoWindowEnum.hongbao_special_ui_window) { Commands = ["seed"] },
        new(TarvoWindowEnum.hongbao_ui_window) { States = [2, 1], Commands = ["packet", "packet 440002"] },
        new(TarvoWindowEnum.hongbao_edit_ui_window) { States = [2] },
        new(TarvoWindowEnum.hongbao_record_ui_window) { Commands = ["packet"], Open = _ => GrabLatest() },
        new(TarvoWindowEnum.hongbao_password_ui_window)
        {
            Open = _ => RedPacketSys.Open(RedPacketSys.RedPacket.Of(new() { content = new() { bCmd = true, content = "Peach blossom" } },
                RedPacketSys.RPState.CanOpen), RedPacketSys.RPSendPos.World),
        },
        new(TarvoWindowEnum.LevelLimit2_ui_window) { Open = _ =>
            ServerLevelBreakthroughSys.Instance.ReqServelLevelInfo(() => BaseUI.OpenWindow(TarvoWindowEnum.LevelLimit2_ui_window)) },
        new(TarvoWindowEnum.activity_new_ui_window) { When = () => ActivityGuideSys.Instance.GetDicCount() > 0,
            Open = state => ActivityGuideSys.Instance.RefreshActivityGuidedWindow(state) },
        new(TarvoWindowEnum.wangye_ui_window) { States = [1, 0], Commands = ["survey"] },
        new(TarvoWindowEnum.marry_quizz_ui_window)
        {
            Prepare = () =>
                OnlineQuizzSys.Instance.InitNetData(new() { body =
                    new() { MQAInfoRsp = new() { info = new() { questions = { new() { qa_id = 440001 } } } } } }),
        },
    ];

    private static void GrabLatest()
    {
        // A constant, because the static local function below may use it but could not capture a
        // variable.
        const RedPacketSys.RPSendPos World = RedPacketSys.RPSendPos.World;
        static RedPacketSys.RedPacket? Latest(RedPacketSys.RedPacketPool.Status status) =>
            RedPacketSys.RedPacketPool.Instance.GetPoolList(status, World)?.GetRedPacketByIndex(0);
        // Null when the list is missing or yields no packet at index 0; then the opened packets
        // are tried.
        var closed = Latest(RedPacketSys.RedPacketPool.Status.CanOpen);
        // A packet that can still be opened goes first, and only then is the last argument true.
        // With none of these and an opened one whose uID is 7, the call gets 7 and false; with
        // neither, 0 and false.
        RedPacketSys.Instance.LookOrOpenRedPacketDetail((closed ?? Latest(RedPacketSys.RedPacketPool.Status.HasOpen))?.uID ?? 0, World, closed != null);
    }
}
