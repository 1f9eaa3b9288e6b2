/*
 * Writes the C# source of a package: its enumerations, then a partial class for each message.
 * Write decides for each message whether it is sparse, and the helpers add properties, the Basics
 * method, the reader and the writer to the same CodeText. Reader and writer must agree on tag and
 * wire type, which both take from the field and s_scalars. KeyWriter uses TypeOf for the types of
 * its constructor parameters and hashes.
 */
namespace RecordGenerator;

/// <summary>Writes one class a message, with its fields as properties and the code that reads and writes them.</summary>
internal static class RecordWriter
{
    /// <summary>A record with more optional records than this keeps the few that are set in a short list.</summary>
    private const int PlainFields = 100;

    /// <summary>
    /// For each scalar type of the schema: the C# type, the reader's and the writer's method, and
    /// the wire type. fixed32 and uint32 share type and methods and differ only in the wire type.
    /// </summary>
    private static readonly Dictionary<string, (string Type, string Read, string Write, string Wire)> s_scalars = new()
    {
        ["int32"] = ("int", "ReadInt32", "WriteInt32", "Varint"),
        ["int64"] = ("long", "ReadInt64", "WriteInt64", "Varint"),
        ["uint32"] = ("uint", "ReadUInt32", "WriteUInt32", "Varint"),
        ["uint64"] = ("ulong", "ReadUInt64", "WriteUInt64", "Varint"),
        ["fixed32"] = ("uint", "ReadUInt32", "WriteUInt32", "Fixed32"),
        ["fixed64"] = ("ulong", "ReadUInt64", "WriteUInt64", "Fixed64"),
        ["float"] = ("float", "ReadSingle", "WriteSingle", "Fixed32"),
        ["double"] = ("double", "ReadDouble", "WriteDouble", "Fixed64"),
        ["bool"] = ("bool", "ReadBoolean", "WriteBoolean", "Varint"),
        ["string"] = ("string", "ReadString", "WriteString", "String"),
        ["bytes"] = ("byte[]", "AppendBytes", "WriteBytes", "String"),
    };

    /// <param name="stringsStartEmpty">New records hold "" in required texts too, as table rows do; else those start absent.</param>
    public static string Write(ProtoFile file, bool stringsStartEmpty = false)
    {
        var code = new CodeText();
        code.Line("using System.Collections.Generic;");
        code.Line("using ProtoBuf;");
        code.Line("using Protocol;");
        code.Line($"namespace {file.Package};");
        foreach (var item in file.Enums)
        {
            EnumWriter.WriteEnum(code, item.Name, item.Members);
        }
        foreach (var message in file.Messages)
        {
            // Only fields that are messages count; 100 of them still give plain properties, 101
            // the list.
            var isSparse = message.Fields.Count(f => f.Kind == Kind.Message) > PlainFields;
            code.Line($"public partial class {message.Name} : WireRecord");
            code.Line("{");
            if (isSparse)
            {
                code.Line("private FieldList _fields;");
            }
            foreach (var field in message.Fields)
            {
                WriteProperty(code, field, isSparse, stringsStartEmpty);
            }
            WriteBasics(code, message);
            WriteReader(code, message);
            WriteWriter(code, message, isSparse);
            code.Line("}");
        }
        return code.ToString();
    }

    /// <summary>
    /// Enumerations and messages keep their schema name as the C# type.
    /// </summary>
    public static string TypeOf(ProtoField field) => field.Kind == Kind.Scalar ? s_scalars[field.Type].Type : field.Type;

    private static void WriteProperty(CodeText code, ProtoField field, bool isSparse, bool stringsStartEmpty)
    {
        var (type, name) = (TypeOf(field), CodeText.Name(field.Name));
        if (isSparse)
        {
            // The list is searched by tag, so the property needs no storage of its own.
            code.Line($"public {type} {name} {{ get => _fields.Get<{type}>({field.Tag}); set => _fields.Set({field.Tag}, value); }}");
        }
        else if (field.Rule == Rule.Repeated)
        {
            // The list is made when the property is first read. WriteFields looks at the private
            // field instead, so that writing an untouched record makes no lists.
            code.Line($"private List<{type}> _{field.Name};");
            code.Line($"public List<{type}> {name} => _{field.Name} ??= [];");
        }
        else
        {
            // A default of the schema goes first. Without one, optional texts start as "",
            // required ones only if stringsStartEmpty is set; everything else has the start value
            // of its C# type.
            var start = field.Default is not null ? $" = {Default(field)};"
                : type == "string" && (stringsStartEmpty || field.Rule == Rule.Optional) ? " = \"\";"
                : "";
            code.Line($"public {type} {name} {{ get; set; }}{start}");
        }
    }

    /// <summary>Many rows of tables have columns for the seven basic attributes, whose order is that of their numbers.</summary>
    private static void WriteBasics(CodeText code, ProtoMessage message)
    {
        string[] names = ["attack", "defense", "magicDefense", "hit", "dodge", "crit"];
        // The six names match in any case, as in "Attack"; health has three accepted spellings and
        // is put in front.
        var columns = names.Select(name => message.Fields.Find(field => field.Name.Equals(name, StringComparison.OrdinalIgnoreCase)))
            .Prepend(message.Fields.Find(field => field.Name is "hp" or "maxHP" or "MaxHP")).ToList();
        // A missing column is null and fails the first test, so the code after it can rely on
        // seven columns. They must share one type because they go into one array.
        if (columns.TrueForAll(column => column?.Type is "int32" or "float") && columns.DistinctBy(column => column!.Type).Count() == 1)
        {
            code.Line("/// <summary>Health, attack, defence, magic defence, hit, dodge and critical.</summary>");
            code.Line($"public {TypeOf(columns[0]!)}[] Basics() => [{string.Join(", ", columns.Select(column => column!.Name))}];");
        }
    }

    private static void WriteReader(CodeText code, ProtoMessage message)
    {
        code.Line("protected internal override void ReadFields(ref ProtoReader.State reader)");
        code.Line("{");
        code.Line("int fieldTag;");
        // ReadFieldHeader gives 0 at the end of the record, which ends the loop.
        code.Line("while ((fieldTag = reader.ReadFieldHeader()) > 0)");
        code.Line("{");
        code.Line("switch (fieldTag)");
        code.Line("{");
        foreach (var field in message.Fields)
        {
            var name = "this." + CodeText.Name(field.Name);
            // The reading expression goes between the two parts: "this.ids.Add(" and ")" for a
            // list, "this.id = " and nothing for a single value.
            var (before, after) = field.Rule == Rule.Repeated ? ($"{name}.Add(", ")") : ($"{name} = ", "");
            // The first arm that fits wins, so bytes stand before the other scalars. A single
            // message is read into the object that is there already, so a tag that comes twice
            // fills the same record.
            var read = field.Kind switch
            {
                Kind.Scalar when field.Type == "bytes" => $"{before}reader.AppendBytes((byte[])null){after}",
                Kind.Scalar => $"{before}reader.{s_scalars[field.Type].Read}(){after}",
                Kind.Enum => $"{before}({field.Type})reader.ReadInt32(){after}",
                _ when field.Rule == Rule.Repeated => $"{name}.Add(RecordCodec.Read(ref reader, new {field.Type}()))",
                _ => $"RecordCodec.Read(ref reader, {name} ??= new())",
            };
            // Lists of numbers may come packed, many under one header; texts, bytes and messages
            // can't. A repeated int32 ids = 4 becomes: case 4: for (var numbers = new
            // PackedNumbers(ref reader, WireType.Varint); numbers.Next(ref reader);)
            // this.ids.Add(reader.ReadInt32()); break;
            if (field.Rule == Rule.Repeated && field.Kind != Kind.Message && field.Type is not ("string" or "bytes"))
            {
                var wire = field.Kind == Kind.Enum ? "Varint" : s_scalars[field.Type].Wire;
                read = $"for (var numbers = new PackedNumbers(ref reader, WireType.{wire}); numbers.Next(ref reader);) {read}";
            }
            code.Line($"case {field.Tag}: {read}; break;");
        }
        // Tags that the schema doesn't know are kept with the record, and WriteFields writes them
        // out again.
        code.Line("default: reader.AppendExtensionData(this); break;");
        code.Line("}");
        code.Line("}");
        code.Line("}");
    }

    private static void WriteWriter(CodeText code, ProtoMessage message, bool isSparse)
    {
        code.Line("protected internal override void WriteFields(ref ProtoWriter.State writer)");
        code.Line("{");
        if (isSparse)
        {
            code.Line("_fields.Write(ref writer);");
        }
        // A sparse record has been written by its list already, so no field is left for the loop.
        foreach (var field in isSparse ? [] : message.Fields)
        {
            var name = "this." + CodeText.Name(field.Name);
            if (field.Rule == Rule.Repeated)
            {
                // Null means that nobody has asked for the list, so there is nothing to write.
                code.Line($"if (_{field.Name} != null)");
                code.Line("{");
                code.Line($"foreach (var item in _{field.Name})");
                code.Line("{");
                code.Line(WriteValue(field, "item"));
                code.Line("}");
                code.Line("}");
                continue;
            }
            // The order of the arms matters. Texts, bytes and messages are left out when null,
            // even if required, and optional texts when empty too. Other required fields have no
            // condition, so a 0 is written. An optional int32 level with default 1 gets "if
            // (this.level != 1) ".
            var condition = TypeOf(field) switch
            {
                "string" when field.Rule == Rule.Optional => $"if (!string.IsNullOrEmpty({name})) ",
                "string" or "byte[]" => $"if ({name} != null) ",
                _ when field.Kind == Kind.Message => $"if ({name} != null) ",
                _ when field.Rule == Rule.Required => "",
                "bool" => $"if ({name}) ",
                _ => $"if ({name} != {Default(field)}) ",
            };
            code.Line(condition + WriteValue(field, name));
        }
        code.Line("writer.AppendExtensionData(this);");
        code.Line("}");
    }

    /// <summary>
    /// "0" also serves enumerations without a default, as C# compares the literal 0 with any
    /// enumeration.
    /// </summary>
    private static string Default(ProtoField field) =>
        field.Kind == Kind.Enum && field.Default is not null ? $"{field.Type}.{CodeText.Name(field.Default)}" : field.Default ?? "0";

    private static string WriteValue(ProtoField field, string value)
    {
        if (field.Kind == Kind.Message)
        {
            return $"RecordCodec.Write(ref writer, {field.Tag}, {value});";
        }
        // Enumerations travel as int32, hence the cast to int below.
        var (_, _, write, wire) = s_scalars[field.Kind == Kind.Enum ? "int32" : field.Type];
        var plain = field.Kind == Kind.Enum ? $"(int){value}" : value;
        // The braces keep both calls under the condition that may stand before them on the line.
        return $"{{ writer.WriteFieldHeader({field.Tag}, WireType.{wire}); writer.{write}({plain}); }}";
    }
}
