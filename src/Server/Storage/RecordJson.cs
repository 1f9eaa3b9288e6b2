using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server;

/// <summary>States are stored as JSON; the messages in them keep their own encoding, so that they may gain fields.</summary>
internal sealed class RecordJson : JsonConverterFactory
{
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Converters = { new RecordJson() },
    };

    public override bool CanConvert(Type typeToConvert) => typeToConvert.IsSubclassOf(typeof(WireRecord));

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert))!;

    private sealed class Converter<T> : JsonConverter<T>
        where T : WireRecord, new()
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Wire.Decode<T>(reader.GetBytesFromBase64());

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteBase64StringValue(Wire.Encode(value));
    }
}
