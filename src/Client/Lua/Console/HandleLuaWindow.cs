namespace Client;

/// <summary>Runs a line of Lua for a developer and shows what it gives.</summary>
public sealed class HandleLuaWindow : WindowRoot
{
    private readonly System.Text.StringBuilder sb = new();
    private TextField? m_input;
    private Label? m_output;
    private string m_previousCmd = "";

    public static bool IS_SHOWING { get; private set; }

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, true);
        base.InitWindow(open, state);
        IS_SHOWING = open;
        if (open)
        {
            m_input?.Focus();
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_ok":
                Submit();
                break;
            case "btn_clear":
                sb.Clear();
                m_output?.Text = "";
                break;
            case "btn_close":
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.lua_ui_window, false);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_input, m_output) = (GetTrans("input")?.Get<TextField>(), GetTrans("output")?.Get<Label>());
        m_input?.Value = "";
        m_input?.Submitted = Submit;
        m_output?.Text = "";
    }

    private void Submit()
    {
        m_previousCmd = m_input?.Value ?? "";
        try
        {
            if (LuaScriptMgr.Instance?.DoString(m_previousCmd, "lua_window") is [var first, ..])
            {
                Print(first switch { null => "nil", bool yes => yes ? "true" : "false", _ => first.ToString() });
            }
        }
        catch (LuaException fault)
        {
            Print(fault.Message.Replace('\t', ' '));
        }
    }

    private void Print(string? text) => m_output?.Text = sb.Append($"[D5FEF1FF]{text}[-]\n").ToString();
}
