namespace Engine;

/// <summary>The text that was copied. The open window connects it to the system; without one it is the program's own.</summary>
public static class Clipboard
{
    private static string s_own = "";

    public static string Text
    {
        get => Read?.Invoke() ?? s_own;
        set
        {
            s_own = value;
            Write?.Invoke(value);
        }
    }

    internal static Func<string>? Read { get; set; }

    internal static Action<string>? Write { get; set; }
}
