/*
 * Lowers the figure's alpha from 1 frame by frame, then reports the end once.
 */
namespace Client;

/// <summary>Lets a figure vanish. It stays see-through.</summary>
public sealed class FadeOut : FigureFade
{
    public float FadeOutTime = Seconds;

    private Action? OnFadeOut;

    public void Init(Action? OnFadeOutEnd)
    {
        OnFadeOut = OnFadeOutEnd;
        Begin(1);
    }

    protected override void OnFrame()
    {
        // The step may pass below 0; the next frame sets exactly 0 and calls back.
        if (m_needUpdate && Alpha >= 0)
        {
            Alpha -= Clock.Delta / FadeOutTime;
        }
        else if (m_needUpdate)
        {
            (m_needUpdate, Alpha) = (false, 0);
            OnFadeOut?.Invoke();
        }
    }
}
