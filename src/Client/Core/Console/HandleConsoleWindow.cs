namespace Client;

/// <summary>The developers' console: shows the log and takes commands.</summary>
public sealed class HandleConsoleWindow : WindowRoot
{
    private const int MostLines = 18;

    private readonly Queue<string> _lines = [];
    private Label? _text;
    private TextField? _input;

    public override void HandleWidgetClick(Node obj)
    {
        base.HandleWidgetClick(obj);
        if (obj.Name == "btn_close")
        {
            HandleClickBtnClose();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        _text = GetTrans("text")?.Get<Label>();
        _input = GetTrans("input")?.Get<TextField>();
        if (_input != null)
        {
            _input.Submitted = RunLine;
        }
        foreach (var line in LogUIMgr.Lines)
        {
            Write(line);
        }
    }

    private void RunLine()
    {
        var line = _input!.Value;
        _input.Value = "";
        if (line.Length > 0)
        {
            Write("> " + line);
            Write(ClientConsole.Run(line));
        }
    }

    private void Write(string text)
    {
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            _lines.Enqueue(line);
        }
        while (_lines.Count > MostLines)
        {
            _lines.Dequeue();
        }
        if (_text != null)
        {
            _text.Text = string.Join('\n', _lines);
        }
    }
}
