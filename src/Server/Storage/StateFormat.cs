using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Server;

/// <summary>
/// States are stored as JSON: every field, whether private, read-only or behind a property. The messages in them keep their own encoding,
/// so that they may gain fields.
/// </summary>
internal static class StateFormat
{
    private static readonly ConcurrentDictionary<Type, string> s_names = [];

    private static readonly Type[] s_plain =
        [typeof(string), typeof(decimal), typeof(DateTime), typeof(DateTimeOffset), typeof(DateOnly), typeof(TimeSpan), typeof(Guid)];

    private static readonly Type[] s_lists = [typeof(List<>), typeof(HashSet<>), typeof(SortedSet<>), typeof(Queue<>), typeof(Nullable<>)];

    private static readonly Type[] s_maps = [typeof(Dictionary<,>), typeof(SortedDictionary<,>), typeof(OrderedDictionary<,>)];

    private static readonly JsonSerializerOptions s_options = new()
    {
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new RecordConverters() },
        TypeInfoResolver = new FieldsResolver(),
    };

    public static byte[] Write(object value) => JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), s_options);

    /// <exception cref="JsonException">The bytes are no such state.</exception>
    /// <exception cref="WireException">The same.</exception>
    public static object Read(byte[] data, Type type) => JsonSerializer.Deserialize(data, type, s_options) ?? throw new JsonException("it is null");

    /// <summary>The name under which objects of the class are stored.</summary>
    /// <exception cref="InvalidOperationException">It has none, or would not come back as it was.</exception>
    public static string NameOf(Type type) => s_names.GetOrAdd(type, static type => Flaw(type, type.Name, []) is { } flaw
        ? throw new InvalidOperationException($"{flaw} can't be stored: use numbers, texts, messages, lists, dictionaries and plain classes")
        : type.GetCustomAttribute<StoredAttribute>()?.Name ?? throw new InvalidOperationException($"{type.Name} lacks [Stored(\"name\")]"));

    /// <exception cref="InvalidOperationException">One of the classes can't be stored, or two share a name.</exception>
    public static void Check(IEnumerable<Type> types)
    {
        if (types.GroupBy(NameOf).FirstOrDefault(named => named.Count() > 1) is { } twice)
        {
            throw new InvalidOperationException($"{string.Join(" and ", twice)} are stored under one name, \"{twice.Key}\"");
        }
    }

    /// <summary>The path to a field that would not come back as it was.</summary>
    private static string? Flaw(Type type, string path, HashSet<Type> seen)
    {
        if (IsPlain(type) || type.IsSubclassOf(typeof(WireRecord)) || !seen.Add(type))
        {
            return null;
        }
        var generic = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (type.IsSZArray || s_lists.Contains(generic))
        {
            return Flaw(type.GetElementType() ?? type.GenericTypeArguments[0], path, seen);
        }
        if (s_maps.Contains(generic))
        {
            return IsPlain(type.GenericTypeArguments[0]) ? Flaw(type.GenericTypeArguments[1], path, seen) : $"the key of {path}";
        }
        var isForeign = type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true && !type.IsValueType;
        var hasHeirs = !type.IsSealed && (type.IsAbstract || Array.Exists(type.Assembly.GetTypes(), other => other.IsSubclassOf(type)));
        return isForeign || hasHeirs || type.IsArray || type.IsAssignableTo(typeof(System.Collections.IEnumerable))
            || type.IsSubclassOf(typeof(Owner)) || type.IsSubclassOf(typeof(Delegate))
            ? $"{path} ({type.Name})"
            : FieldsOf(type).Select(field => Flaw(field.FieldType, $"{path}.{NameOf(field)}", seen)).FirstOrDefault(flaw => flaw != null);
    }

    private static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || s_plain.Contains(type);

    /// <summary>All of an object's own.</summary>
    public static IEnumerable<FieldInfo> FieldsOf(Type? type) => type == null ? []
        : FieldsOf(type.BaseType).Concat(type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly));

    /// <summary>The field behind a property is called "&lt;Name&gt;k__BackingField".</summary>
    private static string NameOf(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    private sealed class FieldsResolver : DefaultJsonTypeInfoResolver
    {
        public override JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
        {
            var info = JsonTypeInfo.CreateJsonTypeInfo(type, options);
            if (info.Kind != JsonTypeInfoKind.Object || Nullable.GetUnderlyingType(type) != null)
            {
                return base.GetTypeInfo(type, options);
            }
            // The constructor gives their values to fields that were added since.
            info.CreateObject = type.GetConstructor([]) is { } plain ? () => plain.Invoke(null) : () => RuntimeHelpers.GetUninitializedObject(type);
            foreach (var field in FieldsOf(type))
            {
                var property = info.CreateJsonPropertyInfo(field.FieldType, NameOf(field));
                (property.Get, property.Set) = (field.GetValue, field.SetValue);
                info.Properties.Add(property);
            }
            return info;
        }
    }

    private sealed class RecordConverters : JsonConverterFactory
    {
        public override bool CanConvert(Type typeToConvert) => typeToConvert.IsSubclassOf(typeof(WireRecord));

        public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(RecordConverter<>).MakeGenericType(typeToConvert))!;
    }

    private sealed class RecordConverter<T> : JsonConverter<T>
        where T : WireRecord, new()
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String && reader.TryGetBytesFromBase64(out var bytes) ? Wire.Decode<T>(bytes) : throw new JsonException();

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteBase64StringValue(Wire.Encode(value));
    }
}
