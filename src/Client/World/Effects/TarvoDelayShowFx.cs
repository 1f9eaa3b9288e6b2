/*
 * Hides the first child at each enabling and shows it when the base class's wait runs out.
 */
namespace Client;

/// <summary>Shows a part of an effect later.</summary>
public sealed class TarvoDelayShowFx : TarvoDelayFx
{
    public override void ResetFxState()
    {
        Hide();
        isDelayShow = true;
    }

    protected override void OnWake()
    {
        Hide();
        m_speed = 1;
    }

    protected override void OnEnabled()
    {
        // This also sets the speed back to 1, so another speed must be set afterwards.
        OnWake();
        StartRoutine(WaitForFxInit());
    }

    protected override void OnDue() => trans?.SetActive(true);

    private void Hide()
    {
        TakeChild();
        trans?.SetActive(false);
    }
}
