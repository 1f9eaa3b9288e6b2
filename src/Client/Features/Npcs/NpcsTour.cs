/*
 * Lists the windows about townspeople, talks and gathering that a tour stops at, with the states
 * to show each in. Where a window needs data first, the stop has its own Open or Prepare: Offer
 * makes up a task with rewards, Gather leaves its data in UITempDataPool, and RowOf fetches the
 * rows they build on.
 */
namespace Client;

internal sealed class NpcsTour : Tour
{
    private const int Magistrate = 1001, Greeting = 421201, HeroAlone = 421205, Letters = 421101, Chest = 421112, Carp = 421113;

    /// <summary>Offered in the talk; its state says how many of them, beyond two.</summary>
    private static readonly int[] s_gifts = [ItemIds.Experience, ItemIds.Gold, 421101, 414201, 414202, 414203, 414204, 414205];

    /// <summary>
    /// Built anew at each read. The tables are looked up inside the lambdas, so reading the list
    /// alone touches none of them.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.task_npc_ui_window) { States = [0, 6], Open = Offer },
        new(TarvoWindowEnum.plot_ui_window)
        {
            States = [0, 1],
            Open = state => ScenePlotTrigger.OpenTalk(state == 0 ? Greeting : HeroAlone),
        },
        new(TarvoWindowEnum.npc_showing_ui_window) { States = [Magistrate], Prepare = () => NpcShowingUIWindow.CallBack = null },
        new(TarvoWindowEnum.tip_npc_ui_window)
        {
            Open = _ => (TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.tip_npc_ui_window, true) as TipNpcUIWindow)?.ShowNpc(Magistrate),
        },
        new(TarvoWindowEnum.qipao_ui_window) { States = [500, 501, 502], ClosesItself = true },
        new(TarvoWindowEnum.task_collection_ui_window) { States = [0, 1], Open = Gather, ClosesItself = true },
        new(TarvoWindowEnum.Usekey_ui_window)
        {
            Open = _ => BaseUI.OpenWindow(
                TarvoWindowEnum.Usekey_ui_window, 0,
                new List<object> { TextData.GetText(RowOf(Chest).box_title), RowOf(Chest).cost_id, 1, new ScriptAction(() => { }) }),
        },
    ];

    /// <summary>
    /// The type must be in the table, because the callers use the row without checking for null.
    /// </summary>
    private static ResSceneCollection RowOf(int type) => TableLoader.Instance.Find<ResSceneCollection>(new SceneCollectionID { type = type })!;

    private static void Offer(int state)
    {
        tarvo_resource.Task task = new() { npcID = Magistrate, taskDialog = Example, CountDown = 1 };
        // State 0 offers the first two gifts and state 6 all eight. IDs below 200000 come 1200 at
        // a time, the others in twos.
        task.reward.AddRange(s_gifts.Take(state + 2).Select(id => new RateDropItem { id = id, num = id < 200000 ? 1200 : 2 }));
        // Set before the window is shown, so that the offer has its NPC.
        TaskNPCSys.Instance.targetNPC = TaskNPCSys.Instance.GetNpcSceneActorByID(Magistrate);
        TaskNPCSys.Instance.ShowCanAcceptTaskNPCWindow(task);
    }

    /// <summary>Long enough to be looked at.</summary>
    private static void Gather(int state)
    {
        var row = RowOf(state == (int)CollectionActType.CAT_DIALOG ? Carp : Letters);
        // The data goes into the pool before the window opens, the same order TaskCollectionSys
        // keeps. The time is fixed here instead of taken from the row.
        UITempDataPool.InsetData(
            EnumUITempData.ETD_CollectionData,
            new TaskCollectionWindow.CollectShowData { collectTime = 20000, collType = row.collType, collectStr = row.text });
        BaseUI.OpenWindow(TarvoWindowEnum.task_collection_ui_window, state);
    }
}
