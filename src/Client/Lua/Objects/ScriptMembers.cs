using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Client;

/// <summary>
/// What scripts may read, write and call on objects. Members are looked up once for each class. Files, addresses and the program itself are in no
/// class that is open.
/// </summary>
internal static unsafe class ScriptMembers
{
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance;

    private static readonly Dictionary<(Type, string), Member?> s_members = [];
    private static readonly List<Method> s_methods = [];

    private abstract class Member;

    private sealed class Value : Member
    {
        public required Type Type { get; init; }

        public required Func<object, object?> Get { get; init; }

        public Action<object, object?>? Set { get; init; }
    }

    private sealed class Method : Member
    {
        public required string Name { get; init; }

        public required (MethodInvoker Invoker, ParameterInfo[] Parameters)[] Forms { get; init; }

        public required int Number { get; init; }
    }

    /// <summary>Pushes a member's value, or a function for a method.</summary>
    public static int Read(nint state, object target, string name)
    {
        switch (Find(target.GetType(), name))
        {
            case Value value:
                LuaStack.Push(state, value.Get(target));
                break;
            case Method method:
                LuaStack.Push(state, method.Number);
                LuaApi.lua_pushcclosure(state, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&Call, 1);
                break;
            default:
                LuaApi.lua_pushnil(state);
                break;
        }
        return 1;
    }

    public static void Write(object target, string name, object? value)
    {
        if (Find(target.GetType(), name) is not Value { Set: { } set } member)
        {
            throw new LuaException($"{target.GetType().Name} has no {name} that can be set");
        }
        set(target, Fit(value, member.Type));
    }

    /// <summary>Calls a public method by its name, as far as scripts may. False when there is none.</summary>
    public static bool TryCall(object target, string name, object?[] arguments, Func<object?, Type, object?> convert)
    {
        if (Find(target.GetType(), name) is not Method method)
        {
            return false;
        }
        var (invoker, parameters) = method.Forms.FirstOrDefault(form => form.Parameters.Length == arguments.Length, method.Forms[0]);
        Invoke(invoker, target, [.. parameters.Select((parameter, i) => Fit(convert(arguments.ElementAtOrDefault(i), parameter.ParameterType), parameter.ParameterType))]);
        return true;
    }

    /// <summary>A value of a script as a type of the client.</summary>
    public static object? Fit(object? value, Type type)
    {
        var plain = Nullable.GetUnderlyingType(type) ?? type;
        return value switch
        {
            null => type.IsValueType && plain == type ? RuntimeHelpers.GetUninitializedObject(type) : null,
            double number when plain.IsEnum => Enum.ToObject(plain, (long)number),
            double number when plain == typeof(object) => number,
            double number when plain.IsPrimitive && plain != typeof(bool) =>
                Convert.ChangeType(plain == typeof(float) || plain == typeof(double) ? number : Math.Truncate(number), plain, CultureInfo.InvariantCulture),
            LuaFunction function when plain.IsSubclassOf(typeof(Delegate)) => ScriptCallbacks.Wrap(function, plain),
            _ when plain.IsInstanceOfType(value) => value,
            _ => throw new LuaException($"{value} is no {type.Name}"),
        };
    }

    private static Member? Find(Type type, string name)
    {
        if (!s_members.TryGetValue((type, name), out var member))
        {
            s_members.Add((type, name), member = Look(type, name));
        }
        return member;
    }

    private static Member? Look(Type type, string name)
    {
        // Scripts write vectors and colours in small letters.
        if ((type.GetField(name, Public) ?? (type.IsValueType ? type.GetField(name.ToUpperInvariant(), Public) : null)) is { } field && IsOpen(field.DeclaringType!))
        {
            return new Value { Type = field.FieldType, Get = field.GetValue, Set = field.IsInitOnly ? null : field.SetValue };
        }
        var property = type.GetProperties(Public).FirstOrDefault(property => property.Name == name && property.GetIndexParameters().Length == 0);
        if (property is { CanRead: true } && IsOpen(property.DeclaringType!))
        {
            var (get, set) = (MethodInvoker.Create(property.GetMethod!), property.SetMethod is { IsPublic: true } method ? MethodInvoker.Create(method) : null);
            return new Value { Type = property.PropertyType, Get = target => get.Invoke(target), Set = set == null ? null : (target, value) => set.Invoke(target, value) };
        }
        var forms = type.GetMethods(Public)
            .Where(method => method.Name == name && !method.IsGenericMethod && IsOpen(method.DeclaringType!))
            .Select(method => (MethodInvoker.Create(method), method.GetParameters())).ToArray();
        if (forms.Length == 0)
        {
            return null;
        }
        Method found = new() { Name = name, Forms = forms, Number = s_methods.Count };
        s_methods.Add(found);
        return found;
    }

    private static bool IsOpen(Type type) =>
        type.IsSubclassOf(typeof(WireRecord)) || type == typeof(Node) || type.IsDefined(typeof(ScriptVisibleAttribute), false)
        || (type.Assembly == typeof(Node).Assembly && (type.IsSubclassOf(typeof(Component)) || type == typeof(Component) || type.IsValueType))
        || type == typeof(Vector2) || type == typeof(Vector3)
        || (type.IsGenericType && typeof(IEnumerable).IsAssignableFrom(type) && type.Namespace == "System.Collections.Generic");

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Call(nint state)
    {
        try
        {
            // The number that was bound to the function.
            var method = s_methods[(int)LuaApi.lua_tointegerx(state, LuaApi.Registry - 1, 0)];
            var target = ScriptObjects.Get(state, 1) ?? throw new LuaException($"{method.Name} was called without its object; use a colon");
            var count = LuaApi.lua_gettop(state) - 1;
            foreach (var (invoker, parameters) in method.Forms)
            {
                if (count <= parameters.Length && parameters.Skip(count).All(parameter => parameter.IsOptional) && TryFit(state, parameters, count) is { } arguments)
                {
                    LuaStack.Push(state, Invoke(invoker, target, arguments));
                    return 1;
                }
            }
            throw new LuaException($"no form of {target.GetType().Name}.{method.Name} takes these {count} arguments");
        }
        catch (Exception fault)
        {
            return LuaRaise.From(state, fault);
        }
    }

    private static object? Invoke(MethodInvoker invoker, object target, object?[] arguments) => invoker.Invoke(target, arguments.AsSpan());

    private static object?[]? TryFit(nint state, ParameterInfo[] parameters, int count)
    {
        var arguments = new object?[parameters.Length];
        for (var i = 0; i < arguments.Length; i++)
        {
            try
            {
                arguments[i] = i < count ? Fit(LuaStack.ToObject(state, i + 2), parameters[i].ParameterType) : parameters[i].DefaultValue;
            }
            catch (LuaException)
            {
                return null;
            }
        }
        return arguments;
    }
}
