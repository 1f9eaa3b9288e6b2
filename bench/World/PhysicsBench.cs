using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>Should stay below: 1,000 ground rays 1 ms, 200 walkers 1.5 ms, a path across the city 1 ms.</summary>
[MemoryDiagnoser]
public class PhysicsBench
{
    private readonly Vector3[] _places = new Vector3[1000];
    private readonly CharacterController[] _walkers = new CharacterController[200];
    private readonly List<Vector3> _corners = [];
    private int _frame;

    [GlobalSetup]
    public void Setup()
    {
        City.Build();
        var random = new Random(1);
        for (var i = 0; i < _places.Length; i++)
        {
            _places[i] = new(random.NextSingle() * City.Size, 1000, random.NextSingle() * City.Size);
        }
        for (var i = 0; i < _walkers.Length; i++)
        {
            _walkers[i] = new Node("walker") { Position = City.Street(random) + new Vector3(0, 0.2f, 0) }.Add<CharacterController>();
            _walkers[i].Radius = 0.4f;
            _walkers[i].Center = new(0, 1, 0);
        }
        NavMesh.FindPath(City.Street(random), City.Street(random), _corners);
    }

    [Benchmark]
    public float GroundRays1000()
    {
        float sum = 0;
        foreach (var place in _places)
        {
            sum += Physics.Ray(place, -Vector3.UnitY, out var hit) ? hit.Point.Y : 0;
        }
        return sum;
    }

    [Benchmark]
    public void Walkers200()
    {
        _frame++;
        for (var i = 0; i < _walkers.Length; i++)
        {
            var way = i + (_frame / 100 * 2.1f);
            _walkers[i].Move(new(MathF.Sin(way) * 0.1f, -0.33f, MathF.Cos(way) * 0.1f));
        }
    }

    [Benchmark]
    public PathStatus PathAcrossTheCity() => NavMesh.FindPath(new(3, 0, 3), new(196, 0, 190), _corners);

    [Benchmark]
    public PathStatus PathToTheNextStreet() => NavMesh.FindPath(new(14, 0, 60), new(37, 0, 75), _corners);
}
