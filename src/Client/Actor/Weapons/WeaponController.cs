namespace Client;

/// <summary>Moves the parts of a weapon that is shown by itself, as in the window where a hero is made: fans open and close.</summary>
public sealed class WeaponController : Component
{
    private const int AnySeries = -1;
    private const int Fan = 2;
    private const int Opens = 1;
    private const int Closes = 2;

    /// <summary>The series that the model belongs to; -1 for all.</summary>
    public int m_weaponSet;

    /// <summary>It moves only while the hero's own weapon is of that series.</summary>
    public bool m_bSelf = true;

    private Animator? m_animator;

    private bool IsCurrent => m_bSelf && EquipSys.Instance?.GetMainWeapon(WeaponSwapType.Normal)?.m_tableData is { } own
        ? own.set == m_weaponSet
        : m_weaponSet == AnySeries;

    protected override void OnStart()
    {
        m_animator = Node.GetBelow<Animator>(withInactive: true);
        EventSys.Instance.AddHandler(Event.WeaponAnim, HandleWeaponAnim);
        EventSys.Instance.AddHandler(Event.ResetWeaponAnim, HandleReset);
        EventSys.Instance.AddHandler(Event.GamePause, HandlePause);
        EventSys.Instance.AddHandler(Event.WeaponChange, HandleWeaponChange);
    }

    protected override void OnDestroyed() => EventSys.Instance.RemoveHander(this);

    /// <param name="time">When the motion begins and ends, in seconds.</param>
    private void HandleWeaponAnim(Vector2 time, int state)
    {
        if (m_animator == null || m_weaponSet != Fan || !IsCurrent || state is not (Opens or Closes))
        {
            return;
        }
        m_animator.Play(state is Opens ? "open" : "close");
        m_animator.Speed = time.Y > time.X ? m_animator.Status.Length / (time.Y - time.X) : 1;
    }

    private void HandleReset()
    {
        if (IsCurrent)
        {
            m_animator?.Play("idle");
        }
    }

    private void HandlePause(bool isPaused)
    {
        if (m_animator != null)
        {
            m_animator.Speed = isPaused ? 0 : 1;
        }
    }

    /// <summary>A weapon that nobody holds any more goes.</summary>
    private void HandleWeaponChange()
    {
        if (Node.Parent == null)
        {
            Node.DestroyNow();
        }
    }
}
