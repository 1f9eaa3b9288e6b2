namespace Client;

internal sealed class NpcsTour : Tour
{
    private const int Magistrate = 1001;

    /// <summary>The rewards of tasks have no place in the template yet.</summary>
    [Pending]
    private static readonly string[] s_toCome = ["No node \"reward\"", "No node \"task_complete_parent_new\""];

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.task_npc_ui_window)
        {
            Expects = s_toCome,
            Prepare = () =>
            {
                TaskNPCSys.Instance.targetNPC = TaskNPCSys.Instance.GetNpcSceneActorByID(Magistrate);
                TaskNPCSys.Instance.ShowCanAcceptTaskNPCWindow(new() { npcID = Magistrate, taskDialog = Example, CountDown = 1 });
            },
        },
    ];
}
