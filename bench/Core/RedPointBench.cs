/*
 * Times a colour change at the far end of a tree of red points.
 */
using BenchmarkDotNet.Attributes;
using Client;

namespace Bench;

/// <summary>What a change costs among 300 red points. Aim: 0.1 ms.</summary>
[MemoryDiagnoser]
public class RedPointBench
{
    private readonly RedPointSys.RPDigraph _graph = new([]);
    private bool _isRed;

    [GlobalSetup]
    public void Start()
    {
        _graph.Insert("0", null, isInitial: true);
        for (var i = 1; i < 300; i++)
        {
            // Six children to a parent, and parents come first: 299 hangs under 49, then 8, 1 and
            // 0.
            _graph.Insert($"{i}", _graph.Find($"{(i - 1) / 6}"), isInitial: false);
        }
    }

    [Benchmark]
    public void ChangeTheFarthest() => _graph.Find("299")!.SetColor(_isRed = !_isRed);
}
