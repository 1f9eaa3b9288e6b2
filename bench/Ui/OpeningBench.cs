/*
 * Measures two things in a client that Start has brought to the login screen: opening a window it
 * has not seen before, and taking 300 objects from a pool and returning them. Start also builds
 * the window's text once and runs TakeAndReturn, so that the pool has been used before it is
 * measured.
 */
using System.Text;
using BenchmarkDotNet.Attributes;
using Client;
using Engine;

namespace Bench;

/// <summary>What it costs the running client to open a window for the first time, and to take things from a pool and give them back.</summary>
[MemoryDiagnoser]
public class OpeningBench
{
    private const int Rows = 150;
    private const int Taken = 300;
    private const string Pooled = "Assets/Dornik/Resources/Prefab/Scenery/chest.prefab";

    private readonly InstancePool<InstanceObject> _pool = new();
    private readonly InstanceObject[] _instances = new InstanceObject[Taken];
    private string _window = "";
    private int _opened;

    [GlobalSetup]
    public void Start()
    {
        Folders.Set(Path.Combine(Environment.CurrentDirectory, "build", "content"), Directory.CreateTempSubdirectory("bench").FullName);
        GameStart.Begin();
        // Loading needs other threads too, so Yield offers them a turn between ticks.
        while (GameStateMgr.Instance?.GetCurStateType() != EGameStateType.LoginState || !HandleLoadingWindow.m_loadingOver)
        {
            GameLoop.Tick(0.016);
            Thread.Yield();
        }
        StringBuilder rows = new();
        for (var i = 0; i < Rows; i++)
        {
            // Five to a row: i = 7 is at 2 * 200 - 400 = 0 and 1 * 20 - 300 = -280.
            rows.Append($"""<sprite at="{i % 5 * 200 - 400} {i / 5 * 20 - 300}" sprite-name="button_paper" size="190 40"><label text="Level {i} 等级" size="180 30"/></sprite>""");
        }
        _window = $"""<node name="window"><node name="animation_ui_root">{rows}</node></node>""";
        _pool.Initialize("pool", Taken, 1000, 1000, 1000, false);
        TakeAndReturn();
        if (_instances[0].m_eState != InstanceObject.State.Recycled)
        {
            throw new InvalidOperationException("the pool has lost its template");
        }
    }

    /// <summary>300 widgets, from the text of their template to the first frame that shows them. Aim: under 15 ms.</summary>
    [Benchmark]
    public void OpenNewWindow()
    {
        // A new name for each call makes the window unknown to the client. The template is
        // inserted and registered under it before SetWindowStatus looks for it.
        var name = $"bench{_opened++}";
        ResourceMgr.InsertAsset(Template.Parse(_window, name)!, ResourceMgr.GetRessTypePath(RessType.RT_Window, name));
        TarvoWindowMgr.Instance!.RegisterWindowInfo(name, typeof(WindowRoot), name, null, false, false);
        var window = TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.luaWindow, true, 0, name, false)
            ?? throw new InvalidOperationException("the window did not open");
        GameLoop.Tick(0.016);
        // Each row is a sprite with a label, so two widgets.
        if (window.Node.GetAllBelow<Widget>().Count < 2 * Rows)
        {
            throw new InvalidOperationException("the window has lost widgets");
        }
        TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.luaWindow, false, 0, name, false);
    }

    /// <summary>Aim: under 1 ms and nothing allocated.</summary>
    [Benchmark]
    public void TakeAndReturn()
    {
        for (var i = 0; i < Taken; i++)
        {
            // All 300 are out at the same time before the first goes back, so no instance is
            // handed out twice in a round.
            _instances[i] = _pool.CreateInstance(Pooled, null, null, true);
        }
        foreach (var instance in _instances)
        {
            _pool.DestroyInstance(instance);
        }
    }
}
