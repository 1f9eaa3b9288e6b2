namespace Client;

internal sealed class NpcsTour : Tour
{
    private const int Magistrate = 1001;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.task_npc_ui_window)
        {
            Prepare = () =>
            {
                TaskNPCSys.Instance.targetNPC = TaskNPCSys.Instance.GetNpcSceneActorByID(Magistrate);
                TaskNPCSys.Instance.ShowCanAcceptTaskNPCWindow(new() { npcID = Magistrate, taskDialog = Example, CountDown = 1 });
            },
        },
    ];
}
