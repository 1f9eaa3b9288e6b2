/*
 * Reports whether an input contains "/gm" anywhere, in lower case, and on exactly "/gm console"
 * with GMWindowWakeup set also opens the console and hides the chat.
 */
namespace Client;

/// <summary>Keeps commands for developers out of the chat.</summary>
public static class ChatGMFilter
{
    public static bool FindExecuteGM(string input)
    {
        if (GMWindowWakeupListener.GMWindowWakeup && input == "/gm console")
        {
            OpenConsoleWindow();
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.chat_ui_window, false);
        }
        return input.Contains("/gm", StringComparison.Ordinal);
    }

    public static void OpenConsoleWindow() => BaseUI.OpenWindow(TarvoWindowEnum.console_ui_window);
}
