namespace RecordGenerator;

/// <summary>Writes enumerations and classes of named numbers.</summary>
internal static class EnumWriter
{
    /// <summary>Writes the enumerations of a sheet, and those whose members are the rows of a sheet of their own.</summary>
    public static string Write(string space, Sheet sheet, params ReadOnlySpan<(string Name, Sheet Members)> lists)
    {
        var code = new CodeText();
        code.Line($"namespace {space};");
        foreach (var (name, list) in lists)
        {
            WriteList(code, name, list);
        }
        foreach (var (name, members) in Group(sheet))
        {
            WriteEnum(code, name, members);
        }
        return code.ToString();
    }

    /// <summary>
    /// Writes what must stand in a class that has hand-written members too: "Owner.Name" is an enumeration inside Owner,
    /// a plain name is a class of int constants.
    /// </summary>
    public static string WriteConstants(string space, Sheet sheet)
    {
        var code = new CodeText();
        code.Line($"namespace {space};");
        foreach (var (name, members) in Group(sheet))
        {
            var parts = name.Split('.');
            code.Line(parts.Length == 2 ? $"partial class {parts[0]}" : $"public partial class {name}");
            code.Line("{");
            if (parts.Length == 2)
            {
                WriteEnum(code, parts[1], members);
            }
            else
            {
                foreach (var (member, number) in members)
                {
                    code.Line($"public const int {CodeText.Name(member)} = {number};");
                }
            }
            code.Line("}");
        }
        return code.ToString();
    }

    public static void WriteEnum(CodeText code, string name, IEnumerable<(string Name, int Number)> members)
    {
        code.Line($"public enum {name}");
        code.Line("{");
        foreach (var (member, number) in members)
        {
            code.Line($"{CodeText.Name(member)} = {number},");
        }
        code.Line("}");
    }

    private static void WriteList(CodeText code, string name, Sheet list)
    {
        HashSet<int> ids = [];
        code.Line($"public enum {name}");
        code.Line("{");
        foreach (var row in list.Rows.Where(r => r["name"] != ""))
        {
            var id = row.Number("id");
            if (!ids.Add(id))
            {
                throw new SchemaException(list.Path, row.Line, $"the id {id} stands twice");
            }
            code.Line($"{CodeText.Name(row["name"])} = {id},");
        }
        code.Line("}");
    }

    private static IEnumerable<(string Name, IEnumerable<(string Name, int Number)> Members)> Group(Sheet sheet)
    {
        // Two features may have taken the same free number. Only a row of a table can have several names.
        HashSet<(string, int)> numbers = [];
        if (sheet.Rows.Find(r => r["enumeration"] is not ("EnumText" or "EnumConstants") && !numbers.Add((r["enumeration"], r.Number("number")))) is { } twice)
        {
            throw new SchemaException(sheet.Path, twice.Line, $"{twice["enumeration"]} has the number {twice["number"]} already");
        }
        return sheet.Rows.GroupBy(r => r["enumeration"]).Select(g => (g.Key, g.Select(r => (r["name"], r.Number("number")))));
    }
}
