/*
 * Reads and writes the fields of wire records by name through reflection. Set follows a dotted
 * path to the record that holds the field, SetValue fills a list or assigns one value, and Parse
 * turns text into the type of the field. Parse and ParseRecord call each other through SetValue
 * for records inside records. The outermost row goes along all the way, because formulas and named
 * numbers are looked up from it. A formula reads what the row holds at that moment, so the fields
 * it names must be set before it.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Protocol;

namespace ContentBuilder;

/// <summary>The fields of records by name, and values for them from text.</summary>
internal static class RecordFields
{
    private static readonly Dictionary<Type, PropertyInfo[]> s_fields = [];

    /// <summary>The fields that travel, in the order of their tags; hand-written members are none.</summary>
    public static PropertyInfo[] Of(Type record)
    {
        if (!s_fields.TryGetValue(record, out var fields))
        {
            // A setter written by the compiler marks an auto-property; lists count even without a
            // setter. Sorting by metadata token gives the order on which ParseRecord relies for
            // values without names.
            fields = [.. record.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                .Where(p => IsList(p.PropertyType) || p.SetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) == true)
                .OrderBy(p => p.MetadataToken)];
            s_fields.Add(record, fields);
        }
        return fields;
    }

    public static bool IsList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    /// <exception cref="FormatException">There is no such field.</exception>
    public static void Check(Type record, string path)
    {
        foreach (var name in path.Split('.'))
        {
            record = Field(record, name).PropertyType;
        }
    }

    /// <param name="path">A field, or one inside a record: "ID.level".</param>
    public static void Set(WireRecord row, string path, string value)
    {
        var record = row;
        var names = path.Split('.');
        foreach (var name in names[..^1])
        {
            var outer = Field(record.GetType(), name);
            // An inner record that is still null is made here, so "ID.level" works on a fresh row,
            // and a later path through ID finds the same record.
            if (outer.GetValue(record) is not WireRecord inner)
            {
                outer.SetValue(record, inner = (WireRecord)Activator.CreateInstance(outer.PropertyType)!);
            }
            record = inner;
        }
        SetValue(record, Field(record.GetType(), names[^1]), value, row);
    }

    private static void SetValue(WireRecord record, PropertyInfo field, string value, WireRecord row, bool isPart = false)
    {
        if (!IsList(field.PropertyType))
        {
            field.SetValue(record, Parse(field.PropertyType, value, row, field.Name, isPart));
            return;
        }
        var list = (IList)field.GetValue(record)!;
        // Items are added to what the list already holds, and empty ones are dropped: "5;;7" adds
        // 5 and 7.
        foreach (var item in CellText.Split(value, ';').Where(v => v.Length > 0))
        {
            list.Add(Parse(field.PropertyType.GenericTypeArguments[0], item, row, field.Name, isPart: true));
        }
    }

    /// <param name="isPart">The text was split at signs of the notation, so a backslash may stand before such signs.</param>
    private static object Parse(Type type, string value, WireRecord row, string field, bool isPart = false)
    {
        if (type == typeof(string))
        {
            value = value.Replace("\\s", " ").Replace("\\e", "");
            // In a part, "a\,b" becomes "a,b". A backslash before another character, or at the
            // end, stays; the length test also keeps value[i + 1] within the text.
            return !isPart ? value : string.Concat(value.Where((c, i) => c != '\\' || i + 1 == value.Length || !";,()".Contains(value[i + 1])));
        }
        if (type == typeof(bool))
        {
            return value switch
            {
                "yes" => true,
                "no" => false,
                _ => throw new FormatException($"{field} is \"{value}\"; write yes or no"),
            };
        }
        if (type.IsSubclassOf(typeof(WireRecord)))
        {
            return ParseRecord(type, value, row);
        }
        var number = value.StartsWith('=') ? Formula.Evaluate(value[1..], name => Number(row, name)) : Constant(value, row.GetType(), field);
        // Whole numbers are rounded, 2.5 to 3 and -2.5 to -3, and a result outside the range of
        // the type throws an OverflowException.
        return type == typeof(float) ? (float)number
            : type == typeof(double) ? number
            : Convert.ChangeType(Math.Round(number, MidpointRounding.AwayFromZero), type, CultureInfo.InvariantCulture);
    }

    /// <summary>"5, 10" in the order of the fields, or "id: 5, num: 10" by their names.</summary>
    private static WireRecord ParseRecord(Type type, string value, WireRecord row)
    {
        var record = (WireRecord)Activator.CreateInstance(type)!;
        var fields = Of(type);
        if (value.StartsWith('(') && value.EndsWith(')'))
        {
            value = value[1..^1];
        }
        var parts = CellText.Split(value, ',');
        for (var i = 0; i < parts.Count; i++)
        {
            // A part goes to the field at its position unless it starts with the name of one.
            // Named parts count as positions too: in "num: 10, 7" the 7 goes to the second field.
            // A colon behind anything but a field name belongs to the value.
            var (field, text) = (i < fields.Length ? fields[i] : null, parts[i]);
            if (parts[i].Split(':', 2, StringSplitOptions.TrimEntries) is [var name, var named] && fields.FirstOrDefault(f => f.Name == name) is { } found)
            {
                (field, text) = (found, named);
            }
            if (field == null)
            {
                throw new FormatException($"\"{value}\" has {parts.Count} parts, {type.Name} has {fields.Length}: {Names(type)}");
            }
            // An empty part leaves its field as the new record has it. Parentheses around a list
            // inside a record come off before SetValue splits the list.
            if (text.Length > 0)
            {
                SetValue(record, field, IsList(field.PropertyType) && text.StartsWith('(') && text.EndsWith(')') ? text[1..^1] : text, row, isPart: true);
            }
        }
        return record;
    }

    private static double Constant(string value, Type row, string field)
    {
        if (double.TryParse(value, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number))
        {
            return number;
        }
        return NamedNumbers.Find(value, row, field)
            ?? throw new FormatException($"{field} is \"{value}\"; write a number, a name such as EnumText.ET_OK, or a formula behind \"=\"");
    }

    /// <summary>A number of the row that a formula is for; those of its key need no "ID." before them.</summary>
    private static double Number(WireRecord row, string name)
    {
        // A name that isn't a field of the row is looked for in its ID, so level may stand for
        // ID.level. If ID is a plain number, there is nothing to look in, and this throws.
        object? value = row;
        if (Of(row.GetType()).All(f => f.Name != name))
        {
            value = row.GetType().GetProperty("ID")!.GetValue(row);
        }
        return value is WireRecord record ? Convert.ToDouble(Field(record.GetType(), name).GetValue(record)) : throw new FormatException($"no field {name}");
    }

    private static PropertyInfo Field(Type record, string name) =>
        Of(record).FirstOrDefault(f => f.Name == name) ?? throw new FormatException($"{record.Name} has no field \"{name}\"; it has {Names(record)}");

    private static string Names(Type record) => string.Join(", ", Of(record).Select(f => f.Name));
}
