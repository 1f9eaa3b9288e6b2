/*
 * Compares the public static members of WrapSys with the facade list by reflection, without
 * running any of them. One test goes both ways: each listed name must exist in a fitting form, and
 * each public member must be listed. The other follows the types that scripts receive and requires
 * them to be open to scripts. FormOf and FieldOf find the member for a line, and Takes decides
 * whether a C# type suits a listed kind.
 */
using System.Reflection;

namespace Client.Tests;

/// <summary>Holds what scripts can reach against schema/facade.tsv.</summary>
public sealed class FacadeTests
{
    private const BindingFlags Reached = BindingFlags.Public | BindingFlags.Static;

    private static readonly string[] s_plainKinds = ["number", "bool", "text"];

    [Fact]
    public void Every_name_is_there_with_its_forms()
    {
        var faults = FacadeName.All.Where(name => name.IsFunction ? FormOf(name) == null : FieldOf(name) == null)
            .Select(name => $"{name} is missing, or takes or gives something else").ToList();
        // Property accessors carry a special name and are left out, so a property counts once
        // under its own name.
        faults.AddRange(typeof(WrapSys).GetMembers(Reached).Where(member => member is not MethodInfo { IsSpecialName: true }).Select(member => member.Name)
            .Except(FacadeName.All.Select(name => name.Name)).Select(name => $"{name} is not in the list: add it, or make it private"));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Scripts_can_read_what_they_are_handed()
    {
        // Looks at what comes out to scripts: return values, fields, and the arguments of
        // delegates that a script's function will be called with. For a list of some class both
        // the list type and the class are checked. Lines whose result is given as object promise
        // no type and are skipped.
        var closed = FacadeName.All.Where(name => name.Result != "object").SelectMany(name =>
            (FormOf(name) is { } form
                ? form.GetParameters().Select(parameter => parameter.ParameterType).Where(type => type.IsSubclassOf(typeof(Delegate))).Append(form.ReturnType)
                : [FieldOf(name) ?? typeof(void)])
            .SelectMany(Handed).Where(type => !ScriptMembers.IsOpen(type)).Select(type => $"{type.Name} (from {name.Name}) must be [ScriptVisible]")).ToList();
        Assert.True(closed.Count == 0, string.Join('\n', closed));
    }

    /// <summary>The classes of the objects that a script gets with such a value.</summary>
    private static IEnumerable<Type> Handed(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(void) || type == typeof(string) || type == typeof(object) || type == typeof(Texture) ? []
        : type.IsSubclassOf(typeof(Delegate)) ? type.GetMethod("Invoke")!.GetParameters().SelectMany(parameter => Handed(parameter.ParameterType))
        : Nullable.GetUnderlyingType(type) is { } plain ? Handed(plain)
        : (type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments).SelectMany(Handed).Append(type);

    /// <summary>
    /// Gives null when the member is missing or can't do what the line says: unless it is only
    /// read, a field must not be readonly and a property needs a public setter.
    /// </summary>
    private static Type? FieldOf(FacadeName name) => typeof(WrapSys).GetMember(name.Name, Reached).FirstOrDefault() switch
    {
        FieldInfo field when name.Kind == "read" || !field.IsInitOnly => field.FieldType,
        PropertyInfo property when (property.CanRead || name.Kind == "write") && (property.GetSetMethod() != null || name.Kind == "read") =>
            property.PropertyType,
        _ => null,
    };

    /// <summary>
    /// Finds an overload that takes the listed parameters in order, where further ones must be
    /// optional: number, text fits (int, string, bool = false) but not (int). An empty result must
    /// mean void, and the result type is compared only for plain kinds.
    /// </summary>
    private static MethodInfo? FormOf(FacadeName name) => typeof(WrapSys).GetMethods(Reached).FirstOrDefault(form =>
        form.Name == name.Name && form.GetParameters() is var parameters && parameters.Length >= name.Parameters.Length
        && parameters.Select((parameter, i) => i < name.Parameters.Length ? Takes(parameter.ParameterType, name.Parameters[i]) : parameter.IsOptional)
            .All(fits => fits)
        && (form.ReturnType == typeof(void)) == (name.Result == "") && (!s_plainKinds.Contains(name.Result) || Takes(form.ReturnType, name.Result)));

    /// <summary>
    /// A number may be an enum or a primitive other than bool. A kind not named here must equal the
    /// type's own name, with a nullable type looked at without its wrapper.
    /// </summary>
    private static bool Takes(Type type, string kind) => kind switch
    {
        "number" => type.IsEnum || (type.IsPrimitive && type != typeof(bool)),
        "bool" => type == typeof(bool),
        "text" => type == typeof(string),
        "bytes" => type == typeof(byte[]),
        "function" or "callback" => type == typeof(LuaFunction) || type.IsSubclassOf(typeof(Delegate)),
        "table" or "texts" or "numbers" => type == typeof(LuaTable) || type.IsArray || type.Name == typeof(List<>).Name,
        "node" => type == typeof(Node),
        "vector2" => type == typeof(Vector2),
        "vector3" => type == typeof(Vector3),
        "any" => type == typeof(object),
        _ => (Nullable.GetUnderlyingType(type) ?? type).Name == kind,
    };
}
