/*
 * Writes the second half of the table classes as partial classes, to go with those of
 * RecordWriter. Write first joins the key_records sheet with the messages of the tables package to
 * make constructors, equality and hashes. It then walks the table_keys sheet three times: for the
 * containers, for the row classes and for the catalog of types. A record or field that the package
 * lacks ends the run with a SchemaException at the row of the sheet.
 */
namespace RecordGenerator;

/// <summary>Writes constructors, equality and hashes of the key records, and the list that tells the row and key class of each table.</summary>
internal static class KeyWriter
{
    public static string Write(ProtoFile tables, Sheet keyRecords, Sheet tableKeys)
    {
        var code = new CodeText();
        var messages = tables.Messages.ToDictionary(m => m.Name);
        code.Line("using System.Collections.Generic;");
        code.Line("using Protocol;");
        code.Line($"namespace {tables.Package}");
        // The namespace has braces because a second one follows in the same source.
        code.Line("{");
        foreach (var row in keyRecords.Rows.Where(r => r["equality"] != "no"))
        {
            if (!messages.TryGetValue(row["record"], out var message))
            {
                throw new SchemaException(keyRecords.Path, row.Line, $"there is no record {row["record"]}");
            }
            // Key records that tables use get IRowKey of each row class; for others the list is
            // empty and the colon is left out.
            var keyed = tableKeys.Rows.Where(r => r["key"] == message.Name).Select(r => $"IRowKey<{r["row"]}>").ToList();
            code.Line($"partial class {message.Name}{(keyed.Count > 0 ? " : " : "")}{string.Join(", ", keyed)}");
            code.Line("{");
            if (row.List("constructor") is { Length: > 0 } arguments)
            {
                // A constructor with arguments takes away the implicit empty one, which the
                // generated readers need for new().
                code.Line($"public {message.Name}() {{ }}");
                code.Line($"public {message.Name}({string.Join(", ", arguments.Select(a => $"{TypeOf(a)} {a}"))})");
                code.Line("{");
                foreach (var argument in arguments)
                {
                    // The parameter has the name of the field, so only "this." reaches the field.
                    code.Line($"this.{argument} = {argument};");
                }
                code.Line("}");
            }
            var compared = string.Join(" && ", row.List("compared").Select(f => $"{f} == other.{f}"));
            code.Line($"public bool Equals({message.Name} other) => other is not null && {compared};");
            // Other values than "yes" still get the typed Equals and the hash, but not this
            // override.
            if (row["equality"] == "yes")
            {
                code.Line($"public override bool Equals(object other) => Equals(other as {message.Name});");
            }
            // Each entry is a field, a star and a factor: "id*31" becomes id * 31. A string field
            // becomes (name?.GetHashCode() ?? 0) * 31, so that an absent text counts as 0.
            var hash = row.List("hash").Select(h => h.Split('*'))
                .Select(h => TypeOf(h[0]) == "string" ? $"({h[0]}?.GetHashCode() ?? 0) * {h[1]}" : $"{h[0]} * {h[1]}");
            // Overflow must wrap here, even in a build that checks arithmetic.
            code.Line($"public override int GetHashCode() => unchecked({string.Join(" + ", hash)});");
            code.Line("}");

            string TypeOf(string field) => message.Fields.Find(f => f.Name == field) is { } found
                ? RecordWriter.TypeOf(found)
                : throw new SchemaException(keyRecords.Path, row.Line, $"{message.Name} has no field {field}");
        }
        foreach (var row in tableKeys.Rows)
        {
            code.Line($"partial class {row["container"]} : ITableContainer {{ IReadOnlyList<WireRecord> ITableContainer.Rows => list; }}");
        }
        // Tables may share a row class; a second part with the same explicit Key would not
        // compile.
        foreach (var row in tableKeys.Rows.DistinctBy(r => r["row"]))
        {
            code.Line(row["key"] == "int32"
                ? $"partial class {row["row"]} : INumberedRow;"
                : $"partial class {row["row"]} : IKeyedRow {{ WireRecord IKeyedRow.Key => ID; }}");
        }
        code.Line("}");

        code.Line("namespace Protocol");
        code.Line("{");
        code.Line("partial class TableCatalog");
        code.Line("{");
        code.Line("private static TableInfo[] CreateTables() =>");
        code.Line("[");
        foreach (var row in tableKeys.Rows)
        {
            // "int32" is a type of the schema, not a record, so it gets no package in front.
            var key = row["key"] == "int32" ? "int" : $"{tables.Package}.{row["key"]}";
            code.Line($"new(typeof({tables.Package}.{row["container"]}), typeof({tables.Package}.{row["row"]}), typeof({key})),");
        }
        code.Line("];");
        code.Line("}");
        code.Line("}");
        return code.ToString();
    }
}
