/*
 * Times windows and systems that may weigh on a frame in town. GoShopping opens the shop and the
 * charge window three times each, then compares the town with and without an auction;
 * WatchActivities counts the bytes that three activity systems allocate.
 */
using Client;

namespace Bench;

internal sealed partial class PlayedGame
{
    /// <summary>Aims: shop and charge window open in under 50 ms; an open auction of 200 lots adds under 0.3 ms to a frame.</summary>
    private void GoShopping()
    {
        var windows = TarvoWindowMgr.Instance!;
        foreach (var id in (TarvoWindowEnum[])[TarvoWindowEnum.shopping_ui_window, TarvoWindowEnum.charge_ui_window])
        {
            for (var time = 1; time <= 3; time++)
            {
                var (before, compiling) = (FrameMeter.Now(), System.Runtime.JitInfo.GetCompilationTime(currentThread: true));
                windows.SetWindowStatus(id, true);
                Frames(1);
                // The variable changes its meaning here, from the reading before the opening to
                // the time spent compiling since.
                compiling = System.Runtime.JitInfo.GetCompilationTime(currentThread: true) - compiling;
                Console.WriteLine($"  {id} no. {time}: {FrameMeter.Now() - before:0.0} ms, {compiling.TotalMilliseconds:0.0} of it to compile");
                Frames(30);
                windows.SetWindowStatus(id, false);
                Frames(30);
            }
        }
        Frames(300);
        Console.WriteLine("  the town alone:");
        // The baseline: the auction's price is the second measurement less this one, which is why
        // the windows are closed and 300 frames pass first.
        Measure(600);
        GmCommands.Send("auction 200");
        SaleSys.Instance.ToCrossSale(false);
        // Waits only for the first lots to arrive; the frames after it leave time for the rest.
        Until(() => CrossSaleSys.Instance.GetItemCount() > 0);
        Frames(300);
        Console.WriteLine("  the auction:");
        Measure(600);
        windows.SetWindowStatus(TarvoWindowEnum.cross_sale_ui_window, false);
    }

    /// <summary>Aim: with a seed that can run out, a packet and an advert, the activities allocate nothing in a frame.</summary>
    private void WatchActivities()
    {
        const int Measured = 1200;
        GmCommands.Send("seed");
        GmCommands.Send("packet");
        // Gives the activities time to start, so that what they allocate once is not counted.
        Frames(600);
        IUpdateable[] systems = [RedPacketSys.Instance, ActivityGuideSys.Instance, ActivityPopSys.Instance];
        var bytes = 0L;
        // Update is called by hand, so that the two readings of the thread's byte counter enclose
        // these three systems and nothing else of the frame.
        Frames(Measured, () =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var system in systems)
            {
                system.Update();
            }
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        });
        Console.WriteLine($"  {bytes} bytes in {Measured} frames, with {ActivityGuideSys.Instance.GetDicCount()} adverts; the whole frame:");
        Measure(600);
    }
}
