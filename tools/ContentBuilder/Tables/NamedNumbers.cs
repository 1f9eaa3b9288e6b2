using tarvo_resource;

namespace ContentBuilder;

/// <summary>Numbers that have names in the code, so that tables need not repeat them.</summary>
internal static class NamedNumbers
{
    /// <summary>Enumerations whose members may stand alone in the ID of a table.</summary>
    private static readonly Dictionary<Type, Type[]> s_ids = new()
    {
        [typeof(ResText)] = [typeof(Client.EnumText), typeof(tarvo.CS_ERRNO)],
        [typeof(Constant)] = [typeof(Client.EnumConstants)],
    };

    /// <param name="name">"EnumText.ET_OK" or, in the ID of some tables, "ET_OK".</param>
    public static int? Find(string name, Type row, string field)
    {
        if (name.Split('.') is [var type, var member])
        {
            return Type($"Client.{type}") is { } client ? Member(client, member)
                : Type($"tarvo.{type}") is { } protocol ? Member(protocol, member)
                : null;
        }
        return field == "ID" && s_ids.TryGetValue(row, out var types) ? types.Select(t => Member(t, name)).FirstOrDefault(n => n != null) : null;
    }

    private static Type? Type(string name) => typeof(Protocol.Wire).Assembly.GetType(name) ?? typeof(Client.TableLoader).Assembly.GetType(name);

    private static int? Member(Type type, string name) =>
        type.IsEnum ? Enum.TryParse(type, name, out var value) ? (int)value : null : type.GetField(name)?.GetRawConstantValue() as int?;
}
