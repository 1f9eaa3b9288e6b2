namespace Client;

/// <summary>The developers' console: shows the log and takes commands.</summary>
public class HandleConsoleWindow : WindowRoot
{
    private readonly List<string> _lines = [];
    private Label? _text;
    private TextField? _input;

    /// <summary>What stands there before anything was typed.</summary>
    protected virtual string[] FirstLines => LogUIMgr.Lines;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open)
        {
            _lines.Clear();
            Write(string.Join('\n', FirstLines));
            _input!.Focus();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        _text = GetTrans("text")!.Get<Label>();
        _input = GetTrans("input")!.Get<TextField>();
        _input!.Submitted = () =>
        {
            var line = _input.Value;
            _input.Value = "";
            _input.Focus();
            Run(line);
        };
    }

    protected void Run(string line)
    {
        if (line.Trim().Length > 0)
        {
            Write("> " + line);
            ClientConsole.Run(line, Write);
        }
    }

    protected void Write(string text)
    {
        if (IsDestroyed)
        {
            return;
        }
        _lines.AddRange(text.Split('\n', StringSplitOptions.RemoveEmptyEntries));
        // The oldest lines make room.
        for (_text!.Text = string.Join('\n', _lines); _text.IsTooLong && _lines.Count > 1; _text.Text = string.Join('\n', _lines))
        {
            _lines.RemoveAt(0);
        }
    }
}
