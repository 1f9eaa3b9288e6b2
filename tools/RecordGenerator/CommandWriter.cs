/*
 * Turns each row of the command sheet into one constructor call in the source of a catalog method.
 * The connection cell becomes a combination of flags, and the three cells of fields become lists
 * of strings through Fields.
 */
namespace RecordGenerator;

/// <summary>Writes the list of commands with the connections that carry them and the body fields that belong to them.</summary>
internal static class CommandWriter
{
    public static string Write(Sheet sheet)
    {
        var code = new CodeText();
        code.Line("namespace Protocol;");
        code.Line("partial class CommandCatalog");
        code.Line("{");
        code.Line("private static CommandInfo[] CreateCommands() =>");
        code.Line("[");
        foreach (var row in sheet.Rows)
        {
            // "lobby+battle" becomes CommandConnections.Lobby | CommandConnections.Battle; an
            // empty cell becomes None.
            var connections = row["connection"].Split([',', '+', ' '], StringSplitOptions.RemoveEmptyEntries)
                .Select(c => $"CommandConnections.{char.ToUpperInvariant(c[0])}{c[1..]}").DefaultIfEmpty("CommandConnections.None");
            code.Line($"new(tarvo.CS_CMD.{row["name"]}, {string.Join(" | ", connections)}, {Fields(row["request"])}, {Fields(row["answer"])}, {Fields(row["push"])}),");
        }
        code.Line("];");
        code.Line("}");
        return code.ToString();
    }

    /// <summary>
    /// "id, count" becomes ["id", "count"], and an empty cell becomes [].
    /// </summary>
    private static string Fields(string cell) =>
        $"[{string.Join(", ", cell.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(name => $"\"{name}\""))}]";
}
