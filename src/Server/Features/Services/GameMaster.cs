/*
 * Runs typed commands on a server in developer mode. Execute looks up the first word in the
 * GmCommands of the features, such as Help and MoveClock here, lets the command read its
 * arguments, and sends back its text through Say. Arguments that can't be read bring the command's
 * help instead.
 */
namespace Server;

/// <summary>Carries out the commands for developers.</summary>
internal sealed class GameMaster(World world) : Feature
{
    [Answers(CS_CMD.CS_LOGIC_CMD_GM_EXECUTE)]
    private Answer Execute(Role role, CSGMExecute order)
    {
        if (!world.IsDeveloper)
        {
            return Say("This server obeys no commands. Start the game with --developer.", CS_ERRNO.COMMON_UNDEFINED);
        }
        // Both fields are joined before the split, so the arguments may come in either. What
        // follows the first word stays one string for Read.
        var words = $"{order.cmd} {order.args}".Trim().Split(' ', 2);
        if (!world.Features.GmCommands.TryGetValue(words[0], out var command))
        {
            return Say($"There is no command \"{words[0]}\". Try \"help\".", CS_ERRNO.COMMON_UNDEFINED);
        }
        return command.Read(words.ElementAtOrDefault(1) ?? "") is { } values
            ? Say(command.Run(role, values))
            : Say(command.Help, CS_ERRNO.COMMON_UNDEFINED);
    }

    [Gm("help", "lists the commands, or those with this word")]
    private string Help(Role role, string word = "") => string.Join('\n', world.Features.GmCommands.Values
        .Select(command => command.Help).Where(line => line.Contains(word, StringComparison.OrdinalIgnoreCase)));

    [Gm("clock", "tells the time, or moves it forward for good: by 90s, 30m, 5h or 7d, or to the next 20:00")]
    private string MoveClock(Role role, string time = "")
    {
        if (time != "")
        {
            world.Calendar.Advance(SecondsUntil(time));
        }
        return $"It is {world.Calendar.Local:dddd, yyyy-MM-dd HH:mm:ss}.";
    }

    private int SecondsUntil(string time)
    {
        if (TimeOnly.TryParseExact(time, "H:mm", out var hour))
        {
            return world.Calendar.Next((int)hour.ToTimeSpan().TotalSeconds) - world.Now;
        }
        var unit = time[^1] switch { 's' => 1, 'm' => 60, 'h' => 3600, 'd' => Calendar.Day, _ => 0 };
        // An unknown unit makes the product 0 and is refused like a count of 0 or less, so the
        // clock can't go back. Multiplying as long keeps a huge count from wrapping round into the
        // range.
        Refuse.Unless(int.TryParse(time[..^1], out var count) && (long)count * unit is > 0 and <= 366 * Calendar.Day);
        return count * unit;
    }

    private static Answer Say(string text, CS_ERRNO error = CS_ERRNO.COMMON_SUCCESS) => new(error, new() { gmExecute = new() { text = text } });
}
