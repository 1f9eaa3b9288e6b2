namespace Client;

/// <summary>Hides a part of an effect before the rest.</summary>
public sealed class TarvoDelayDeathFx : TarvoDelayFx
{
    private bool _hasHidden;

    public override void ResetFxState() => isDelayShow = trans != null;

    protected override void OnWake()
    {
        TakeChild();
        m_speed = 1;
    }

    protected override void OnEnabled()
    {
        TakeChild();
        if (_hasHidden)
        {
            // Effects are used again; the part would be missing from the second time on.
            _hasHidden = false;
            trans?.SetActive(true);
        }
        StartRoutine(WaitForFxInit());
    }

    protected override void OnDue()
    {
        trans?.SetActive(false);
        (m_speed, _hasHidden) = (1, true);
    }
}
