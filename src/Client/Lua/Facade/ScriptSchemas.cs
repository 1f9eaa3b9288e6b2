using described;

namespace Client;

/// <summary>Messages that the game itself doesn't know. Scripts bring their compiled schemas and then pack and read them like all others.</summary>
internal static class ScriptSchemas
{
    private const int Deepest = 64;
    private const int Repeated = 3;

    private static readonly Dictionary<string, SchemaMessage> s_messages = [];

    private enum Kind
    {
        Double = 1, Float = 2, Int64 = 3, UInt64 = 4, Int32 = 5, Fixed64 = 6, Fixed32 = 7, Bool = 8, String = 9, Message = 11, Bytes = 12,
        UInt32 = 13, Enum = 14, SFixed32 = 15, SFixed64 = 16, SInt32 = 17, SInt64 = 18,
    }

    /// <summary>How a value stands among the bytes.</summary>
    private enum Form
    {
        Number = 0,
        EightBytes = 1,
        Counted = 2,
        FourBytes = 5,
    }

    /// <exception cref="WireException">The bytes are no compiled schema.</exception>
    public static void Load(byte[] compiled)
    {
        foreach (var file in Wire.Decode<SchemaSet>(compiled).file)
        {
            file.message_type.ForEach(message => Add(file.package ?? "", message));
        }
    }

    /// <summary>Null for the game's own messages, which no script replaces.</summary>
    public static SchemaMessage? Find(string name) => s_messages.GetValueOrDefault(name);

    public static byte[] Encode(SchemaMessage message, LuaTable fields, int depth)
    {
        using MemoryStream bytes = new();
        using BinaryWriter writer = new(bytes);
        foreach (var (key, value) in fields.ToList(depth))
        {
            var field = message.field.Find(field => field.name == key as string) ?? throw new LuaException($"{message.name} has no field {key}");
            if (field.label != Repeated)
            {
                Write(writer, field, fields, key, value, depth);
                continue;
            }
            var list = value as LuaTable ?? throw new LuaException($"{message.name}.{key} must be a list");
            for (var i = 1; i <= list.Length; i++)
            {
                Write(writer, field, list, i, list[i], depth);
            }
        }
        return bytes.ToArray();
    }

    public static ScriptTable Decode(SchemaMessage message, byte[] bytes, int depth)
    {
        if (depth > Deepest)
        {
            throw new LuaException($"{message.name} is nested too deeply");
        }
        Dictionary<string, List<object?>> found = [];
        using BinaryReader reader = new(new MemoryStream(bytes));
        try
        {
            while (reader.BaseStream.Position < bytes.Length)
            {
                var head = reader.Read7BitEncodedInt64();
                var form = (Form)(head & 7);
                var field = message.field.Find(field => field.number == head >> 3);
                var own = field == null ? form : FormOf((Kind)field.type);
                if (form == Form.Counted && own != Form.Counted)
                {
                    // A list of numbers in one piece.
                    var end = reader.Read7BitEncodedInt() + reader.BaseStream.Position;
                    while (reader.BaseStream.Position < end)
                    {
                        Keep(field!, Read(reader, own));
                    }
                }
                else
                {
                    Keep(field, Read(reader, form));
                }
            }
        }
        catch (Exception fault) when (fault is EndOfStreamException or FormatException)
        {
            throw new LuaException($"{message.name} is damaged");
        }
        return new([.. message.field.Select(field => ((object)field.name!, ValueOf(field, found.GetValueOrDefault(field.name!))))
            .Where(field => field.Item2 != null)]);

        void Keep(SchemaField? field, object raw)
        {
            if (field == null)
            {
                return;
            }
            if (!found.TryGetValue(field.name!, out var values))
            {
                found.Add(field.name!, values = []);
            }
            values.Add(raw is byte[] == (FormOf((Kind)field.type) == Form.Counted) ? Plain(field, raw, depth) : throw new FormatException());
        }
    }

    private static void Add(string scope, SchemaMessage message)
    {
        var name = scope.Length == 0 ? message.name! : $"{scope}.{message.name}";
        if (typeof(CSPackage).Assembly.GetType(name) == null)
        {
            s_messages[name] = message;
        }
        message.nested_type.ForEach(inner => Add(name, inner));
    }

    private static Form FormOf(Kind kind) => kind switch
    {
        Kind.Double or Kind.Fixed64 or Kind.SFixed64 => Form.EightBytes,
        Kind.Float or Kind.Fixed32 or Kind.SFixed32 => Form.FourBytes,
        Kind.String or Kind.Message or Kind.Bytes => Form.Counted,
        _ => Form.Number,
    };

    private static object Read(BinaryReader reader, Form form)
    {
        switch (form)
        {
            case Form.Number: return reader.Read7BitEncodedInt64();
            case Form.EightBytes: return reader.ReadInt64();
            case Form.FourBytes: return (long)reader.ReadInt32();
            case Form.Counted:
                var length = reader.Read7BitEncodedInt();
                return length >= 0 && length <= reader.BaseStream.Length - reader.BaseStream.Position ? reader.ReadBytes(length)
                    : throw new EndOfStreamException();
            default: throw new FormatException();
        }
    }

    private static object? ValueOf(SchemaField field, List<object?>? values) => field.label == Repeated
        ? ScriptTable.Of(values ?? [])
        : values != null ? values[^1]
        : FormOf((Kind)field.type) == Form.Counted ? null
        : (Kind)field.type == Kind.Bool ? false : 0;

    private static object Plain(SchemaField field, object raw, int depth)
    {
        if (raw is byte[] bytes)
        {
            return (Kind)field.type == Kind.Message ? Decode(MessageOf(field), bytes, depth + 1) : bytes;
        }
        var number = (long)raw;
        return (Kind)field.type switch
        {
            Kind.Double => BitConverter.Int64BitsToDouble(number),
            Kind.Float => BitConverter.Int32BitsToSingle((int)number),
            Kind.Bool => number != 0,
            Kind.UInt32 or Kind.Fixed32 => (uint)number,
            Kind.Int32 or Kind.Enum => (int)number,
            Kind.SInt32 or Kind.SInt64 => (number >>> 1) ^ -(number & 1),
            _ => number,
        };
    }

    private static void Write(BinaryWriter writer, SchemaField field, LuaTable table, object key, object? value, int depth)
    {
        var kind = (Kind)field.type;
        var form = FormOf(kind);
        writer.Write7BitEncodedInt64(((long)field.number << 3) | (long)form);
        if (form == Form.Counted)
        {
            var bytes = kind != Kind.Message ? table.Bytes(key) : value is LuaTable inner ? Encode(MessageOf(field), inner, depth + 1) : null;
            writer.Write7BitEncodedInt(bytes?.Length ?? throw Wrong());
            writer.Write(bytes);
            return;
        }
        var number = value is double given ? given : value is bool yes ? Convert.ToDouble(yes, CultureInfo.InvariantCulture) : throw Wrong();
        switch (kind)
        {
            case Kind.Double: writer.Write(number); break;
            case Kind.Float: writer.Write((float)number); break;
            case Kind.SInt32 or Kind.SInt64: writer.Write7BitEncodedInt64(((long)number << 1) ^ ((long)number >> 63)); break;
            case var _ when form == Form.EightBytes: writer.Write((long)number); break;
            case var _ when form == Form.FourBytes: writer.Write((int)(long)number); break;
            default: writer.Write7BitEncodedInt64((long)number); break;
        }

        LuaException Wrong() => new($"{field.name} can't be {value ?? "nothing"}");
    }

    private static SchemaMessage MessageOf(SchemaField field) =>
        Find(field.type_name!.TrimStart('.')) ?? throw new LuaException($"there is no message called {field.type_name}");
}
