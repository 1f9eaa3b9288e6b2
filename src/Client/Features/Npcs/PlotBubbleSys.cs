namespace Client;

/// <summary>Lines that a level or the server lets somebody say: over his head, or in a strip on the screen (<see cref="HandlePlotBubbleWindow"/>).</summary>
[RegisterSystem(typeof(PlotBubbleSys), isInitNeed: false)]
public sealed class PlotBubbleSys : TCoreSystem<PlotBubbleSys>, IInitializeable, IResetable
{
    private const int Emoji = 4, Words = 5, None = -1;

    /// <summary>The timers that take bubbles away, by whom they are over.</summary>
    private readonly Dictionary<SceneActor, int> _removals = new(ReferenceEqualityComparer.Instance);

    /// <summary>The timer that closes the strip.</summary>
    private int m_RemoveEvent = None;

    public void Init()
    {
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_GUILD_KHERO_BUBBLE_PUSH, HandleBubblePUsh);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_AREA_CMD_GUILD_KHERO_BUBBLE_PUSH, HandleBubblePUsh);
    }

    public void Reset() => _removals.Clear();

    /// <param name="id">The line.</param>
    /// <param name="target">Who says it; a line in the strip needs nobody.</param>
    public void AddBubble(int id, SceneActor? target)
    {
        if (TableLoader.Instance.Find<ResPlotBubble>(id) is not { } row)
        {
            return;
        }
        if (row.type is Emoji or Words)
        {
            AddBubbles(target, new([id]));
            return;
        }
        TimerSys.Instance.RemoveTimerEvt(m_RemoveEvent);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.qipao_ui_window, true, id);
        m_RemoveEvent = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.qipao_ui_window, false);
                m_RemoveEvent = None;
            },
            row.lifeTime / 1000f);
    }

    /// <summary>Lets somebody say lines one after the other.</summary>
    public void AddBubbles(SceneActor? npc, Queue<int> queue)
    {
        if (npc == null)
        {
            return;
        }
        if (!queue.TryDequeue(out var id))
        {
            _removals.Remove(npc);
            EventSys.Instance.AddEventNow(Event.UI_Msg_RemoveBubbleMsg, npc, false);
            return;
        }
        if (TableLoader.Instance.Find<ResPlotBubble>(id) is not { type: Emoji or Words } row)
        {
            return;
        }
        // The end of what he said before must not take this line away.
        TimerSys.Instance.RemoveTimerEvt(_removals.GetValueOrDefault(npc, None));
        if (row.type == Words)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_AddOrUpdateBubbleMsg, npc, row.context);
        }
        else
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_ShowPlotBubble, npc, row.context);
        }
        KeptActor<SceneActor> speaker = new(npc);
        _removals[npc] = TimerSys.Instance.AddTimerEventByLeftTime(() => AddBubbles(speaker.Actor, queue), row.lifeTime / 1000f);
    }

    public void HandleBubblePUsh(SCPackage package)
    {
        if (package.body?.guildKheroBubble is { textid.Count: > 0 } push)
        {
            AddBubbles(TaskNPCSys.Instance.GetNpcSceneActorByID(push.npcid), new(push.textid));
        }
    }
}
