namespace Client;

/// <summary>Steps that ask something of the camera. In the battle against robots only the hero's do.</summary>
public abstract class CameraStepHandle<T>() : StepHandle<T>(EffectExecuteType.Local)
    where T : BaseEffectInfo
{
    protected sealed override void Begin(ActorFightLogicComponent logic, T step)
    {
        if (logic.GetOwner().m_IsHero || !MapMgr.Instance.isSingleJingZhouBattle())
        {
            Ask(step);
        }
    }

    protected abstract void Ask(T step);
}
