using System.Text.RegularExpressions;

namespace Client.Tests;

/// <summary>Goes through one window as a curious player would, and notes what is wrong with it.</summary>
public abstract partial class Visit(ClientFixture client) : TownTests(client)
{
    private const float SmallestType = 16;

    /// <summary>How many rows of a list the veteran presses, as names differ in length.</summary>
    private const int Rows = 6;

    private readonly List<string> _findings = [];
    private TourStop _stop = null!;
    private string _hero = "";
    private string _doing = "";
    private int? _map;

    /// <summary>The windows that are open anyway.</summary>
    private string[] _standing = [];

    private static TarvoWindowMgr Windows => TarvoWindowMgr.Instance!;

    private static IEnumerable<tarvo.CS_CMD> Awaited => CNetSys.Instance.NetStateConnect.Awaited;

    public override void Dispose()
    {
        TarvoUITools.TellsOfMissing = false;
        CloseAll(but: null);
        base.Dispose();
    }

    /// <summary>All that is wrong at a stop, with the new hero and the veteran.</summary>
    protected string[] FindingsAt(TourStop stop)
    {
        _stop = stop;
        var fresh = Play("new", presses: true);
        if (!stop.IsBeforeLogin)
        {
            Play("veteran", presses: true);
            var again = Play("new", presses: false);
            if (!fresh.SequenceEqual(again))
            {
                Note($"It reads otherwise after the veteran: [{string.Join(" | ", fresh.Except(again))}] became [{string.Join(" | ", again.Except(fresh))}]");
            }
        }
        return [.. _findings.Where(finding => !stop.Expects.Any(finding.Contains)).DistinctBy(finding => finding[(finding.IndexOf("): ") + 1)..])];
    }

    /// <summary>What a window reads when it is opened now, with nothing else in the way.</summary>
    protected List<string> TextsOf(TourStop stop, int state)
    {
        CloseAll(but: null);
        _stop = stop;
        stop.Show(state);
        for (var i = 0; i < 100 && stop.Shown == null; i++)
        {
            _client.Frames(1, 0.05);
        }
        Rest();
        return stop.Shown is { } window ? [.. LabelsOf(window).Select(label => label.Text)] : [];
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    [GeneratedRegex("tab(?!le)|toggle|page", RegexOptions.IgnoreCase)]
    private static partial Regex Tab();

    /// <summary>The rows of a list are of one kind; each tab is one of its own.</summary>
    private static string KindOf(Node button) =>
        (Tab().IsMatch(button.Name) || button.Get<Toggle>() != null) && button.Parent!.ChildCount <= 16 ? PathOf(button) : Digits().Replace(PathOf(button), "");

    private static IEnumerable<Node> ButtonsOf(WindowRoot window) => Below(window.Node)
        .Where(node => node.Get<Collider>() is { Enabled: true }
            && (node.Get<ButtonMessage>() != null || node.Get<Toggle>() != null || node.Get<Listener>() != null));

    private static IEnumerable<Label> LabelsOf(WindowRoot window) =>
        Below(window.Node).Select(node => node.Get<Label>()!).Where(label => label is { Enabled: true, Text.Length: > 0 });

    /// <summary>The size of its letters on the screen, where it rests.</summary>
    private static float SizeOf(Label label, WindowRoot window)
    {
        var size = label.ShownSize;
        for (var node = label.Node; node != window.Node && node != null; node = node.Parent)
        {
            size *= node.Get<TweenScale>() is { Enabled: true } ? 1 : node.LocalScale.Y;
        }
        return size;
    }

    /// <summary>What the mouse can hit.</summary>
    private static HashSet<string> InReach() => [.. from x in Enumerable.Range(0, 53)
                                                    from y in Enumerable.Range(0, 30)
                                                    let node = EventCamera.NodeAt(new Vector2(x + 0.5f, y + 0.5f) * 24)
                                                    where node != null
                                                    select PathOf(node)];

    /// <summary>What the window reads when it opens, in all states, before anything was pressed.</summary>
    private List<string> Play(string hero, bool presses)
    {
        (_hero, _doing) = (hero, "opening");
        Begin();
        List<string> texts = [];
        if (_stop.When?.Invoke() == false)
        {
            return texts;
        }
        foreach (var state in _stop.States)
        {
            _doing = $"state {state}";
            texts.AddRange(Reopen(state) is { } window ? LabelsOf(window).Select(label => label.Text) : []);
        }
        foreach (var state in presses ? _stop.States : [])
        {
            PressAll(state);
        }
        return texts;
    }

    /// <summary>A fresh world, and the hero in it.</summary>
    private void Begin()
    {
        TarvoUITools.TellsOfMissing = false;
        SignOut();
        _world.Dispose();
        _world = new(_client);
        if (_stop.IsBeforeLogin)
        {
            _world.Enter(_hero);
        }
        else
        {
            Enter(_hero);
            Array.ForEach(_stop.Commands, command => Gm(command));
        }
        // However long entering took, all visits begin at the same time.
        Skip(MadeUpTime.Start.AddMinutes(1) - _client.Time.Now);
        Settle();
        Array.ForEach(Logged.Take(LogLevel.Error), Note);
        Log.ForgetWarnings();
        Dice.Shared.Seed(1);
        TarvoUITools.TellsOfMissing = true;
        _standing = [.. OpenWindows().Select(window => window.m_windowName)];
        _map = MapMgr.Instance?.CurrentMapID;
    }

    private void PressAll(int state)
    {
        // Each button with those that must be pressed to make it show.
        Stack<string[]> trails = [];
        HashSet<string> kinds = [];
        _doing = $"state {state}";
        if (Reopen(state) is not { } first)
        {
            return;
        }
        var inReach = _stop.ClosesItself ? [] : InReach();
        Discover(first, []);
        var canBeLeft = _stop.ClosesItself;
        Interrupt();
        while (trails.TryPop(out var trail))
        {
            _doing = $"state {state}, {string.Join(" > ", trail.Select(path => path[(path.LastIndexOf('/') + 1)..]))}";
            if (Button(trail[^1]) == null && Reopen(state) != null)
            {
                foreach (var path in trail[..^1])
                {
                    TryPress(path);
                }
            }
            if (!TryPress(trail[^1]))
            {
                continue;
            }
            if (_stop.Shown is { } window)
            {
                Discover(window, trail);
            }
            else
            {
                canBeLeft |= inReach.Contains(trail[0]);
            }
        }
        _doing = $"state {state}, Escape";
        if (!canBeLeft && Reopen(state) != null)
        {
            Press(Key.Escape);
            Inspect();
            if (_stop.Shown != null)
            {
                Note($"It can't be left, by no button and not by Escape. Open: {string.Join(", ", OpenWindows().Select(window => window.m_windowName))}");
            }
        }

        void Discover(WindowRoot window, string[] trail)
        {
            // All pages have the same purses in their top bar.
            var triesPurses = _hero == "new" && state == _stop.States[0];
            var buttons = ButtonsOf(window).Where(button => triesPurses || !PathOf(button).Contains("/purses/"));

            // The veteran takes the last rows of each list, as the first one is chosen anyway.
            foreach (var kind in (_hero == "veteran" ? buttons.Reverse() : buttons).GroupBy(KindOf).Where(kind => kinds.Add(kind.Key)).Reverse())
            {
                foreach (var button in kind.DistinctBy(PathOf).Take(_hero == "veteran" ? Rows : 1).Reverse())
                {
                    trails.Push([.. trail, PathOf(button)]);
                }
            }
        }
    }

    private Node? Button(string path) => _stop.Shown is { } window ? ButtonsOf(window).FirstOrDefault(button => PathOf(button) == path) : null;

    private bool TryPress(string path)
    {
        if (Button(path) is not { } button)
        {
            return false;
        }
        Press(button);
        Inspect();
        CloseAll(but: _stop.Shown);
        Interrupt();
        return true;
    }

    private WindowRoot? Reopen(int state)
    {
        CloseAll(but: null);
        var isThere = _stop.IsBeforeLogin ? GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState
            : IsInTown && MapMgr.Instance.CurrentMapID == _map;
        if (!isThere || _stop.When?.Invoke() == false)
        {
            // A button has led away, or has used up what the window is about.
            Begin();
        }
        _stop.Show(state);
        // A talk waits until all is announced that a late hero may use.
        for (var i = 0; i < 300 && _stop.Shown == null; i++)
        {
            _client.Frames(1, 0.05);
        }
        if (_stop.Shown == null)
        {
            Note("It does not open.");
        }
        Rest();
        Inspect();
        return _stop.Shown;
    }

    /// <summary>Half a second, and a frame more: else it is left to chance whether a window that tells the time twice a second has just done so.</summary>
    private void Rest() => _client.Frames(11, 0.05);

    private void CloseAll(WindowRoot? but)
    {
        foreach (var window in OpenWindows().Where(window => window != but && !_standing.Contains(window.m_windowName)))
        {
            if (window.m_currentWindowEnum != TarvoWindowEnum.loading_ui_window || window == _stop.Shown)
            {
                Windows.SetWindowStatus(window.m_currentWindowEnum, false, 0, window.m_windowName, animated: false);
            }
        }
        _client.Frames();
    }

    private void Inspect()
    {
        for (var i = 0; i < 40 && Awaited.Any(); i++)
        {
            _client.Frames(1, 0.05);
        }
        foreach (var request in Awaited.Where(request => request != tarvo.CS_CMD.CS_LOGIC_CMD_HEARTBEAT))
        {
            Note($"Nobody answers the request {request}.");
        }
        foreach (var window in OpenWindows().Where(window => window == _stop.Shown || !_standing.Contains(window.m_windowName)))
        {
            foreach (var label in LabelsOf(window))
            {
                if (label.Text.Contains("[NO LABEL]") || label.Text.Contains("#STR") || label.Text.Contains("(s)"))
                {
                    Note($"{PathOf(label.Node)} reads \"{label.Text}\".");
                }
                else if (label.IsTooLong)
                {
                    Note($"{PathOf(label.Node)} is too small for \"{label.Text}\".");
                }
                else if (label.BitmapFont == null && SizeOf(label, window) is > 1 and < SmallestType - 0.1f and var size)
                {
                    Note($"{PathOf(label.Node)} sets \"{label.Text}\" in {size:0.#}, which can't be read.");
                }
            }
            foreach (var overlap in Overlaps(window))
            {
                Note(overlap);
            }
            foreach (var node in Below(window.Node).Where(node => node.Get<Sprite>() is { Enabled: true, SpriteName.Length: > 0, Image: null }))
            {
                Note($"{PathOf(node)} shows the missing sprite \"{node.Get<Sprite>()!.SpriteName}\".");
            }
        }
        // What other windows lack is found at their own stops, and a script need not have every hook.
        foreach (var line in Logged.Take(LogLevel.Warning).Where(line => !line.StartsWith("Lua function")))
        {
            if (!line.StartsWith("No node") || line.EndsWith($" in {_stop.Name}.") || !line.EndsWith("window.", StringComparison.OrdinalIgnoreCase))
            {
                Note(line);
            }
        }
    }

    private void Note(string finding) => _findings.Add($"({_hero}, {_doing}): {finding}");
}
