namespace Client;

/// <summary>
/// A card may go just as the player's hand arrives, or with the first of two clicks. For a moment a click there was meant for what has gone: it is
/// no order to the hero, and presses nothing on the main screen. <see cref="GoOnKey"/> sees to the same for the keys.
/// </summary>
internal static class LateClick
{
    public const double SecondsToSee = 1;

    /// <summary>How far apart in time two clicks may be that are meant as one.</summary>
    private const double SecondsToClickTwice = 0.5;

    /// <summary>What is wider catches the clicks of a whole screen: of such a window, only the place below the player's hand counts.</summary>
    private const float WidestPart = 1000;

    /// <summary>How far apart two clicks may be that are meant as one, in units of the root.</summary>
    private const float Reach = 40;

    private static readonly List<(Vector2 Low, Vector2 High, double Time, double Seconds)> s_gone = [];

    /// <summary>Whether the present click is one. The click that has closed a window may still do more.</summary>
    public static bool IsHere => EventCamera.CurrentTouch is { Position: var pixel } && s_gone.Exists(
        part => Clock.RealTime - part.Time is > 0 and var since && since < part.Seconds
            && pixel.X >= part.Low.X && pixel.Y >= part.Low.Y && pixel.X <= part.High.X && pixel.Y <= part.High.Y);

    /// <summary>
    /// A window closes. Whoever closes it by a click knows that it is gone, and can only have clicked twice, or once too often through a talk; whoever
    /// uses a key means it. Nobody clicks on what only says that he must wait.
    /// </summary>
    public static void Note(WindowRoot window)
    {
        if (window is HandleLoadingWindow or HandleWaitWindow or HandleCoverWindow)
        {
            return;
        }
        s_gone.RemoveAll(static part => Clock.RealTime - part.Time is < 0 or >= SecondsToSee);
        if (EventCamera.CurrentTouch is { Position: var click })
        {
            NoteAround(click, window is HandleGuideWindow || window.GoOnButtons.Length > 0 ? SecondsToSee : SecondsToClickTwice);
        }
        else if (!RawInput.Current.AnyKeyDown && window.m_cameraStruct?.m_camera is { } camera)
        {
            foreach (var part in window.Node.GetAllBelow<BoxCollider>().Where(static part => part.Enabled))
            {
                if (part.Size.X >= WidestPart)
                {
                    // A talk closes a little after the click that ends it.
                    NoteAround(Input.Pointer, SecondsToSee);
                    continue;
                }
                var (min, max) = part.Bounds;
                var (one, other) = (camera.WorldToScreen(min), camera.WorldToScreen(max));
                s_gone.Add((new(one.X, MathF.Min(one.Y, other.Y)), new(other.X, MathF.Max(one.Y, other.Y)), Clock.RealTime, SecondsToSee));
            }
        }
    }

    private static void NoteAround(Vector2 click, double seconds)
    {
        var reach = new Vector2(Reach * UiRoot.PixelScale);
        s_gone.Add((click - reach, click + reach, Clock.RealTime, seconds));
    }
}
