/*
 * Turns each line of the facade list into one Lua statement, runs it, and gathers the faults so
 * that one run reports them all. Line builds the statement from the sample or, without one, from
 * Usual's value for each parameter kind. After each statement the client runs on until the hero is
 * in town and no request but heartbeats waits, so one name can't disturb the next. A second test
 * checks that fired timers let go of their Lua functions.
 */
namespace Client.Tests;

/// <summary>Calls everything that scripts can reach, from a script, with the veteran in town.</summary>
public sealed class FacadeSweepTests(ClientFixture client) : TownTests(client)
{
    /// <summary>Stands before a sample that must end in an error of the script.</summary>
    private const char Fails = '!';

    /// <summary>What the samples may use.</summary>
    private const string Props = """
        function node(...)
            local made = sweep_pattern:Copy(sweep_stage)
            for _, class in ipairs({ ... }) do made:Add(class) end
            return made
        end
        function nothing() end
        """;

    [Fact]
    public void Every_name_answers_and_no_request_is_left_waiting()
    {
        Enter("veteran");
        var machine = LuaRootSys.Instance.LuaMgr;
        var stage = SetStage();
        machine.DoString(Props, "sweep");
        List<string> faults = [];
        foreach (var name in FacadeName.All)
        {
            // Some names lead to another map, and the stage goes with the scene.
            stage = stage.IsDestroyed ? SetStage() : stage;
            var mustFail = name.Sample.StartsWith(Fails);
            // The mark is stripped before the line is built: a sample of !nil runs as nil and has
            // to throw.
            var line = Line(name, name.Sample.TrimStart(Fails));
            try
            {
                machine.DoString(line, "sweep");
                faults.AddRange(mustFail ? [$"{line}: no error"] : []);
            }
            catch (LuaException fault)
            {
                // Only the first line of the message is kept, as the rest would swell the report.
                faults.AddRange(mustFail ? [] : [$"{line}: {fault.Message.Split('\n')[0]}"]);
            }
            _client.Frames(1, 0.05);
            Until(() => CNetSys.Instance.NetStateConnect.Awaited.All(request => request == tarvo.CS_CMD.CS_LOGIC_CMD_HEARTBEAT) && IsBack(), 20,
                $"{line} leaves a request unanswered or the hero away");
            // With made-up arguments there may be something to complain of, but nothing may break.
            faults.AddRange(Logged.Take(LogLevel.Error).Where(text => text.Contains("Exception")).Select(text => $"{line}: {text.Split('\n')[0]}"));
        }
        stage.DestroyNow();
        Assert.True(faults.Count == 0, $"Mend these, or give them a sample in schema/facade.tsv:\n{string.Join('\n', faults)}");
    }

    /// <summary>
    /// The table holds its keys weakly, so a function stays in it only while something else refers
    /// to it. Returning i makes a separate function in each turn.
    /// </summary>
    [Fact]
    public void Timers_that_have_fired_hold_no_function()
    {
        Enter("new");
        var machine = LuaRootSys.Instance.LuaMgr;
        machine.DoString(
            """
            timed = setmetatable({}, { __mode = 'k' })
            for i = 1, 10000 do
                local fire = function() return i end
                timed[fire] = true
                WrapSys.TimerSys_AddTimerEventFireAfter(fire, 0.1)
            end
            """,
            "timers");
        // The order matters: the timers must fire first, then .NET must finalize its handles on
        // the functions, and only then can Lua's own collection clear the table.
        Settle();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        _client.Frames(1);
        Assert.Null(machine.DoString("collectgarbage() return next(timed)", "timers")[0]);
    }

    /// <summary>Whether the hero is in town. From a race or a battle that took him away he leaves at once.</summary>
    private static bool IsBack()
    {
        // Leaving is tried only once loading is over and a map request may be sent. As the wait
        // asks again and again, an early call just gives false.
        if (!IsInTown && Hero != null && HandleLoadingWindow.m_loadingOver && MapMgr.Instance.CanSendMapReq)
        {
            MapMgr.Instance.ExitCurMap(null);
        }
        return IsInTown;
    }

    /// <summary>
    /// Hands the node and its pattern to Lua as globals, which node() in Props copies from. It has
    /// to run again whenever the stage was destroyed.
    /// </summary>
    private static Node SetStage()
    {
        Node stage = new("sweep");
        ((LuaFunction)LuaRootSys.Instance.LuaMgr.DoString("return function(a, b) sweep_stage, sweep_pattern = a, b end", "sweep")[0]!)
            .Call2Args(stage, new Node("sample", stage));
        return stage;
    }

    /// <summary>
    /// A sample replaces the whole argument list. Without one, a function taking a number and a
    /// bool is called with (1, false). A field written without a sample gets 0 if it is a number,
    /// and a kind not named here is assigned to itself, which both reads and writes it.
    /// </summary>
    private static string Line(FacadeName name, string sample) => name.Kind switch
    {
        "function" => $"WrapSys.{name.Name}({(sample.Length > 0 ? sample : string.Join(", ", name.Parameters.Select(Usual)))})",
        "read" => $"local _ = WrapSys.{name.Name}",
        "write" => $"WrapSys.{name.Name} = {(sample.Length > 0 ? sample : name.Result == "number" ? "0" : Usual(name.Result))}",
        _ => $"WrapSys.{name.Name} = WrapSys.{name.Name}",
    };

    /// <summary>
    /// An enum found by name in either assembly is passed as 1. A kind that matches nothing becomes
    /// nil, so a function that can't take nil needs a sample.
    /// </summary>
    private static string Usual(string kind) => kind switch
    {
        "number" or "any" => "1",
        "bool" => "false",
        "text" or "bytes" => "'a'",
        "function" or "callback" => "nothing",
        "table" or "texts" or "numbers" or "vector2" or "vector3" => "{}",
        "node" => "node()",
        "TarvoWindowEnum" => "TarvoWindowEnum.error_ui_window",
        _ when (typeof(WrapSys).Assembly.GetTypes().Concat(typeof(WireRecord).Assembly.GetTypes())).Any(type => type.IsEnum && type.Name == kind) => "1",
        _ => "nil",
    };
}
