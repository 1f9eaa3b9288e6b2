/*
 * Splits each frame's processor time among the stages of the game loop. The constructor hooks
 * Enter to the start of every stage and Leave to the end of Drawing: Enter books the time since
 * the last hook to the stage before, and Leave files the totals of the frame. Stop sets _isOver,
 * after which the hooks stay registered but do nothing, and returns the report.
 */
using System.Runtime;
using System.Runtime.InteropServices;
using Engine;

namespace Bench;

/// <summary>What each frame costs on the game's own thread, whatever else the machine does: processor time and memory taken.</summary>
internal sealed partial class FrameMeter
{
    private const int ThreadTime = 3;

    private readonly List<double> _times = [];
    private readonly List<double> _compiled = [];
    private readonly List<long> _allocated = [];
    /// <summary>
    /// Indexed by the stage's number, so the values of FrameStage have to run from 0 without gaps.
    /// </summary>
    private readonly double[] _stages = new double[Enum.GetValues<FrameStage>().Length];
    private readonly int _collections = GC.CollectionCount(0);
    private double _began, _last, _compiledBefore;
    private long _allocatedBefore;
    private FrameStage _stage;
    private bool _isOver;

    public FrameMeter()
    {
        foreach (var stage in Enum.GetValues<FrameStage>())
        {
            GameLoop.At(stage, () => Enter(stage), int.MinValue);
        }
        GameLoop.At(FrameStage.Drawing, Leave, int.MaxValue);
    }

    private int Frames => _times.Count;

    /// <summary>Ends the measurement and says in words what came out.</summary>
    public string Stop()
    {
        // At least one whole frame must have been filed by now, since the figures below are read
        // by index. Of 600 sorted times the median is no. 300 and the 99 percent mark no. 594,
        // both counted from 0.
        _isOver = true;
        double[] times = [.. _times.Order()];
        var stages = string.Join(", ", Enum.GetValues<FrameStage>().Select(stage => $"from {stage} on {_stages[(int)stage] / Frames:0.00}"));
        var slow = _times.Select((time, frame) => (time, frame)).OrderDescending().Take(5)
            .Select(one => $"{one.time:0.0} (no. {one.frame}, {_compiled[one.frame]:0.0} of it to compile)");
        return $"""
            {Frames} frames: median {times[Frames / 2]:0.00} ms, 99 of 100 below {times[Frames * 99 / 100]:0.00} ms; longest {string.Join(", ", slow)}
              on average: {stages}
              allocated: median {_allocated.Order().ElementAt(Frames / 2)} bytes, mean {_allocated.Average():0}; {GC.CollectionCount(0) - _collections} collections
            """;
    }

    /// <summary>
    /// Milliseconds that the calling thread has spent on the processor: 2 s and 500,000,000 ns give
    /// 2500. Only differences between two readings on the same thread mean anything.
    /// </summary>
    public static double Now()
    {
        _ = clock_gettime(ThreadTime, out var time);
        return (time.Seconds * 1e3) + (time.Nanoseconds / 1e6);
    }

    public static double Compiled() => JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds;

    private void Enter(FrameStage stage)
    {
        if (_isOver)
        {
            return;
        }
        var now = Now();
        // Input opens a frame, so what passes between the end of Drawing and the next Input is
        // booked nowhere.
        if (stage == FrameStage.Input)
        {
            (_began, _allocatedBefore, _compiledBefore) = (now, GC.GetAllocatedBytesForCurrentThread(), Compiled());
        }
        else
        {
            _stages[(int)_stage] += now - _last;
        }
        (_stage, _last) = (stage, now);
    }

    private void Leave()
    {
        // _began is still 0 if the meter was made in the middle of a frame; that partial frame is
        // left out.
        if (!_isOver && _began > 0)
        {
            var now = Now();
            _stages[(int)_stage] += now - _last;
            // The three lists grow together, because Stop looks up the compile time by the frame's
            // place in _times.
            _times.Add(now - _began);
            _compiled.Add(Compiled() - _compiledBefore);
            _allocated.Add(GC.GetAllocatedBytesForCurrentThread() - _allocatedBefore);
        }
    }

    /// <summary>
    /// Has the layout of C's timespec on a 64-bit system, which clock_gettime fills by position;
    /// the order of the fields matters.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Time
    {
        public long Seconds;
        public long Nanoseconds;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Time time);
}
