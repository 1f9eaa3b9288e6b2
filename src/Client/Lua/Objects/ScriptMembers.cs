/*
 * Gives scripts access to client objects through reflection. Read, Write, TryCall and Has ask
 * Find, which caches what Look found and IsOpen allowed. Reading a method gives the script a
 * closure that carries the method's number; when it is called, Call finds the method by that
 * number and tries its overloads until TryFit can fill one. Fit does the conversion of script
 * values for all these paths. The caches have no lock, so they rely on one thread at a time.
 */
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
    /// <summary>
    /// FlattenHierarchy adds the public static members of base classes, which reflection otherwise
    /// leaves out.
    /// </summary>
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    /// <summary>
    /// Null is stored too, so a missing or closed name is searched for just once for each class.
    /// </summary>
    private static readonly Dictionary<(Type, string), Member?> s_members = [];
    /// <summary>
    /// A method's place in this list is the number that closures in scripts hold, so entries must
    /// not be removed or reordered.
    /// </summary>
    private static readonly List<Method> s_methods = [];

    private sealed record Form(MethodInvoker Invoker, ParameterInfo[] Parameters, bool IsStatic)
    {
        /// <summary>The last parameter takes all arguments that are left.</summary>
        public bool TakesRest { get; } = Parameters is [.., var last] && last.IsDefined(typeof(ParamArrayAttribute));

        /// <summary>
        /// A static form ignores the object, though the script's call still has to pass one.
        /// </summary>
        public object? Invoke(object target, object?[] arguments) => Invoker.Invoke(IsStatic ? null : target, arguments.AsSpan());
    }

    private abstract class Member;

    private sealed class Value : Member
    {
        public required Type Type { get; init; }

        public required Func<object, object?> Get { get; init; }

        /// <summary>
        /// Null when scripts may only read the member.
        /// </summary>
        public Action<object, object?>? Set { get; init; }
    }

    private sealed class Method : Member
    {
        public required string Name { get; init; }

        public required Form[] Forms { get; init; }

        /// <summary>
        /// Its index in s_methods.
        /// </summary>
        public required int Number { get; init; }
    }

    /// <summary>
    /// False also for a member that exists but is closed to scripts.
    /// </summary>
    public static bool Has(Type type, string name) => Find(type, name) != null;

    /// <summary>Whether scripts can do more with such an object than pass it on.</summary>
    public static bool IsOpen(Type type) =>
        type.IsAssignableTo(typeof(WireRecord)) || type == typeof(SCPackage) || type == typeof(Node) || type == typeof(Table)
            || type.IsDefined(typeof(ScriptVisibleAttribute), false)
        || (type.Assembly == typeof(Node).Assembly && (type.IsSubclassOf(typeof(Component)) || type == typeof(Component) || type.IsValueType))
        || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || type.IsArray
        || (type.IsGenericType && typeof(IEnumerable).IsAssignableFrom(type) && type.Namespace == "System.Collections.Generic");

    /// <summary>Pushes a member's value, or a function for a method.</summary>
    public static int Read(nint state, object target, string name)
    {
        switch (Find(target.GetType(), name))
        {
            case Value value:
                LuaStack.Push(state, value.Get(target));
                break;
            case Method method:
                // The closure takes this number off the stack and keeps it as its first upvalue,
                // where Call reads it.
                LuaStack.Push(state, method.Number);
                LuaApi.lua_pushcclosure(state, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&Call, 1);
                break;
            default:
                throw new LuaException(IsOpen(target.GetType()) ? $"{target.GetType().Name} has no {name}"
                    : $"{target.GetType().Name} is closed to scripts; they can't read its {name}");
        }
        return 1;
    }

    public static void Write(object target, string name, object? value)
    {
        // The pattern turns away methods, unknown names and read-only values alike, all with the
        // same error.
        if (Find(target.GetType(), name) is not Value { Set: { } set } member)
        {
            throw new LuaException($"{target.GetType().Name} has no {name} that can be set");
        }
        set(target, Fit(value, member.Type));
    }

    /// <summary>Calls a public method of an object or a class by its name, as far as scripts may. False when there is none.</summary>
    public static bool TryCall(object target, string name, object?[] arguments, Func<object?, Type, object?> convert)
    {
        // When the target is itself a Type, the name is looked up on that class and only static
        // forms remain, as there is no object to call on.
        var forms = (Find(target as Type ?? target.GetType(), name) as Method)?.Forms.Where(form => form.IsStatic || target is not Type).ToList();
        if (forms is not [var first, ..])
        {
            return false;
        }
        // Takes the form with as many parameters as there are arguments, or else the first one.
        // Missing arguments then go to the converter as null, and surplus ones are dropped.
        var fitting = forms.FirstOrDefault(form => form.Parameters.Length == arguments.Length, first);
        fitting.Invoke(target,
            [.. fitting.Parameters.Select((parameter, i) => Fit(convert(arguments.ElementAtOrDefault(i), parameter.ParameterType), parameter.ParameterType))]);
        return true;
    }

    /// <summary>A value of a script as a type of the client.</summary>
    public static object? Fit(object? value, Type type)
    {
        // Strips the nullable wrapper, so that int? is handled as int, while a null can still be
        // told apart below.
        var plain = Nullable.GetUnderlyingType(type) ?? type;
        // The order of the cases matters. Null becomes a zeroed value for int but stays null for
        // int?. For object, 5.0 becomes the int 5, 3e9 a long, and 2.5 stays a double; this must
        // come before the instance check, which would let a boxed double through as it is. For
        // whole types the fraction is cut first, because ChangeType rounds: 2.9 gives 2, not 3. A
        // number is refused for a bool.
        return value switch
        {
            null => type.IsValueType && plain == type ? RuntimeHelpers.GetUninitializedObject(type) : null,
            double number when plain.IsEnum => Enum.ToObject(plain, (long)number),
            double number when plain == typeof(object) => number == (int)number ? (object)(int)number : number == (long)number ? (long)number : value,
            double number when plain.IsPrimitive && plain != typeof(bool) =>
                Convert.ChangeType(plain == typeof(float) || plain == typeof(double) ? number : Math.Truncate(number), plain, CultureInfo.InvariantCulture),
            LuaFunction function when plain.IsSubclassOf(typeof(Delegate)) => ScriptCallbacks.Wrap(function, plain),
            _ when plain.IsInstanceOfType(value) => value,
            LuaTable table when FromTable(table, plain) is { } made => made,
            _ => throw new LuaException($"{value} is no {type.Name}"),
        };
    }

    /// <summary>A vector or colour from {1, 2, 3} or {x = 1, y = 2, z = 3}; an array or a list from the values under 1, 2, 3...</summary>
    private static object? FromTable(LuaTable table, Type type)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstanceFromArrayType(type, table.Length);
            for (var i = 0; i < array.Length; i++)
            {
                // Tables count from 1 and arrays from 0, so {10, 20} puts table[1] into array[0].
                array.SetValue(Fit(table[i + 1], type.GetElementType()!), i);
            }
            return array;
        }
        // A list is made through an array of its element type, which is then copied by the list's
        // constructor.
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? Activator.CreateInstance(type, FromTable(table, type.GenericTypeArguments[0].MakeArrayType()))
            : type == typeof(Vector2) ? new Vector2(Number("x", 1), Number("y", 2))
            : type == typeof(Vector3) ? new Vector3(Number("x", 1), Number("y", 2), Number("z", 3))
            : type == typeof(Vector4) ? new Vector4(Number("x", 1), Number("y", 2), Number("z", 3), Number("w", 4))
            : type == typeof(Color) ? new Color(Number("r", 1), Number("g", 2), Number("b", 3), Number("a", 4, 1))
            : null;

        // The name goes before the place, so {y = 2} gives the vector (0, 2, 0). Fitting to float?
        // keeps a missing value null, so that the fallback applies: {1, 0, 0} becomes a colour
        // with alpha 1, where a plain float would have given 0.
        float Number(string name, int place, float otherwise = 0) => (float?)Fit(table[name] ?? table[place], typeof(float?)) ?? otherwise;
    }

    private static Member? Find(Type type, string name)
    {
        if (!s_members.TryGetValue((type, name), out var member))
        {
            s_members.Add((type, name), member = Look(type, name));
        }
        return member;
    }

    /// <summary>
    /// Tries field, then property, then methods, and takes the first kind that is open; a closed
    /// field doesn't end the search. Null means that scripts can't reach the name.
    /// </summary>
    private static Member? Look(Type type, string name)
    {
        // Scripts write vectors and colours in small letters.
        if ((type.GetField(name, Public) ?? (type.IsValueType ? type.GetField(name.ToUpperInvariant(), Public) : null)) is { } field
            && IsOpen(field, field.IsStatic))
        {
            // Readonly fields and constants get no setter, which makes Write refuse them.
            return new Value { Type = field.FieldType, Get = field.GetValue, Set = field.IsInitOnly || field.IsLiteral ? null : field.SetValue };
        }
        // Indexers are passed over, since reading by name has no index to give them.
        var property = type.GetProperties(Public).FirstOrDefault(property =>
            (property.Name == name || (type.IsValueType && property.Name == name.ToUpperInvariant())) && property.GetIndexParameters().Length == 0);
        // A property counts as public when just its setter is, so the getter is checked by itself.
        if (property is { GetMethod.IsPublic: true } && IsOpen(property, property.GetMethod.IsStatic))
        {
            var (get, set) = (MethodInvoker.Create(property.GetMethod!), property.SetMethod is { IsPublic: true } method ? MethodInvoker.Create(method) : null);
            return new Value
            {
                Type = property.PropertyType,
                Get = target => get.Invoke(target),
                Set = set == null ? null : (target, value) => set.Invoke(target, value)
            };
        }
        // Generic methods are left out, as a script's call names no type arguments. Forms with a
        // params array go last, so that a form with plain parameters is tried before them.
        var forms = type.GetMethods(Public)
            .Where(method => method.Name == name && !method.IsGenericMethod && IsOpen(method, method.IsStatic))
            .Select(method => new Form(MethodInvoker.Create(method), method.GetParameters(), method.IsStatic)).OrderBy(form => form.TakesRest).ToArray();
        if (forms.Length == 0)
        {
            return null;
        }
        // The count before adding is the index that the method is about to get.
        Method found = new() { Name = name, Forms = forms, Number = s_methods.Count };
        s_methods.Add(found);
        return found;
    }

    /// <summary>
    /// The class that declares the member decides, not that of the object: GetType, which object
    /// declares, stays closed even on an open class. Static members need the attribute on the
    /// declaring class itself.
    /// </summary>
    private static bool IsOpen(MemberInfo member, bool isStatic) => member.DeclaringType switch
    {
        // They call methods by name, also those of closed classes.
        var type when (type == typeof(Node) && member.Name == nameof(Node.Send))
            || (type == typeof(Component) && member.Name == nameof(Component.CallLater)) => false,
        var type when type == typeof(Array) => member.Name == nameof(Array.Length),
        var type => isStatic ? type!.IsDefined(typeof(ScriptVisibleAttribute), false) : IsOpen(type!),
    };

    /// <summary>
    /// Lua calls this directly, and an exception must not leave it for native frames, so every
    /// fault is handed to LuaRaise. The returned number tells Lua how many results are on the
    /// stack.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Call(nint state)
    {
        try
        {
            // The number that was bound to the function.
            var method = s_methods[(int)LuaApi.lua_tointegerx(state, LuaApi.Registry - 1, 0)];
            // The colon puts the object in slot 1: for thing:Move(3, 4) the arguments stand in
            // slots 2 and 3, and the count is 2.
            var target = ScriptObjects.Get(state, 1) ?? throw new LuaException($"{method.Name} was called without its object; use a colon");
            var count = LuaApi.lua_gettop(state) - 1;
            // As with the scripts' own functions, arguments too many mean nothing.
            foreach (var takesSurplus in (ReadOnlySpan<bool>)[false, true])
            {
                // The first round wants forms that take all the arguments. The second cuts the
                // surplus for each form, so 3 arguments can still reach a form with 2 parameters.
                foreach (var form in method.Forms)
                {
                    if (TryFit(state, form, takesSurplus ? Math.Min(count, form.Parameters.Length) : count) is { } arguments)
                    {
                        // A method without a result gives null here, which the script gets as nil.
                        LuaStack.Push(state, form.Invoke(target, arguments));
                        return 1;
                    }
                }
            }
            throw new LuaException($"no form of {target.GetType().Name}.{method.Name} takes these {count} arguments");
        }
        catch (Exception fault)
        {
            return LuaRaise.From(state, fault);
        }
    }

    /// <summary>
    /// Gives one value for each parameter, or null when this form can't take the arguments.
    /// </summary>
    private static object?[]? TryFit(nint state, Form form, int count)
    {
        var parameters = form.Parameters;
        var single = parameters.Length - (form.TakesRest ? 1 : 0);
        // Refuses surplus arguments unless a params array takes them, and missing ones unless they
        // are optional. For (a, b = 1, params rest) single is 2: one argument will do, none won't.
        if ((count > single && !form.TakesRest) || parameters.Take(single).Skip(count).Any(parameter => !parameter.IsOptional))
        {
            return null;
        }
        var arguments = new object?[parameters.Length];
        try
        {
            for (var i = 0; i < single; i++)
            {
                arguments[i] = i < count ? Argument(i, parameters[i].ParameterType) : parameters[i].DefaultValue;
            }
            if (form.TakesRest)
            {
                arguments[single] = Rest(parameters[single].ParameterType);
            }
        }
        catch (LuaException)
        {
            // A value that Fit refuses just rules out this form, and Call goes on to the next.
            return null;
        }
        return arguments;

        // Arguments count from 0 here, but slots from 1 with the object in the first, so argument
        // 0 is in slot 2.
        object? Argument(int i, Type type) => Fit(LuaStack.ToObject(state, i + 2), type);

        object? Rest(Type type)
        {
            // A single table in the params place is taken as the whole array, so {1, 2} fills an
            // int[] with two numbers. For object[] it stays one element, since a table is an
            // object itself.
            if (count == single + 1 && type != typeof(object[]) && LuaArgument.IsTable(state, single + 2))
            {
                return Argument(single, type);
            }
            // With fewer arguments than single parameters the difference is negative, and the
            // array is empty.
            var rest = Array.CreateInstanceFromArrayType(type, Math.Max(0, count - single));
            for (var i = 0; i < rest.Length; i++)
            {
                // With single 1 and count 4, the three elements come from arguments 1 to 3.
                rest.SetValue(Argument(single + i, type.GetElementType()!), i);
            }
            return rest;
        }
    }
}
