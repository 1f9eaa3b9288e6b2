/*
 * Drives the client like a restless player, for tests that look for trouble in random play. Choose
 * draws the next step from the dice and from what is on screen, and Do carries out such a line,
 * whether just drawn or replayed from a list. Begin has to come before each run, as it provides a
 * fresh world with the staged heroes and clears what the last run left. Between steps the class
 * remembers the held keys, the dead connections, the companion and the last place he was sent to.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Client.Tests;

/// <summary>
/// Knows what a player can do at any moment. Each step is a line of text, so that what he did can be printed, shortened and done again:
/// "press btn_close", "key W", "wait 20". Only "wait" and "press" let time pass; all steps between two of them fall into one frame.
/// </summary>
public abstract partial class RestlessPlayer(ClientFixture client) : TownTests(client)
{
    /// <summary>
    /// Each name serves twice: as the kind of hero to stage and as the account to sign in with.
    /// </summary>
    protected static readonly string[] s_heroes = ["new", "adept", "veteran"];

    /// <summary>All windows that just open, but for those that chance fills, that change by the minute or by being looked at, or that lead away.</summary>
    protected static readonly Lazy<TourStop[]> s_pages = new(() =>
        [.. Tour.All().Where(stop => stop is { IsBeforeLogin: false, ClosesItself: false, Commands: [], Open: null, Prepare: null, When: null })
            .ExceptBy(["choujiang_ui_window", "Email_ui_window", "cross_sale_ui_window", "paimai_ui_window", "loading_ui_window", "rename_ui_window",
                "climbetowerjiesuan_ui_window", "bingqi_main_ui_window", "tryout_ui_window", "guild_citybattle_ui_window",
                "jingzhou_participate_ui_window", "encounter_list_ui_window"], stop => stop.Name)]);

    /// <summary>
    /// A key is as likely as it is often here, so Escape comes in 3 of 16 draws and windows get
    /// closed now and then.
    /// </summary>
    private static readonly Key[] s_keys =
        [Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.L, Key.I, Key.O, Key.Space, Key.V, Key.Z, Key.Enter, Key.Escape, Key.Escape, Key.Escape];

    /// <summary>
    /// Besides plain words these are edge cases for input fields: zero, a negative number, one too
    /// large for an int, colour and tag markup, and letters beyond Latin.
    /// </summary>
    private static readonly string[] s_texts = ["hello", "veteran", "12", "0", "-1", "99999999999", "[ff0000]a", "<b>", "关羽"];

    /// <summary>What others and the world do to him, as commands to the server.</summary>
    private static readonly string[] s_events =
    [
        "die", "die", "item 100040 300000", "buff 416001", "item 1001 5", "evil 100", "evil 0", "mail", "packet", "residents", "rovers", "raid", "boss",
        "journey", "broadcast 1 1 hello",
        "teaminvite", "team 2", "guildteam", "teamcheck", "guilds", "propose 1", "marry", "divorce",
        "clock 5h", "clock 30m", "clock 20:00", "item 100010 -40", "item 100010 -6",
    ];

    /// <summary>Where the server sends him, whatever he does.</summary>
    private static readonly string[] s_orders =
        ["map 101", "map 112", "map 112 65 -68", "map 113", "map 113 30 -60", "teamdungeon 418401", "cave", "terrace", "race", "guildwar", "trial"];

    /// <summary>What calls him later, if he signs up.</summary>
    private static readonly string[] s_calls = ["battle", "battle", "battleend", "kings", "cities", "cities", "rounds"];

    /// <summary>
    /// The two connections to the server, alone or together; Do picks its plugs by these words.
    /// </summary>
    private static readonly string[] s_lines = ["logic", "area", "both"];

    private static readonly int[] s_dungeons = [1010101, 1010201, 1010301];

    /// <summary>Where he signs up for what calls him later.</summary>
    private static readonly string[] s_contests =
        ["jingzhou_participate_ui_window", "zhengba_ui_window", "HeroicAssembly_ui_window", "guild_citybattle_ui_window", "bingqi_main_ui_window"];

    /// <summary>
    /// Connections whose incoming bytes are being swallowed. They can't just be repaired, as the
    /// stream has a gap, so Do has to pull them first.
    /// </summary>
    private readonly HashSet<Plug> _deadLines = [];
    /// <summary>
    /// Not readonly, because Begin replaces him together with the world whose server he is
    /// connected to.
    /// </summary>
    private Companion _companion = new();

    /// <summary>The kinds of map that he has seen in this world.</summary>
    protected readonly SortedSet<enPworldMapType> _places = [];

    /// <summary>He is often sent to the same place twice.</summary>
    private string _order = s_orders[0];

    /// <summary>What he is asked or told; nothing when there is no box.</summary>
    protected static string Question => HandleErrorWindow.m_isOpen ? Showing("topCotent")?.Get<Label>()?.Text ?? "" : "";

    /// <summary>Not while Master Yun holds him until he has pressed something.</summary>
    protected static bool IsOnMainScreen => Trouble.Current == null && HandleLoadingWindow.m_loadingOver && Hero is { m_IsActive: true }
        && !WindowRoot.CheckNeedClickBtn()
        && OpenWindows().Any(window => window is HandlePrimaryWindow) && EventCamera.NodeAt(App.ScreenSize / 2)?.GetAbove<WindowRoot>() == null;

    /// <summary>
    /// PlaceOf uses this to keep him from agreeing, which would end the run.
    /// </summary>
    protected static bool IsAskedToQuit => Question == TextData.GetText(8020535);

    protected static bool IsSignedOut => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState;

    /// <summary>Fighters only wait there: nobody strikes, and nobody falls.</summary>
    protected static bool IsWaiting => MapMgr.Instance?.CurrentMapType is enPworldMapType.enPworldMapType_JingzhouWaiting
        or enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_DongkuWaiting;

    private static bool IsInFields => MapMgr.Instance?.CurrentMapID == 113;

    /// <summary>
    /// Guards the steps that send him off directly and not by a button, since they skip the checks
    /// a window would make.
    /// </summary>
    private static bool CanSetOut => Hero is { m_IsActive: true } && CAccMgr.Instance.isRealUserInfo
        && MapMgr.Instance is { CanSendMapReq: true } maps && maps.CanSwitchMap();

    public override void Dispose()
    {
        // Has to come before the base class cleans up, as it still needs the world's connections
        // and runs frames. Keys left held would also reach the next test.
        BeQuiet();
        base.Dispose();
    }

    /// <summary>A world and a data folder of its own, and nothing left of the last ones. Master Yun teaches only who wants it.</summary>
    protected void Begin()
    {
        // Keeps the lessons away until a step "lessons" turns this off.
        LogUIMgr.IsAutoTest = true;
        // Comes before signing out, which may not get through on a slow or dead connection.
        BeQuiet();
        SignOut();
        // Windows may still lie over the login window. Five presses of Escape are the limit, so
        // that this can't hang.
        for (var i = 0; i < 5 && TarvoWindowMgr.Instance!.GetCurWindowRoot() is not LoginWindow; i++)
        {
            Tap(Key.Escape);
        }
        Settings.RemoveAll();
        Array.ForEach(Directory.GetFiles(_client.DataFolder, "*", SearchOption.AllDirectories), File.Delete);
        // He has to go while his server still runs.
        _companion.Leave();
        _world.Dispose();
        (_world, _companion) = (new(_client), new());
        // Choose puts the last order into the draw twice more, so it comes in 3 of 13 draws.
        // Starting from the same one keeps a run from depending on the run before it.
        _order = s_orders[0];
        _client.Frames(2);
        // Throws away what the change of worlds has logged, so that it isn't blamed on the new
        // run.
        Logged.Take(LogLevel.Warning);
        Array.ForEach(s_heroes, hero => _world.Server.Stage(Server.StagedHero.Find(hero)!, hero));
    }

    /// <summary>He lets go of everything, and the lines are good.</summary>
    protected void BeQuiet()
    {
        // The key step toggles, so any of these may still be held.
        foreach (var key in s_keys.Append(Key.Enter))
        {
            RawInput.Current.Set(key, false);
        }
        RawInput.Current.Set(MouseButton.Left, false);
        Do("line both good");
        // Lets the client notice that the keys are up and the connections are back.
        Frames(2);
    }

    /// <param name="dice">What he follows.</param>
    /// <param name="isOnTheRoad">He hardly ever stays where he is.</param>
    protected string Choose(Random dice, bool isOnTheRoad) => IsSignedOut && dice.Next(2) == 0 ? $"sign in {Any(s_heroes, dice)}"
        : IsInFields && dice.Next(10) == 0 ? "phase"
        : dice.Next(isOnTheRoad ? 3 : 20) == 0 ? ChooseWay(dice) : dice.Next(103) switch
        {
            < 55 => ButtonInReach(dice) is { } button ? $"press {PathOf(button)}" : "wait 5",
            < 57 => $"drag {dice.Next(1280)} {dice.Next(720)} {dice.Next(1280)} {dice.Next(720)}",
            < 62 => $"ground {dice.Next(1280)} {dice.Next(720)}",
            < 75 => $"key {Any(s_keys, dice)}",
            < 78 => $"type {Any(s_texts, dice)}",
            < 90 => $"wait {1 << dice.Next(9)}",
            < 92 => $"event {Any(s_events, dice)}",
            < 93 => $"later {Any(["1", "30", "600", "1440"], dice)}",
            < 94 => $"sleep {Any(["1", "10", "600"], dice)}",
            < 98 => $"companion {Any(Companion.Deeds, dice)}",
            < 99 => $"event {Any(s_calls, dice)}",
            < 101 => $"page {(dice.Next(2) == 0 ? Any(s_contests, dice) : Any(s_pages.Value, dice).Name)}",
            _ => Any(["sign out", "server"], dice),
        };

    /// <summary>What leads him elsewhere, and what may happen on the way.</summary>
    private string ChooseWay(Random dice) => dice.Next(10) switch
    {
        < 3 => $"event {_order = Any([_order, .. s_orders, _order], dice)}",
        < 5 => Any([.. s_dungeons.Select(dungeon => $"dungeon {dungeon}"), "phase", "phase", "grounds", "grounds", "battle", "battle", "match", "match"], dice),
        < 6 => $"key {Any([Key.W, Key.A, Key.S, Key.D], dice)}",
        < 8 => $"line {Any(s_lines, dice)} slow {Any(["0.1", "0.3", "1", "3"], dice)}",
        _ => $"line {Any(s_lines, dice)} {Any(["good", "dead", "cut 0", "cut 1", "cut 10", "cut 40"], dice)}",
    };

    /// <summary>
    /// A step that doesn't fit the moment matches no case and is passed over, so a list still runs
    /// after steps were taken out of it. Besides "wait" and "press", the steps "ground", "drag" and
    /// "sign in" run frames too.
    /// </summary>
    protected void Do(string step)
    {
        // Splits at the first space only, so a path or text may hold more: "type a b" gives "type"
        // and "a b". A lone word has an empty rest.
        var (verb, what) = step.Split(' ', 2) is [var first, var rest] ? (first, rest) : (step, "");
        switch (verb)
        {
            // The path is looked up anew, and the button has to be showing and uncovered at this
            // moment.
            case "press" when ShowingAt(what) is { } button && PlaceOf(button) is { } place:
                Click(place);
                break;
            // Only where no window catches the click, so that it reaches the world behind.
            case "ground" when what.Split(' ').Select(int.Parse).ToArray() is [var x, var y] && EventCamera.NodeAt(new(x, y)) == null:
                Click(new(x, y));
                break;
            case "drag" when what.Split(' ').Select(int.Parse).ToArray() is [var x, var y, var toX, var toY]:
                // The button goes down at the start and stays down for a frame before the pointer
                // moves, so that the client sees a drag and not a jump.
                RawInput.Current.Pointer = new(x, y);
                RawInput.Current.Set(MouseButton.Left, true);
                Frames(1);
                RawInput.Current.Pointer = new(toX, toY);
                Frames(2);
                RawInput.Current.Set(MouseButton.Left, false);
                Frames(1);
                break;
            case "key":
                var key = Enum.Parse<Key>(what);
                // Toggles: the first "key W" holds the key through all later steps, and the second
                // lets it go.
                RawInput.Current.Set(key, !RawInput.Current.IsHeld(key));
                break;
            case "type":
                RawInput.Current.Type(what);
                break;
            case "wait":
                Frames(int.Parse(what));
                break;
            case "later":
                _client.Skip(TimeSpan.FromMinutes(int.Parse(what)));
                // Frames does this after each frame, but the skip doesn't pass through Frames.
                RawInput.Current.BeginFrame();
                break;
            case "dungeon" when CanSetOut:
                MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(int.Parse(what), false), null, false);
                break;
            // Phases are played in the fields.
            case "phase" when CanSetOut && IsInFields:
                // Picks the phase whose trigger is nearest to the hero.
                SinglePlotMap.Instance.GoToTrigger(TableLoader.Instance.All<tarvo_resource.ResSinglePlot>().MinBy(DistanceTo)!.ID, false, 0);
                break;
            case "phase":
                // Elsewhere the step only brings him to the fields, where a later "phase" can play
                // one.
                Do("event map 113 38 -44");
                break;
            case "battle" when CanSetOut && JingZhouBattleSys.Instance.CanApply():
                JingZhouBattleSys.Instance.RequestApply(JingZhouBattleType.NormalJingZhou, null);
                break;
            case "battle":
                // When he can't apply, the server is told to call a battle, for which a later step
                // may sign him up.
                Do("event battle");
                break;
            // Against his companion, if that one looks too.
            case "match" when CanSetOut && MapMgr.Instance.IsInMainCity():
                // The companion signs up first, so that someone is already waiting when the hero
                // looks.
                Do("companion match");
                LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")!.CallLuaFunc("Start1v1Matching");
                break;
            case "grounds" when CanSetOut && GuildSys.Instance.CheckHasJoinGuild():
                GuildSys.Instance.GoToGuildLord(null, null, 0, "", false);
                break;
            case "sleep":
                // The time passes between pause and return, as when the app lies in the
                // background.
                GameLoop.SendPause(true);
                Do($"later {what}");
                GameLoop.SendPause(false);
                break;
            case "page" when IsOnMainScreen && MapMgr.Instance.IsInMainCity():
                // Throws if no stop has this name, so pages have to be named as in the tour.
                var page = Tour.All().First(stop => stop.Name == what);
                page.Show(page.States[0]);
                break;
            case "companion":
                _companion.Do(what, _world.Server);
                break;
            case "server":
                // His connection ends with the old server, so he leaves before the restart.
                _companion.Leave();
                // Its successor knows no token, and who just asks for servers is told to try again.
                Expect("refuses the login token", "the directory can't be reached");
                _world.Restart();
                break;
            case "lessons":
                LogUIMgr.IsAutoTest = false;
                break;
            // Off-line maps settle death in the client, so it is done here without the server.
            // Nothing happens if he is already dead, the game is paused or the level isn't in its
            // normal state. On other maps the next case sends "die" as a command.
            case "event" when what == "die" && MapMgr.Instance is { CurrentMapIsOnlion: false }:
                // As by the last blow of a monster.
                if (Hero is { m_IsActive: true, StateType: not ActorStateType.Dead } && !SceneSys.Instance.GameIsPause
                    && GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Normal)
                {
                    Hero.attributeComponent.creatureData.m_currentHP = 0;
                    Hero.SendStateEvent(DeadEvent.Default);
                }
                break;
            case "event":
                GmCommands.Send(what);
                break;
            // Takes which connection, how, and for some a number of seconds: "line logic slow
            // 0.3", "line area cut 10", "line both dead".
            case "line" when what.Split(' ') is [var which, var how, .. var number]:
                Plug[] plugs = [_world.LogicPlug, _world.AreaPlug];
                foreach (var plug in which switch { "logic" => plugs[..1], "area" => plugs[1..], _ => plugs })
                {
                    // What a dead line has swallowed never comes.
                    if (_deadLines.Remove(plug) || how == "cut")
                    {
                        plug.Pull();
                    }
                    // Clears the last disturbance before a new one is set. "good" needs no case of
                    // its own, as it ends here.
                    plug.Repair();
                    var seconds = number is [var text] ? double.Parse(text, CultureInfo.InvariantCulture) : 0;
                    // Counted in the client's game time, so a skip of the clock can end a cut
                    // early.
                    var end = _client.Time.Now.AddSeconds(seconds);
                    switch (how)
                    {
                        case "slow":
                            plug.Delay = () => seconds;
                            break;
                        case "cut":
                            // Nothing passes in either direction until the end. "cut 0" ends at
                            // once, so that only the pull above is felt.
                            plug.FromServer = plug.FromClient = bytes => _client.Time.Now < end ? null : bytes;
                            break;
                        case "dead":
                            // The connection stays open and the client can still send, but every
                            // answer is replaced by nothing.
                            plug.FromServer = _ => [];
                            _deadLines.Add(plug);
                            break;
                    }
                }
                break;
            case "sign" when what == "out":
                EventSys.Instance.AddEvent(Event.UI_Msg_LoginOut);
                break;
            case "sign" when IsSignedOut:
                // Without a name field only the Enter below is pressed, which goes on from
                // whatever the login shows.
                if (Showing("UserName")?.GetBelow<TextField>() is { } field)
                {
                    field.Focus();
                    // The rest of the step is "in adept", so cutting three characters leaves the
                    // name.
                    RawInput.Current.Type(what["in ".Length..]);
                    Tap(Key.Enter);
                    Frames(20);
                }
                Tap(Key.Enter);
                break;
        }
    }

    /// <summary>
    /// A frame is 0.05 seconds of game time, so the longest "wait" drawn, 256, lasts 12.8. Stepping
    /// one at a time gives each frame its own input and catches map kinds that he sees only
    /// briefly.
    /// </summary>
    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            _client.Frames(1, 0.05);
            RawInput.Current.BeginFrame();
            if (Hero is { m_IsActive: true })
            {
                _places.Add(MapMgr.Instance.CurrentMapType);
            }
        }
    }

    /// <summary>
    /// The key is down for one frame and up for the next, so that the client sees both changes.
    /// </summary>
    protected void Tap(Key key)
    {
        RawInput.Current.Set(key, true);
        Frames(1);
        RawInput.Current.Set(key, false);
        Frames(1);
    }

    /// <summary>
    /// The list must not be empty, or the index throws.
    /// </summary>
    protected static T Any<T>(IReadOnlyList<T> list, Random dice) => list[dice.Next(list.Count)];

    /// <summary>
    /// Needs a hero, which the "phase" step makes sure of through CanSetOut.
    /// </summary>
    private static float DistanceTo(tarvo_resource.ResSinglePlot phase) =>
        Vector3.Distance(Hero!.viewComponent.position, new(phase.triggerPosX, phase.triggerPosY, phase.triggerPosZ));

    /// <summary>
    /// Null when nothing has this path; of several nodes with the same path, the first counts.
    /// </summary>
    private static Node? ShowingAt(string path) => OpenWindows().SelectMany(window => Below(window.Node)).FirstOrDefault(node => PathOf(node) == path);

    /// <summary>The windows on top are where he mostly looks.</summary>
    private static Node? ButtonInReach(Random dice)
    {
        var windows = OpenWindows();
        // A draw may hit a window without buttons or a covered one, so it is repeated, but no more
        // than 20 times. Choose waits instead if nothing was found.
        for (var tries = 0; tries < 20 && windows.Length > 0; tries++)
        {
            // The lower of two draws favours the front of the list: of two windows, the first is
            // taken in 3 of 4 cases.
            var window = windows[Math.Min(dice.Next(windows.Length), dice.Next(windows.Length))];
            // Only what can be hit and also listens to the pointer counts as a button.
            Node[] buttons = [.. Below(window.Node)
                .Where(node => node.Get<Collider>() is { Enabled: true } && node.Components.Any(part => part is IPointerTarget))];
            // Buttons whose names sound like a way out are taken in one of three cases only, or he
            // would close most windows before trying anything in them.
            if (buttons.Length > 0 && Any(buttons, dice) is var button && PlaceOf(button) != null && (dice.Next(3) == 0 || !LeadsOut().IsMatch(button.Name)))
            {
                return button;
            }
        }
        return null;
    }

    [GeneratedRegex("close|back|bg|blk|cancel", RegexOptions.IgnoreCase)]
    private static partial Regex LeadsOut();

    /// <summary>Where the mouse hits it; nowhere if something covers it.</summary>
    private static Vector2? PlaceOf(Node button)
    {
        // Refuses the button that agrees to quit. The condition on the question covers both names.
        if (IsAskedToQuit && button.Name is "YesBtn" or "OKBtn")
        {
            return null;
        }
        if (button.GetAbove<WindowRoot>()?.m_cameraStruct?.m_camera is not { } camera || button.Get<Collider>() is not { Enabled: true } collider)
        {
            return null;
        }
        // Aims at the middle of the collider, seen through the camera of its own window. If
        // another node is hit there, the button counts as covered, even if its edge is free.
        var (min, max) = collider.Bounds;
        var place = camera.WorldToScreen((min + max) / 2);
        return EventCamera.NodeAt(new(place.X, place.Y)) == button ? new(place.X, place.Y) : null;
    }

    private void Click(Vector2 place)
    {
        // The pointer is moved before the button goes down, so that the press starts at the new
        // place. Down and up each get a frame of their own.
        RawInput.Current.Pointer = place;
        RawInput.Current.Set(MouseButton.Left, true);
        Frames(1);
        RawInput.Current.Set(MouseButton.Left, false);
        Frames(1);
    }
}
