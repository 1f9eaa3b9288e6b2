namespace Client.Tests;

/// <summary>The base of tests that do tasks as a lazy player would: he reads what is shown, and presses the task's row when nothing happens.</summary>
public abstract class TaskPlayer(ClientFixture client) : TownTests(client)
{
    /// <summary>Seconds that he watches a hero who stands, and one who is busy with nobody knows what.</summary>
    private const double Patience = 4, LongPatience = 60;

    /// <summary>What ends or answers a window that is in the way.</summary>
    private static readonly string[] s_buttons =
        ["skipBtn", "btn_commit", "btn_taskCommit", "nomalBtn", "btn_go", "btn_ok", "btn_receive", "btn_open", "OKBtn", "btn_Confirm", "bg_blk"];

    private static readonly string[] s_offers = ["animation_ui_roo/btn2", "selectReqBtn", "okbtn", "buttonOk"];

    /// <summary>What he has pressed last. When that did not help, he closes the window.</summary>
    private string? _pressed;

    protected static TaskSys Tasks => TaskSys.Instance;

    /// <param name="row">The task whose row he presses.</param>
    /// <param name="isDone">When he stops.</param>
    /// <param name="seconds">He is stuck when that takes longer.</param>
    protected void Play(Func<int> row, Func<bool> isDone, double seconds = 300)
    {
        var start = Clock.Time;
        var idleSince = Clock.Time;
        var nudged = Clock.Time;
        var place = Vector3.Zero;
        while (!isDone())
        {
            if (Clock.Time - start > seconds)
            {
                Assert.Fail($"Stuck at {Describe(row())}");
            }
            _client.Frames(10, 0.05);
            TakeOffer();
            if (NewPlayerGuideSys.Instance is var guide && guide.IsExecutingGuide() && guide.GetCurGuide() is { m_step: { } step })
            {
                _client.Frames(30, 0.05);
                // By now it may have ended, or have given way to something else.
                if (!step.m_isEnd && Showing(step.m_uiName == "" ? "newplayerguidemaskbtn" : step.m_uiName) is { } asked)
                {
                    Press(asked);
                }
            }
            if (Hero is { } hero && (Vector3.Distance(hero.viewComponent.position, place) > 0.5f || hero.StateType == ActorStateType.Skill))
            {
                (idleSince, place) = (Clock.Time, hero.viewComponent.position);
            }
            if (!isDone() && (Clock.Time - idleSince > Patience || Clock.Time - nudged > LongPatience))
            {
                Nudge(row());
                idleSince = nudged = Clock.Time;
            }
        }
    }

    private static string Describe(int id) => Tasks.GetTask(id) is not { } status ? $"{id}, which is not there"
        : $"{id} {status.m_task!.taskName}, {status.m_state} {status.m_progress}; level {CAccMgr.Instance.Level} on {MapMgr.Instance.CurrentMapType} {MapMgr.Instance.CurrentMapID}"
            + $" at {Hero?.viewComponent.position}, state {Hero?.StateType}; last tip: {HandleErrTipsWindow.m_contentStr}; windows: {string.Join(", ", OpenWindows().Select(window => window.Node.Name))}; guide: {NewPlayerGuideSys.Instance.GetCurGuide()?.m_step?.m_ID}";

    /// <summary>He puts on and opens what he is offered, and from a chest takes what is marked, or else the first thing.</summary>
    private void TakeOffer()
    {
        if (Array.Find(s_offers, path => Showing(path) != null) is not { } offer)
        {
            return;
        }
        if (Showing("showItemPre0") is { } first && Showing("bg_selected") == null)
        {
            Press(first);
        }
        // A journey may have taken the chest away. It is offered again.
        if (Showing(offer) != null)
        {
            Press(offer);
        }
    }

    private void Nudge(int id)
    {
        if (OpenWindows().OfType<TaskNPCWindow>().FirstOrDefault()?.GoOnButtons.FirstOrDefault(name => Showing(name) != null) is { } choice)
        {
            Press(choice);
            return;
        }
        if (Array.Find(s_buttons, name => Showing(name) != null) is { } button && button != _pressed)
        {
            Press(_pressed = button);
            return;
        }
        if (TarvoWindowMgr.Instance!.HasInteractionBlockWindow() || (_pressed != null && TarvoWindowMgr.Instance.IsWindowInUse()))
        {
            Press(Key.Escape);
            return;
        }
        _pressed = null;
        if (Showing("taskitem" + id) is { } row)
        {
            Press(row);
        }
        else if (Showing("target") is { } objectives)
        {
            Press(objectives);
        }
        else
        {
            // A page lies over the panel.
            Press(Key.Escape);
        }
    }
}
