using System.Numerics;
using BenchmarkDotNet.Attributes;
using Client;
using Engine;
using tarvo;

namespace Bench;

/// <summary>A frame of the whole client with 100 players who walk around the hero, all as full figures. Nothing is drawn.</summary>
[MemoryDiagnoser]
public class CrowdBench
{
    private const int Players = 100;
    private const int Hero = 1;

    /// <summary>How often the server tells where someone is.</summary>
    private const int FramesBetweenMoves = 30;

    private readonly SCPackageBody _move = new() { areaMove = new() { posNow = new(), speed = 500 } };
    private int _frame;

    [GlobalSetup]
    public void Start()
    {
        Folders.Set(Path.Combine(Environment.CurrentDirectory, "build", "content"), Directory.CreateTempSubdirectory("bench").FullName);
        GameStart.Begin();
        Until(() => GameStateMgr.Instance?.GetCurStateType() == EGameStateType.LoginState && HandleLoadingWindow.m_loadingOver);
        GameRoot.Instance!.StartInitNeedSys(null);
        Until(() => GameRoot.Instance.m_initSysDone);
        LoadingState.m_loadSceneComplete = true;
        Until(() => HandleLoadingWindow.m_loadingOver);
        QualitySys.Instance.ScreenShowNum = Players;
        EventSys.Instance.AddEventNow(EEventType.SetScreenPeopleNum);

        new Node("ground") { Layer = LayerConstants.Ground, Position = new(0, -1, 0) }.Add<BoxCollider>().Size = new(200, 2, 200);
        CAccMgr.Instance.RID = Hero;
        var manager = GameActorManager.ThisInstance;
        manager.m_EnableStreamLoading = true;
        for (var id = Hero; id <= Hero + Players; id++)
        {
            manager.OnCreatePlayer(new()
            {
                m_ID = id,
                m_avatar = id % 2 == 0 ? 101 : 201,
                m_sex = id % 2 == 0 ? Sex.Male : Sex.Female,
                m_pos = id == Hero ? default : PlaceOf(id),
                m_areaInfo = new() { m_currentHP = 100, m_property = new() { max_hp = 100, move_speed = 5000, move_speed_mul = 1000 } },
            });
        }
        Until(() => manager.GetActorActiveInstanceCountInSight() == Players + 1);
        for (var i = 0; i < 300; i++)
        {
            Frame();
        }
    }

    /// <summary>Aim: under 2 ms and, between the server's messages, nothing allocated.</summary>
    [Benchmark]
    public void Frame()
    {
        _frame++;
        for (var id = Hero + 1; id <= Hero + Players; id++)
        {
            if ((_frame + id) % FramesBetweenMoves == 0)
            {
                var place = PlaceOf(id);
                _move.areaMove.rid = id;
                _move.areaMove.posNow.Set(place);
                _move.areaMove.posNow.dir = TarvoTools.CompressMoveDir(new(place.Z, 0, -place.X));
                SyncSys.Instance.OnPlayerMove(_move);
            }
        }
        GameLoop.Tick(1 / 60.0);
    }

    private static void Until(Func<bool> condition)
    {
        while (!condition())
        {
            GameLoop.Tick(1 / 60.0);
            Thread.Yield();
        }
    }

    /// <summary>Everyone goes round the hero at 5 m a second, in rings up to 22 m.</summary>
    private Vector3 PlaceOf(int id)
    {
        var radius = 4 + (id % 10 * 2);
        var (sin, cos) = MathF.SinCos((id * 0.7f) + (_frame / 60f * 5 / radius));
        return new(sin * radius, 0, cos * radius);
    }
}
