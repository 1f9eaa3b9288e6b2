/*
 * Turns the name of a clicked button into a command text and passes it to the inherited Run, so it
 * is echoed and answered like a typed line. Skipping the guide is the exception: it calls
 * NewPlayerGuideSys directly and writes its own answer.
 */
namespace Client;

/// <summary>The console for the mouse: a button for each common GM command.</summary>
public sealed class HandleGMWindow : HandleConsoleWindow
{
    /// <summary>
    /// Functions, not strings, so the level is read at the click: at level 41 the first button
    /// gives "level 42".
    /// </summary>
    private static readonly Dictionary<string, Func<string>> s_commands = new()
    {
        ["btn_level_up"] = () => $"level {CAccMgr.Instance.Level + 1}",
        ["btn_level_adept"] = () => "level 30",
        ["btn_level_veteran"] = () => "level 60",
        ["btn_gold"] = () => $"item {ItemIds.Gold} 1000000",
        ["btn_diamonds"] = () => $"item {ItemIds.Diamonds} 10000",
        ["btn_town"] = () => "map 112",
        ["btn_fields"] = () => "map 113",
        ["btn_hour"] = () => "clock 1h",
        ["btn_day"] = () => "clock 1d",
        ["btn_commands"] = () => "help",
    };

    /// <summary>
    /// Takes the place of the log that the base class writes on opening.
    /// </summary>
    protected override string[] FirstLines => ["Press a button, or type a command and Enter. The wheel shows older lines."];

    public override void Click(Node obj)
    {
        if (s_commands.TryGetValue(obj.Name, out var command))
        {
            Run(command());
        }
        else if (obj.Name == "btn_skip_guide")
        {
            NewPlayerGuideSys.Instance.Skip();
            Write("The guide is skipped.");
        }
    }
}
