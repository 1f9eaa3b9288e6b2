/*
 * Plays two stacked windows through with real mouse events: the letter opens the answer above it,
 * a click on the covered button must do nothing, and then the upper and the lower window are
 * closed in turn. Frames run only when the test asks for them, so Wait and Click drive the game as
 * well as watch it.
 */
using Engine;
using Gallery.Windows;
using SkiaSharp;

namespace WindowTests;

public sealed class StackedWindowsTests
{
    [Fact]
    public void Two_stacked_windows_open_take_real_clicks_and_close()
    {
        Assert.True(Gallery.Skin.Load());
        using var window = GameWindow.Open(new() { Title = "test" }, out var problem);
        Assert.True(window is not null, problem);
        Gallery.Screen screen = new([], false);
        screen.Open(new StackedWindows());
        using RealMouse mouse = new();
        Node Room() => Scenes.Find("room")!;
        void Wait(Func<bool> done)
        {
            // The condition is tested before the first frame, and 300 frames without it fail the
            // test instead of hanging it.
            for (var frames = 0; !done(); frames++)
            {
                Assert.True(frames < 300, "nothing happened");
                window.RunFrame();
            }
        }
        void Click(int x, int y)
        {
            mouse.Move(x, y);
            // Lets a frame take in the new place before the button goes down.
            window.RunFrame();
            mouse.Set(true);
            // The release is sent only after a frame has seen the press, as both could otherwise
            // fall into one frame.
            Wait(() => RawInput.Current.WentDown(MouseButton.Left));
            mouse.Set(false);
            Wait(() => RawInput.Current.WentUp(MouseButton.Left));
        }

        var letter = Room().Find("letter")!;
        // Clicks go to fixed places, so the opening tween has to be over first.
        Wait(() => !letter.Get<TweenScale>()!.Enabled);
        Click(640, 480);
        var answer = Room().Find("answer")!;
        Assert.NotNull(answer);
        Wait(() => !answer.Get<TweenScale>()!.Enabled);
        var picture = Path.GetTempFileName();
        Graphics.SaveShot(picture);
        window.RunFrame();
        using (var seen = SKBitmap.Decode(picture))
        {
            (var paper, var dark) = (seen.GetPixel(400, 250), seen.GetPixel(620, 620));
            // The dark pixel must be dim but not black, so a picture left black fails on both
            // counts.
            Assert.True(paper.Red > 220 && paper.Blue > 180 && dark.Red is > 20 and < 90, $"paper {paper}, dark {dark}");
        }
        File.Delete(picture);
        // The lower window's button lies under the upper window now.
        Click(640, 480);
        Assert.False(letter.IsLeaving);
        Click(640 + 190 + 100, 360 + 160 + 60);
        Wait(() => answer.IsDestroyed);
        Click(640 + 300, 360 - 190);
        Wait(() => letter.IsDestroyed);
    }
}
