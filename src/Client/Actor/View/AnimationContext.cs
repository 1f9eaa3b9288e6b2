namespace Client;

/// <summary>
/// An actor's animations, by name. What is asked for while there is no model is remembered and plays when the model comes, or comes back
/// into sight.
/// </summary>
public sealed class AnimationContext
{
    private const float ShortFade = 0.067f;
    private const float LongFade = 0.3f;

    private Animator? m_animator;
    private Action? m_playEndCB;
    private string m_currentStateName = "";

    /// <summary>The last state after which the actor is at ease.</summary>
    private string _gesture = "";
    private float m_currentSpeed = 1;

    /// <summary>The part of a state after which its end is told.</summary>
    private float m_dstProcess = 0.99f;
    private bool m_isAnimatorRunTimeFinish;
    private float m_pauseAnimationSpeed = 1;

    /// <summary>Seconds since the state began, at the speed at which it plays.</summary>
    public float m_playAnimTime { get; set; }

    /// <summary>How fast the actor's legs go when it runs.</summary>
    public float m_moveSpeed { get; set; } = 1;

    /// <summary>A player's animations come with his weapon.</summary>
    public bool IsPlayerActor { get; private set; }

    /// <summary>The model can play.</summary>
    public bool IsAnimatorFinish => m_animator != null && (!IsPlayerActor || m_isAnimatorRunTimeFinish);

    public AnimatorCulling AnimatorCullMode
    {
        get => m_animator?.Culling ?? AnimatorCulling.Completely;
        set
        {
            if (m_animator != null)
            {
                m_animator.Culling = value;
            }
        }
    }

    /// <summary>Takes the model's animator, or lets go of it.</summary>
    public void SetAnimator(Animator? animator, bool isPlayer, bool isReplayAnimation)
    {
        (m_animator, IsPlayerActor, m_isAnimatorRunTimeFinish) = (animator, isPlayer, false);
        if (isReplayAnimation)
        {
            ResumeBeforeAnimation();
        }
    }

    /// <summary>Gives the animator other states; the present one can go on in its new form.</summary>
    public void SetAnimator(AnimationController? controller, bool continueCurAnimate)
    {
        m_isAnimatorRunTimeFinish = true;
        if (m_animator != null && controller != null)
        {
            if (m_animator.Controller == controller)
            {
                return;
            }
            TarvoTools.ReplaceAnimator(m_animator, controller);
        }
        if (continueCurAnimate)
        {
            ResumeBeforeAnimation();
        }
        else
        {
            m_currentStateName = "";
        }
    }

    /// <summary>Plays the remembered state from its start.</summary>
    public void ResumeBeforeAnimation()
    {
        if (m_currentStateName == _gesture && _gesture.Length > 0)
        {
            PlayGesture(_gesture, m_currentSpeed);
        }
        else if (m_currentStateName.Length > 0)
        {
            PlayAnimator(m_currentStateName, m_currentSpeed);
        }
    }

    /// <param name="name">The state.</param>
    /// <param name="speed">1 as made.</param>
    /// <param name="process">Where to start, 0 to 1.</param>
    /// <param name="isNoCullMode">From now on, play it also where nobody looks.</param>
    /// <param name="callback">Runs once, when the state ends.</param>
    /// <returns>Whether it plays; otherwise it is remembered.</returns>
    public bool PlayAnimator(string name, float speed, float process = 0, bool isNoCullMode = false, Action? callback = null)
    {
        if (m_animator is not { IsDestroyed: false } animator)
        {
            (m_currentStateName, m_playAnimTime, m_currentSpeed) = (name, 0, speed);
            return false;
        }
        m_playEndCB = callback;
        if (isNoCullMode)
        {
            animator.Culling = AnimatorCulling.Always;
        }
        if (!animator.Node.Active || !animator.HasState(name))
        {
            (m_currentStateName, m_currentSpeed) = (name, speed);
            return false;
        }
        animator.Speed = m_currentSpeed = speed;
        if (m_currentStateName is "standup" or "roll" && name is "fight_idle" or "idle")
        {
            animator.Fade(name, LongFade);
        }
        else if ((name.Contains("standup") || name.Contains("hitground")) && animator.Status.Time <= 0.5f)
        {
            animator.Fade(name, ShortFade, process);
        }
        else
        {
            animator.Play(name, process);
        }
        (m_currentStateName, m_playAnimTime) = (name, 0);
        return true;
    }

    public void Update(float deltaTime)
    {
        if (m_currentStateName.Length == 0 || m_animator is not { Node.Active: true } animator)
        {
            return;
        }
        m_playAnimTime += animator.Speed * deltaTime;
        if (m_playEndCB != null && animator.Status is { Length: > 0 } status && status.Time > m_dstProcess && status.Is(m_currentStateName))
        {
            CallBack();
        }
    }

    /// <summary>Tells the end of the state now.</summary>
    public void CallBack()
    {
        var ended = m_playEndCB;
        m_playEndCB = null;
        ended?.Invoke();
    }

    public AnimatorStatus GetCurrentAnimatorStateInfo() => m_animator?.Status ?? default;

    public float GetNormalizedTime() => m_currentStateName.Length == 0 ? 0 : GetCurrentAnimatorStateInfo().Time;

    /// <summary>Whether the state is over.</summary>
    /// <param name="time">When a state that repeats counts as over; 0 for never.</param>
    public bool IsStop(float time)
    {
        if (m_animator == null || m_currentStateName.Length == 0)
        {
            return m_animator != null;
        }
        var status = m_animator.Status;
        return (!status.Loop && status.Time >= 1)
            || (MathF.Abs(time) > 0.0001f && status.Loop && m_playAnimTime > time)
            || (status.Is("roll") && status.Time >= 0.7f)
            || (!status.Is(m_currentStateName) && m_playAnimTime > 0.1f);
    }

    public bool HasState(string name) => m_animator?.HasState(name) == true;

    public float GetAnimatorSpeed() => m_animator?.Speed ?? m_currentSpeed;

    public void SetAnimatorSpeed(float speed)
    {
        if (m_animator != null)
        {
            m_animator.Speed = m_currentSpeed = speed;
        }
    }

    public void ResetAnimator()
    {
        if (m_animator != null)
        {
            m_animator.Speed = 1;
        }
    }

    public void PauseAnimation()
    {
        if (GetAnimatorSpeed() is not 0 and var speed)
        {
            m_pauseAnimationSpeed = speed;
            SetAnimatorSpeed(0);
        }
    }

    /// <summary>Also while there is no model, or the next one would stand still for good.</summary>
    public void ResumeAnimation()
    {
        m_currentSpeed = m_pauseAnimationSpeed;
        SetAnimatorSpeed(m_pauseAnimationSpeed);
    }

    /// <summary>Forgets the model and what it played.</summary>
    public void Clear()
    {
        m_animator = null;
        m_playEndCB = null;
        m_playAnimTime = 0;
        m_currentStateName = "";
        m_currentSpeed = 1;
        m_dstProcess = 1;
    }

    /// <summary>On guard.</summary>
    public void PlayPlayerIdle(float speed) => PlayAnimator("fight_idle", speed);

    /// <summary>From guard to ease.</summary>
    public void PlayFight2Idle(float speed) => PlayGesture("fight2idle", speed);

    public void PlayIdle(float speed) => PlayAnimator("idle", speed);

    /// <summary>Runs, at <see cref="m_moveSpeed"/>.</summary>
    public void PlayMove() => PlayAnimator("run", m_moveSpeed);

    public void PlayIdleMove(float speed) => PlayAnimator("idle_run", m_moveSpeed);

    public void PlayNoramlAttacked(bool front, float speed) => PlayAnimator(front ? "hitfront" : "hitback", speed);

    public void PlayQTEAttaked(string qteName, float speed) => PlayAnimator(qteName, speed);

    public void PlayUIStand(float speed) => PlayAnimator("uistand", speed);

    public void PlayDodge(float speed) => PlayAnimator("roll", speed);

    public void PlayFloatingUp(float speed) => PlayAnimator("floatingup", speed);

    public void PlayFloatingDown(float speed) => PlayAnimator("floatingloop", speed);

    public void PlayVictory(float speed) => PlayAnimator("victory", speed);

    public void PlayCollapse(float speed) => PlayAnimator("collapse", speed);

    public void PlayCollapse1(float speed) => PlayAnimator("collapse01", speed);

    public void PlayCollapse2(float speed) => PlayAnimator("collapse02", speed);

    public void PlayInscene(float speed) => PlayAnimator("appearance", speed);

    public void PlayChuChang01(float speed) => PlayAnimator("chuchang01", speed);

    public void PlayChuChang02(float speed) => PlayAnimator("chuchang02", speed);

    public void playStand(float speed) => PlayAnimator("stand", speed);

    public void PlayDisapper(float speed) => PlayAnimator("disappear", speed);

    public void PlayXiWu(float speed) => PlayAnimator("xiwu", speed);

    /// <summary>Stretches once, then stands.</summary>
    public void playStandby(float speed, string standName) => PlayGesture(standName, speed);

    public void PlayAppear(float fSpeed) => PlayAnimator("appear", fSpeed);

    public bool PlayDeath(float speed) => PlayAnimator("die", speed);

    public void PlayDizziness(float speed) => PlayAnimator("dizziness", speed);

    public void PlayStandUp(float speed) => PlayAnimator("standup", speed);

    /// <summary>The three parts of a ride on a rope.</summary>
    public void playStrop(float speed) => PlayAnimator("huasuo", speed);

    public void playStropDown(float speed) => PlayAnimator("huasuodown", speed);

    public void playStropEnd(float speed) => PlayAnimator("huasuoend", speed);

    /// <summary>A lost duel.</summary>
    public void PlayFail(float speed) => PlayAnimator("qiecuo_fail01", speed);

    private void PlayGesture(string name, float speed)
    {
        _gesture = name;
        PlayAnimator(name, speed, callback: () => PlayIdle(speed));
    }
}
