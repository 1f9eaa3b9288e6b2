namespace Client;

/// <summary>One objective of a level. It counts the events of one kind.</summary>
public abstract class BaseSceneTarget(ResSceneTarget row, EEventType counted)
{
    public readonly ResSceneTarget m_resSceneTarget = row;

    public bool m_reachTarget { get; private set; }

    public ResSceneTarget GetResSceneTarget() => m_resSceneTarget;

    public virtual void Init() => EventSys.Instance.AddHandler(counted, Handle);

    public virtual void Exit() => EventSys.Instance.RemoveHander(this);

    protected static void Redraw() => EventSys.Instance.AddEvent(Event.UI_Msg_RefreshTargetWindow);

    /// <summary>True when the objective is done with this event.</summary>
    protected abstract bool Count(object? what);

    private void Handle(EEventType eventId, object? param1, object? param2)
    {
        if (!m_reachTarget && Count(param1))
        {
            m_reachTarget = true;
            EventSys.Instance.AddEvent(Event.UI_Msg_SceneTargetComplete);
        }
    }
}
