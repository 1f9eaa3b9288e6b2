using System.Text.RegularExpressions;

namespace Server;

/// <summary>What a player may write. A reader's client acts on the shares in a line, so only those pass that a client makes itself.</summary>
internal static partial class ChatText
{
    private const int MostLetters = 4000;

    /// <summary>The line as it is passed on; a long or forged one is refused.</summary>
    public static string Checked(string text, int mostVisible, int areaPort)
    {
        Refuse.If(text.Length > MostLetters);
        text = string.Concat(text.Where(letter => !char.IsControl(letter))).Replace("\\n", "").Trim();
        var shares = Shares().Matches(text);
        // A place in a guild's grounds also names the guild.
        foreach (var fields in shares.Select(share => share.Value.Split('#')))
        {
            Refuse.Unless(fields[0] != "<3" || (fields.Length is 9 or 10 && IsOurs(fields[6], fields[7], areaPort)));
        }
        var rest = Shares().Replace(text, "");
        Refuse.If(rest.Contains('<') && rest.Contains("/>", StringComparison.Ordinal));
        Refuse.If(Tags().Replace(Shares().Replace(text, "$1"), "").Length > mostVisible);

        // A stray bracket before a share would be read as its beginning.
        return shares.Count == 0 ? text : SharesOrBrackets().Replace(text, found => found.Length > 1 ? found.Value : "‹");
    }

    /// <summary>In a level that is played alone, a client has no address to give.</summary>
    private static bool IsOurs(string address, string port, int areaPort) =>
        address is "" or Places.Address && int.TryParse(port, out var number) && (number == areaPort || number <= 0);

    [GeneratedRegex("<[235]#([^<>#]*)#[^<>]*#/>")]
    private static partial Regex Shares();

    [GeneratedRegex("<[235]#[^<>#]*#[^<>]*#/>|<")]
    private static partial Regex SharesOrBrackets();

    [GeneratedRegex(@"\[([0-9a-fA-F]{6}|-|/?u)\]")]
    private static partial Regex Tags();
}
