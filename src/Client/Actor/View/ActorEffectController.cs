namespace Client;

/// <summary>Plays one effect out of the pool, and gives it back when its time is over.</summary>
public sealed class ActorEffectController : Component
{
    private ActorComponent? m_owner;
    private InstanceObject? m_instance;
    private Action? m_ended;
    private float m_leftTime;

    /// <param name="owner">Whose effect it is.</param>
    /// <param name="instance">Its place in the pool.</param>
    /// <param name="destroyTime">Seconds; -1 until it is told to end.</param>
    /// <param name="ended">Runs at the end.</param>
    /// <param name="begun">Runs at once.</param>
    public void Init(ActorComponent owner, InstanceObject instance, float destroyTime, Action? ended, Action<InstanceObject>? begun)
    {
        (m_owner, m_instance, m_leftTime, m_ended, Enabled) = (owner, instance, destroyTime, ended, true);
        begun?.Invoke(instance);
    }

    /// <summary>Ends the effect.</summary>
    public void SetUnActiveParticle()
    {
        if (m_instance is not { } instance)
        {
            return;
        }
        var (owner, ended) = (m_owner, m_ended);
        (m_owner, m_instance, m_ended, Enabled) = (null, null, null, false);
        GameActorManager.ThisInstance.OtherInstancePool.DestroyInstance(instance);
        owner?.SendActorComponentEvent(new ActorDisableEffectEvent(this, owner));
        ended?.Invoke();
    }

    protected override void OnFrame()
    {
        if (m_leftTime >= 0 && (m_leftTime -= Clock.Delta) < 0)
        {
            SetUnActiveParticle();
        }
    }

    [Pending]
    public void HandleAttack(Node hitFxBox, Node hitOB) { }
}
