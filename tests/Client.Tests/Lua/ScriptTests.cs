/*
 * Runs small Lua chunks in the client's own machine and compares what comes back with the C# side.
 * The tests cover conversion of values, calls and errors in both directions, the life of shared
 * objects, what scripts can't reach, packed messages, and systems and windows written in Lua. Run
 * is the usual way in and gives the first result of a chunk. The machine is shared, so globals and
 * package entries set by one test stay for the others unless it takes them back.
 */
namespace Client.Tests;

public sealed class ScriptTests(ClientFixture client)
{
    private static LuaScriptMgr Machine => LuaRootSys.Instance.LuaMgr;

    /// <summary>
    /// A chunk that returns nothing gives null, just like one that returns nil.
    /// </summary>
    private static object? Run(string chunk) => Machine.DoString(chunk, "test").FirstOrDefault();

    [Fact]
    public void Scripts_call_the_client_with_the_form_that_fits()
    {
        client.Frames(1);
        Assert.Equal(TextData.GetText(1024), Run("return WrapSys.TextData_GetText(1024)"));
        // The 3 in the table is no text, and must come out as if an empty text stood there.
        Assert.Equal(TextData.GetText("#STR0# #STR1##STR2#", "a", "b", ""), Run("return WrapSys.TextData_GetText('#STR0# #STR1##STR2#', {'a', 'b', 3})"));
        // Numbers come back to C# as double, even whole ones, so the enum is cast before
        // comparing.
        Assert.Equal((double)GameStateMgr.Instance.GetCurStateType(), Run("return WrapSys.GameRoot_GetCurStateType()"));
        // Inside Lua a whole number must stay whole: this prints 3 and not 3.0.
        Assert.Equal("3", Run("return tostring(WrapSys.ConstantsData_GetIntValue(0) + 3)"));
        // Neither too many arguments nor wrong ones reach the client; the script hears of it and may go on.
        Assert.Contains("TextData_GetText", (string)Run("local ok, fault = pcall(WrapSys.TextData_GetText) return fault")!);
        Assert.Contains("a number", (string)Run("local ok, fault = pcall(WrapSys.AddLuaCMD, {}) return fault")!);
        Assert.Equal(true, Run("collectgarbage() return true"));
    }

    [Fact]
    public void An_error_names_its_place_and_leaves_the_machine_sound()
    {
        var fault = Assert.Throws<LuaException>(() => Run("local function deep() WrapSys.Util_ThrowException('no such mount') end\ndeep()"));
        Assert.Contains("test:1: no such mount", fault.Message);
        Assert.Contains("traceback", fault.Message);
        // Calling a function that doesn't exist gives null and throws nothing, so the only
        // exception here is the one thrown by the test, with the message none.
        var both = Assert.Throws<LuaException>(() => Machine.CallLuaFunction("pcall_not", 1) ?? throw new LuaException("none"));
        Assert.Equal("none", both.Message);
        Assert.Equal(5.0, Run("return 2 + 3"));
    }

    [Fact]
    public void Objects_keep_their_identity_and_are_gone_when_destroyed()
    {
        Node node = new("lantern");
        Machine.DoString("function keep(x) kept = x return x.Name, x == kept end function ask() return kept.Name end", "test");
        Assert.Equal(["lantern", true], Machine.CallLuaFunction("keep", node));
        // The very same C# object comes back, not a copy or a second wrapper.
        Assert.Same(node, Run("return kept"));
        Run("kept.Name = 'lamp' kept:SetActive(false)");
        Assert.Equal(("lamp", false), (node.Name, node.OwnActive));
        // Lua still holds the node after this. Reading a member must then raise an error that says
        // so, while IsNil lets a script ask without one.
        node.DestroyNow();
        Assert.Contains("destroyed", Assert.Throws<LuaException>(() => Machine.CallLuaFunction("ask")).Message);
        Assert.Equal(true, Run("return WrapSys.IsNil(kept)"));
        // Fetching one object 1000 times must not leave entries behind. Lua is collected twice
        // because an object with a finalizer is only freed in the cycle after the finalizer ran.
        var before = ScriptObjects.Count;
        Run("for i = 1, 1000 do local e = WrapSys.EventSys_GetInstance() end kept = nil collectgarbage() collectgarbage()");
        Assert.True(ScriptObjects.Count <= before);
    }

    [Fact]
    public void Scripts_reach_no_files_and_no_other_programs()
    {
        Logged.Expect("nothing.like.this");
        // Each expression must give nil: the library or function isn't there, precompiled code
        // isn't loaded, and a path that leaves the script folder isn't read.
        foreach (var name in (string[])[
            "io", "package.loaded.io", "os.execute", "require('os').remove", "package.loadlib", "package.searchpath", "debug.getregistry",
            "require('debug').getupvalue", "load(string.dump(function() end))", "WrapSys.TarvoTools_ReadLua('../Keys.cf')"])
        {
            Assert.Null(Run($"return {name}"));
        }
        Assert.Null(Util.LuaPath("../secret"));
        Assert.Null(Util.LuaPath("a/b"));
        Assert.Null(Util.LuaPath(".tmp.evil"));
        Assert.Contains("no script", (string)Run("local ok, fault = pcall(require, 'nothing.like.this') return fault")!);
        // What someone put into the data folder isn't run.
        var path = Path.Combine(client.DataFolder, "Lua", "Systems", "MallSys.lua");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Encrypted with the key for files, so that the script can't be passed over merely because
        // it was unreadable.
        File.WriteAllBytes(path, NetCrypte.ForFiles(Constants.CryptoIV, Constants.CryptoKey).Encrypte("return 'evil'"u8.ToArray()));
        Assert.NotEqual("evil", Run("return dofile('Systems.MallSys')"));
        // Removed again, as the data folder is shared by the tests that follow.
        File.Delete(path);
    }

    [Fact]
    public void A_script_hands_over_whole_numbers_as_the_client_does()
    {
        // The list holds objects, so the comparison sees the types too. Expected are int 2, double
        // 2.5, int 3 although 6 / 2 is a float in Lua, and long for 1 << 40, which doesn't fit an
        // int.
        List<object?> got = [];
        void Keep(EEventType id, object? p1, object? p2) => got.AddRange([p1, p2]);
        EventSys.Instance.AddHandler(Event.UI_Msg_ChangeMoneyAnim, Keep);
        Run("WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_ChangeMoneyAnim, 2, 2.5) WrapSys.EventSys_AddEventNow(EEventType.UI_Msg_ChangeMoneyAnim, 6 / 2, 1 << 40)");
        EventSys.Instance.RemoveHandleByEventType(Event.UI_Msg_ChangeMoneyAnim, Keep);
        // Raised after the handler is removed: had it stayed, the list would be longer than four.
        EventSys.Instance.AddEventNow(Event.UI_Msg_ChangeMoneyAnim, 1);
        Assert.Equal([2, 2.5, 3, 1L << 40], got);
    }

    /// <summary>
    /// Lists keep their C# indices, so pairs starts at 0 and reading past the end gives nil, which
    /// makes ab2nil. Maps are walked in the order of insertion, 7 before 3. A vector may be given
    /// by position or by field. Objects of a closed class, misspelt names and hidden members raise
    /// an error that names the trouble.
    /// </summary>
    [Theory]
    [InlineData("return x[0] .. x[1] .. #x .. tostring(x[2])", "ab2nil", "list")]
    [InlineData("local all = '' for i, v in pairs(x) do all = all .. i .. v end return all", "0a1b", "list")]
    [InlineData("local all = '' for k, v in pairs(x) do all = all .. k .. v end return all .. x[3] .. x.Count", "7g3cc2", "map")]
    [InlineData("x.LocalPosition = { 1, 2, 3 } x.LocalScale = { y = 5 } return x.LocalPosition.z .. x.LocalScale.y", "35", "node")]
    [InlineData("return x:GetShowNumberForLua(12)", "12", "window")]
    [InlineData("return select(2, pcall(function() return x.Address end)):match('closed')", "closed", "closed")]
    [InlineData("return select(2, pcall(function() return x.Nmae end)):match('has no Nmae')", "has no Nmae", "node")]
    [InlineData("return select(2, pcall(function() return x:CallLater('Close', 0) end)):match('has no CallLater')", "has no CallLater", "window")]
    [InlineData("local calls = CLuaCallBackMgr() calls:AddCallBack(x, 'SetActive', { false }) return tostring(x.Active)", "false", "node")]
    public void Scripts_read_the_objects_of_the_client(string script, string expected, string given)
    {
        Node node = new("probe");
        // An unnamed kind falls to the node itself. The window is a component on that node, so
        // destroying the node at the end clears both away.
        object value = given switch
        {
            "list" => new List<string> { "a", "b" },
            "map" => new TarvoDictionary<int, string> { { 7, "g" }, { 3, "c" } },
            "window" => node.Add<LuaModule>(),
            "closed" => new Uri("http://localhost"),
            _ => node,
        };
        // The script is wrapped in a function, because Run takes only text and has no way to pass
        // an object in.
        Assert.Equal(expected, ((LuaFunction)Run($"return function(x) {script} end")!).Call1Args(value)[0]);
        node.DestroyNow();
    }

    /// <summary>
    /// The text is set behind WrapSys. inside tostring, so a second call has to spell out WrapSys
    /// itself. The save functions return nothing, which lets or go on to the reading call. Edges
    /// worth knowing: 3600 is still 60:00 and hours show from 3601; a shift by 33 acts as a shift
    /// by 1; a colour with only two parts gives 1 for g; a condition already true runs its content
    /// before the call returns.
    /// </summary>
    [Theory]
    [InlineData("GetTimeStr(3600) .. ' ' .. WrapSys.GetTimeStr(3601)", "60:00 1:00:01")]
    [InlineData("PortingForLua_BinaryMoveLeft(1, 33) .. ' ' .. WrapSys.PortingForLua_BinaryMoveRight(-8, 1)", "2 -4")]
    [InlineData("TransStringToColor('255+0+0').g .. ' ' .. WrapSys.TransStringToColor('255+0').g", "0 1")]
    [InlineData("SaveInKeyStore('half', 2.5) or WrapSys.GetFloatFromKeyStore('half')", "2.5")]
    [InlineData("SaveInKeyStore('whole', 2) or WrapSys.GetIntFromKeyStore('whole') .. ' ' .. WrapSys.GetFloatFromKeyStore('whole')", "2 2")]
    [InlineData("SaveTipsSkipState('shop') or tostring(WrapSys.GetTipsSkipState('shop')) .. tostring(WrapSys.GetTipsSkipState('forge'))", "truefalse")]
    [InlineData("SaveTipsSkipState('day') or #WrapSys.GetStringFromKeyStore('day')", "10")]
    [InlineData("TableLoader_GetEntry('tarvo_resource.ResItemsList', 100000).ID", "100000")]
    [InlineData("TableLoader_GetEntry('System.String', 1)", "nil")]
    [InlineData("CreateCoroutineByConditionAndContent(function() return true end, function() ran = 'ran' end) .. ran", "0ran")]
    public void Functions_with_a_logic_of_their_own(string call, string expected) => Assert.Equal(expected, Run($"return tostring(WrapSys.{call})"));

    /// <summary>
    /// The table refers to itself by both a and b. Following that without a limit would overflow
    /// the stack, which .NET can't catch, so it has to end in a LuaException.
    /// </summary>
    [Fact]
    public void A_table_that_holds_itself_is_an_error() =>
        Assert.Throws<LuaException>(() => SystemBaseLua.GetLuaTableData((LuaTable)Run("local t = {} t.a, t.b = t, t return t")!));

    [Fact]
    public void A_damaged_system_can_be_loaded_again()
    {
        // The first script fails after it has already set the global LateSys, leaving a half-made
        // table behind.
        Run("package.preload['Systems.LateSys'] = function() LateSys = {} error('cut off') end");
        Assert.Throws<LuaException>(() => LuaRootSys.Instance.AddLuaSystem("LateSys"));
        Run("package.preload['Systems.LateSys'] = function() LateSys = { whole = true } end");
        LuaRootSys.Instance.AddLuaSystem("LateSys");
        // Only the second script sets whole, so true proves that it was really run and the
        // half-made table wasn't taken for the system.
        Assert.Equal(true, LuaRootSys.Instance.GetLuaSystem("LateSys")!.GetLuaData("whole"));
    }

    [Fact]
    public void The_console_compares_the_memory_of_scripts()
    {
        // The sample has to come before the change, as compare reports the growth since then:
        // three entries in a new global show as hoard +3.
        ClientConsole.Run("cli luamem sample");
        Run("hoard = { 1, 2, 3 }");
        Assert.Matches(@"^Mem:\d+KB\n(.*\n)*hoard \+3", ClientConsole.Run("cli luamem compare"));
    }

    [Fact]
    public void Messages_travel_as_tables()
    {
        var bytes = Machine.CallLuaFunction("pb.encode", "tarvo.CSClientLuaReq", Table("{ cmd = 'buy', body = '天' }"))![0];
        // The character takes several bytes in UTF-8 and must survive the way there and back.
        Assert.Equal("天", Run("return pb.decode('tarvo.CSClientLuaReq', pb.encode('tarvo.CSClientLuaReq', { cmd = 'buy', body = '天' })).body"));
        Assert.NotNull(bytes);
        Assert.Equal(7.0, Run("""
            local packed = pb.encode('tarvo.SCPackageHead', { cmd = 7, seq = 1, errno = 0 })
            return pb.decode('tarvo.SCPackageHead', packed).cmd
            """));
        // A field the schema doesn't know is an error and isn't dropped in silence, so a misspelt
        // name shows at once.
        Assert.Contains("no field", (string)Run("local ok, fault = pcall(pb.encode, 'tarvo.CSClientLuaReq', { wrong = 1 }) return fault")!);
    }

    /// <summary>The schema and the packed message come from another tool.</summary>
    [Fact]
    public void Scripts_bring_messages_of_their_own()
    {
        ScriptSchemas.Load(Convert.FromBase64String(
            "Cs8BCgdwLnByb3RvEgNvd24itgEKBEdpZnQSDgoCaWQYASABKAVSAmlkEhQKBWdhaW5zGAIgAygRUgVnYWlucxISCgRzZWFsGAMgASgMUgRzZWFsEh8KAmF0GAQgASgLMg8ub3duLkdp"
            + "ZnQuV2hlcmVSAmF0EhIKBHJhdGUYBSABKAFSBHJhdGUSFAoFbmFtZXMYBiADKAlSBW5hbWVzGikKBVdoZXJlEgwKAXgYASABKAJSAXgSEgoEem9uZRgCIAEoB1IEem9uZWIGcHJvdG8z"));
        var packed = Convert.FromBase64String("CPv//////////wESAwHYBBoC/wAiCg0AAMA/FQAoa+4pAAAAAAAA0D8yAWEyAWI=");
        Run("""
            function tell(packed)
                local gift = pb.decode('own.Gift', packed)
                return table.concat({ gift.id, gift.gains[1], gift.gains[2], #gift.seal, gift.seal:byte(1), gift.at.x, gift.at.zone, gift.rate, gift.names[2] }, ' ')
            end
            """);
        // The values probe the edges of the wire types: negative numbers, a second gain that needs
        // more than one byte, a zone of 4000000000 that a signed 32-bit number can't hold, and a
        // seal whose zero byte still counts, giving length 2 and first byte 255.
        const string Gift = "-5 -1 300 2 255 1.5 4000000000 0.25 b";
        Assert.Equal(Gift, Machine.CallLuaFunction("tell", packed)![0]);
        // The same values packed by the script must read alike, which tests the encoder against
        // the decoder just checked with foreign bytes.
        Assert.Equal(Gift, Run("""
            return tell(pb.encode('own.Gift', { id = -5, gains = { -1, 300 }, seal = '\xff\0', at = { x = 1.5, zone = 4000000000 }, rate = 0.25, names = { 'a', 'b' } }))
            """));
        // A message cut off at different places must raise an error and not give a gift with some
        // fields missing.
        foreach (var cut in (int[])[5, 14, 25])
        {
            Assert.Throws<LuaException>(() => Machine.CallLuaFunction("tell", packed[..cut]));
        }
        Logged.Expect("no.such.schema");
        Logged.Expect("GameManager is no compiled schema");
        // A schema that isn't there and a file that is no schema both answer 1 without throwing,
        // and the two answers joined read 11.
        Assert.Equal("11", Run("return WrapSys.LuaRootSys_LoadPB('no.such.schema') .. WrapSys.LuaRootSys_LoadPB('GameManager')"));
    }

    /// <summary>
    /// Core classes are reached by their C# names, without WrapSys. Of note: 1.2.3 counts as later
    /// than 1.2, flags and enum values join as plain numbers, and CryptoKey reads as nil from a
    /// script.
    /// </summary>
    [Theory]
    [InlineData("Version.Instance:CheckIsVietnam()", "false")]
    [InlineData("Version.Instance:CompareVersion('1.2.3', '1.2')", "1")]
    [InlineData("Constants.gravity .. Constants.APP_VERSION_ID .. tostring(Constants.CryptoKey)", "204nil")]
    [InlineData("EnumConstants.EC_CoinID .. EGameStateType.MainCityState .. MutexFlag.All .. MutexBehaviour.Exit", "600014655352")]
    [InlineData("TimerSys.Instance:GetTimeStr(7)", "07")]
    [InlineData("TimeCount(false).Value + TimeCount().Value", "0")]
    public void Scripts_use_the_core_by_its_own_names(string call, string expected) => Assert.Equal(expected, Run($"return tostring({call})"));

    [Fact]
    public void Events_and_callbacks_reach_scripts()
    {
        Run("heard = 0 function hear(a, b) heard = heard + a end LuaEvent.Add(EEventType.BuffIconClear, hear)");
        EventSys.Instance.AddEventNow(Event.BuffIconClear, 4);
        // Reading heard in the same chunk shows that the event's number reached the Lua function:
        // 0 + 4. The handler is removed here because the event system outlives the test.
        Assert.Equal(4.0, Run("LuaEvent.Remove(EEventType.BuffIconClear, hear) return heard"));
        // The function must wait for a frame: WITH_TEST is still true right after the call, and
        // only the frames run below set it back and put 5 into heard.
        Run("Constants.WITH_TEST = true TimerSys.Instance:AddFrameEvtByLeftFrame(function() heard = 5 Constants.WITH_TEST = false end, 1)");
        Assert.True(Constants.WITH_TEST);
        client.Frames(2);
        Assert.Equal((5.0, false), (Run("return heard"), Constants.WITH_TEST));
        // A Lua function can become a typed delegate. The argument and the bool result are both
        // converted, and 3 > 3 gives false while 4 > 3 gives true.
        var callback = (Func<int, bool>)ScriptCallbacks.Wrap((LuaFunction)Run("return function(x) return x > 3 end")!, typeof(Func<int, bool>));
        Assert.True(callback(4));
        Assert.False(callback(3));
        Assert.NotNull(LuaRootSys.Instance.GetLuaSystem("MallSys"));
        Assert.Null(LuaRootSys.Instance.GetLuaSystem("NoSuchSys"));
    }

    [Fact]
    public void A_script_runs_a_window()
    {
        Logged.Expect("instantiate window failed");
        // A loading screen may still be up from an earlier test, and the window is opened only
        // when it is gone.
        client.Until(() => HandleLoadingWindow.m_loadingOver);
        var window = TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.touxian_upgrade_ui_window, true, animated: false)!;
        client.Frames(20);
        // The text is set by the window's script, after the frames above have given it time to
        // run.
        Assert.Equal("None yet", window.GetTrans("now", "name")!.Get<Label>()!.Text);
        window.HandleClickBtnClose();
        client.Until(() => !TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.touxian_upgrade_ui_window));
        // A window without a script tells so and leaves the others usable.
        Assert.Null(TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.luaWindow, true, 0, "no_such_window"));
    }

    [Fact]
    public void A_system_with_an_error_leaves_the_others_to_begin()
    {
        Logged.Expect("Systems.BrokenSys");
        // Register reads the list from package.loaded, so a list of one broken and one sound
        // system is put there and the real one restored after. SoundSys comes second on purpose:
        // it is registered only if the error before it didn't end the loop.
        Assert.Equal(true, Run("""
            local list = package.loaded.SystemList
            package.preload['Systems.BrokenSys'] = function() error('not today') end
            package.preload['Systems.SoundSys'] = function() SoundSys = {} end
            package.loaded.SystemList = { 'BrokenSys', 'SoundSys' }
            GameManager.Register()
            package.loaded.SystemList = list
            return GameManager.GetLuaGameSys('SoundSys') ~= nil
            """));
    }

    [Fact]
    public void A_script_hears_clicks_and_presses_in_its_window()
    {
        const string Name = "probe_ui_window";
        client.Until(() => HandleLoadingWindow.m_loadingOver);
        // The window's layout is made here and entered under the path where the resource manager
        // looks for windows, so no file is needed.
        ResourceMgr.InsertAsset(Template.Parse($"<node name=\"{Name}\"><node name=\"btn_ok\"/></node>", Name)!,
            ResourceMgr.GetRessTypePath(RessType.RT_Window, Name));
        // Init keeps the window in the global self, which the other hooks use. HandleWidget has 12
        // letters, so hook:sub(13) leaves Click, Pressed or Release to be noted with the node's
        // name.
        Run("""
            told = ''
            package.preload['LuaWindow.probe_ui_window'] = function()
                probe_ui_window = { Init = function(window) self = window end, InitWindow = function(open, state) self:BaseIniwWindow(open, state) end }
                for _, hook in ipairs({ 'HandleWidgetClick', 'HandleWidgetPressed', 'HandleWidgetRelease' }) do
                    probe_ui_window[hook] = function(node)
                        told = told .. hook:sub(13) .. ' ' .. node.Name .. ';'
                        if hook == 'HandleWidgetClick' then self:TopBarHandleWidgetClick(node) end
                    end
                end
            end
            """);
        var window = TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.luaWindow, true, 0, Name, false)!;
        var button = window.GetTrans("btn_ok")!.Add<ButtonMessage>();
        client.Frames(20);
        button.OnPress(true);
        button.OnPress(false);
        button.OnClick();
        Assert.Equal("Pressed btn_ok;Release btn_ok;Click btn_ok;", Run("return told"));

        // Outside a town the hero's head is only a picture.
        List<string?> heard = [];
        Action<string?> hear = heard.Add;
        EventSys.Instance.AddHandler(Event.UI_Msg_AnythingClick, hear);
        // Set back so that the click below isn't taken for a repeat of the one just made, which
        // would make the check pass for the wrong reason.
        WindowRoot.m_lastClickTime = 0;
        button.Node.Name = "ico_head";
        button.OnClick();
        EventSys.Instance.RemoveHandleByEventType(Event.UI_Msg_AnythingClick, hear);
        // The text is unchanged from before, so the click on ico_head reached neither the listener
        // nor the script's hook.
        Assert.Equal((0, "Pressed btn_ok;Release btn_ok;Click btn_ok;"), (heard.Count, Run("return told")));
        // Closes the probe window and gives the client two frames to finish, so that the next test
        // doesn't find it open.
        TarvoWindowMgr.Instance.ClearWindow();
        client.Frames(2);
    }

    /// <summary>
    /// Builds a Lua table from its source text, for calls that must be handed a table from C#.
    /// </summary>
    private static object Table(string text) => Run($"return {text}")!;
}
