/*
 * Keeps the lines in _lines and shows a slice of them in one label. A submitted line goes through
 * Run to ClientConsole, which gets Write as its way to answer. Write and the wheel both end in
 * ShowLines, which alone sets _back and the label's text.
 */
namespace Client;

/// <summary>The developers' console: shows the log and takes commands.</summary>
public class HandleConsoleWindow : WindowRoot
{
    private const int MostShown = 30, LinesATurn = 3;

    private readonly List<string> _lines = [];

    /// <summary>How many of the newest lines the wheel has pushed out of sight.</summary>
    private int _back;
    private Label? _text;
    private TextField? _input;

    /// <summary>What stands there before anything was typed.</summary>
    protected virtual string[] FirstLines => LogUIMgr.Lines;

    protected override void Opened(int state)
    {
        _lines.Clear();
        Write(string.Join('\n', FirstLines));
        _input!.Focus();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        _text = GetTrans("text")!.Get<Label>();
        _input = GetTrans("input")!.Get<TextField>();
        Listener.Of(_text!.Node.Parent!).Scroll = (_, turns) => ShowLines(_back + (Math.Sign(turns) * LinesATurn));
        _input!.Submitted = () =>
        {
            var line = _input.Value;
            // Emptied before the command runs, hence the copy in line.
            _input.Value = "";
            Run(line);
        };
    }

    protected void Run(string line)
    {
        _input!.Focus();
        if (line.Trim().Length > 0)
        {
            Write("> " + line);
            ClientConsole.Run(line, Write);
        }
    }

    protected void Write(string text)
    {
        // Write is handed out as a callback, so a call after the window's end is dropped here.
        if (IsDestroyed)
        {
            return;
        }
        _lines.AddRange(text.Split('\n', StringSplitOptions.RemoveEmptyEntries));
        ShowLines(0);
    }

    private void ShowLines(int back)
    {
        // With 100 lines and 6 back, end is 94 and the slice runs from 64 to 93. The upper bound
        // keeps the three oldest lines in reach.
        _back = Math.Clamp(back, 0, Math.Max(_lines.Count - LinesATurn, 0));
        var end = _lines.Count - _back;
        var first = Math.Max(end - MostShown, 0);
        do
        {
            // Drops the oldest line of the slice until the text fits, but keeps at least the
            // newest one.
            _text!.Text = string.Join('\n', _lines[first..end]);
        }
        while (_text.IsTooLong && ++first < end);
    }
}
