using System.Reflection;

namespace Client;

public static class EnumHelp
{
    /// <summary>The first attribute of the type on the value's member, or null.</summary>
    public static T? GetAttributeOfType<T>(Enum value)
        where T : Attribute =>
        value.GetType().GetField(value.ToString())?.GetCustomAttributes<T>(false).FirstOrDefault();
}
