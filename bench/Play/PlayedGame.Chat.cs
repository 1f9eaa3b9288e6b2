/*
 * Measures the chat with a full log: frames in silence and under a stream of lines, first with the
 * window closed, then open, and at the end the memory that many more lines leave behind.
 */
using Client;

namespace Bench;

internal sealed partial class PlayedGame
{
    /// <summary>Aims: the window opens in 50 ms with 999 lines, 20 lines a second cost under 1 ms a frame, and 10,000 lines leave memory flat.</summary>
    private void Talk()
    {
        var said = 0;
        void Say() => CChatSys.Instance.AddWorldNewMsgItem(
            new tarvo.SCChatTalkPush
            {
                msg = new()
                {
                    rid = 77,
                    name = "Echo",
                    type = CChatSys.TextLine,
                    msg = $"Line {said++}: who is off to the rebel camp? /e23"
                }
            }, null);
        void Show(bool open) => TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.chat_ui_window, open);
        // Each call to Stream gets a counter of its own. A line every third frame makes 20 a
        // second at 60 frames.
        Action Stream(int frame = 0) => () =>
        {
            if (frame++ % 3 == 0)
            {
                Say();
            }
        };
        Frames(999, Say);
        foreach (var open in (bool[])[false, true])
        {
            // Runs only in the second pass, and its last round leaves the window open for the
            // measurements below.
            for (var i = 0; open && i < 4; i++)
            {
                Show(false);
                Frames(30);
                var before = FrameMeter.Now();
                Show(true);
                // One frame is timed along with the call, so that work put off until then counts
                // too.
                Frames(1);
                Console.WriteLine($"  opening no. {i}: {FrameMeter.Now() - before:0.0} ms");
            }
            Console.WriteLine($"  {(open ? "the window" : "the strip")} in silence, and with 20 lines a second:");
            Measure(300);
            Measure(300, Stream());
        }
        // Collects garbage first, here and below, so that only what is still held is compared.
        var memory = GC.GetTotalMemory(true);
        Frames(1000, () => Array.ForEach(new int[10], _ => Say()));
        Console.WriteLine($"  after 10,000 more lines: {(GC.GetTotalMemory(true) - memory) / 1024} KB more");
    }
}
