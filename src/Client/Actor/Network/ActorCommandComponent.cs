namespace Client;

/// <summary>An actor's network commands, and the way of command events to them.</summary>
public sealed class ActorCommandComponent : ActorComponent
{
    private readonly List<ActorCommand> m_ActorCommands = [];
    private readonly EventRouter m_CommandEventRouter = new();

    public override UpdateType m_UpdateType => UpdateType.Normal;

    /// <summary>Adds a command, unless there is one of its class.</summary>
    public void AddActorCommand(ActorCommand cmd)
    {
        if (!m_ActorCommands.Exists(other => other.GetType() == cmd.GetType()))
        {
            cmd.m_ActorCommandComponent = this;
            cmd.Initialize();
            m_ActorCommands.Add(cmd);
        }
    }

    public void RegisterCommandEvent<T>(Action<T> action)
        where T : CommandEvent =>
        m_CommandEventRouter.Register(action);

    public void UnRegisterCommandEvent<T>(Action<T> action)
        where T : CommandEvent =>
        m_CommandEventRouter.UnRegister(action);

    public void SendCommand<T>(T evt)
        where T : CommandEvent =>
        m_CommandEventRouter.Send(evt);

    public override void InitData(object data1) => m_ActorCommands.ForEach(static cmd => cmd.OnDescribedAnew());

    public override void OnActorInst(BaseSceneActor actor) => m_ActorCommands.ForEach(static cmd => cmd.OnActorInst());

    public override void OnActorUnInst(BaseSceneActor actor) => m_ActorCommands.ForEach(static cmd => cmd.OnActorUnInst());

    public override void OnActorInSight(BaseSceneActor actor) => m_ActorCommands.ForEach(static cmd => cmd.OnActorInSight());

    public override void OnActorOutSight(BaseSceneActor actor) => m_ActorCommands.ForEach(static cmd => cmd.OnActorOutSight());

    public override void UnInitialize()
    {
        m_ActorCommands.ForEach(static cmd => cmd.UnInitialize());
        m_ActorCommands.Clear();
    }

    public override void Update(float deltaTime)
    {
        for (var i = 0; i < m_ActorCommands.Count; i++)
        {
            m_ActorCommands[i].Update(deltaTime);
        }
    }
}
