using BenchmarkDotNet.Attributes;
using Client;
using Engine;

namespace Bench;

/// <summary>What a call costs between the client and its scripts. Aims: 0.1 µs for a call from a script, 1 µs for an event,
/// 20 ms for a new machine with all its names.</summary>
[MemoryDiagnoser]
public class ScriptBench
{
    private const int Calls = 1000;

    private LuaFunction _calls = null!;
    private LuaFunction _event = null!;

    [GlobalSetup]
    public void Start()
    {
        Folders.Set(Path.Combine(Environment.CurrentDirectory, "build", "content"), Directory.CreateTempSubdirectory("bench").FullName);
        Util.Init();
        LuaScriptMgr machine = new();
        machine.DoString("function calls() local f = WrapSys.ConstantsData_GetIntValue for i = 1, 1000 do f(i) end end heard = 0 function hear(id, a, b) heard = heard + a end", "bench");
        (_calls, _event) = (machine.GetLuaFunction("calls")!, machine.GetLuaFunction("hear")!);
    }

    [Benchmark(OperationsPerInvoke = Calls)]
    public void CallFromScript() => _calls.Call();

    [Benchmark]
    public void RegisterAllNames() => new LuaScriptMgr().Destroy();

    [Benchmark]
    public void EventToScript() => _event.Run(7, 1, null);
}
