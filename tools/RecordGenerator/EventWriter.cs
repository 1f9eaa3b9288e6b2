using System.Security;
using System.Text.RegularExpressions;

namespace RecordGenerator;

/// <summary>Writes the list of events, each with the types of what it carries.</summary>
internal static partial class EventWriter
{
    public static string Write(Sheet sheet)
    {
        var code = new CodeText();
        code.Line("#nullable enable");
        code.Line("namespace Client;");
        code.Line("partial struct Event");
        code.Line("{");
        foreach (var row in sheet.Rows)
        {
            var carried = row["carries"];
            var types = Parameter().Matches(carried).Select(match => match.Groups["type"].Value).ToList();
            if (types.Count > 2)
            {
                throw new SchemaException(sheet.Path, row.Line, "an event carries two things at most");
            }
            if (carried != "")
            {
                code.Line($"/// <summary>Carries {SecurityElement.Escape(carried)}.</summary>");
            }
            var name = CodeText.Name(row["name"]);
            code.Line($"public static Event{(types.Count == 0 ? "" : $"<{string.Join(", ", types)}>")} {name} => new(EEventType.{name});");
        }
        code.Line("}");
        return code.ToString();
    }

    /// <summary>A type and, after a blank, what it is. Only types have commas within brackets.</summary>
    [GeneratedRegex(@"(?<type>[\w.]+(<[^>]*>)?\??)(?<what>[^,]*)(, |$)")]
    private static partial Regex Parameter();
}
