/*
 * Compiles one copying delegate for each class on first request and caches it, so reflection over
 * its fields is paid once. Build walks the stored fields and asks Copied for an expression for
 * each; that expression shares the value, looks up its twin, or calls one of the generic helpers
 * for arrays, lists and stored objects. Those helpers come back to Of for nested objects. The
 * CopyMap goes through every step and must already hold the twins of the whole tree, or references
 * would still point into the source tree.
 */
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>
/// Carries the stored fields of a component over to its copy: public ones and those marked <see cref="StoredAttribute"/>. Plain values,
/// texts, engine objects, lists and arrays of these, and classes marked as stored are copied; handlers and anything else are left out.
/// </summary>
internal static class ComponentCopier
{
    private static readonly ConcurrentDictionary<Type, Action<object, object, CopyMap>> s_copiers = new();
    private static readonly ConcurrentDictionary<Type, bool> s_plain = new();

    public static Action<object, object, CopyMap> Of(Type type) => s_copiers.GetOrAdd(type, Build);

    private static Action<object, object, CopyMap> Build(Type type)
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object)), map = Expression.Parameter(typeof(CopyMap));
        List<Expression> steps = [];
        foreach (var field in StoredFields(type))
        {
            // The delegate takes plain objects, so both sides are cast to the class that declares
            // the field, which may be a base of the type.
            Expression source = Expression.Field(Expression.Convert(from, field.DeclaringType!), field);
            var value = Copied(field.FieldType, source, map);
            // A field without an expression is not assigned, so the copy keeps what its
            // constructor put there.
            if (value is not null)
            {
                steps.Add(Expression.Assign(Expression.Field(Expression.Convert(to, field.DeclaringType!), field), value));
            }
        }
        // Gives a class without copied fields a body that does nothing.
        steps.Add(Expression.Empty());
        return Expression.Lambda<Action<object, object, CopyMap>>(Expression.Block(steps), from, to, map).Compile();
    }

    private static IEnumerable<FieldInfo> StoredFields(Type type)
    {
        // Reflection on a derived class does not return private fields of its bases, so each level
        // is asked for its own. DeclaredOnly keeps inherited public fields from coming up twice.
        for (var at = type; at is not null && at != typeof(Component) && at != typeof(object); at = at.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            foreach (var field in at.GetFields(Own))
            {
                if (!field.IsInitOnly && (field.IsPublic || field.IsDefined(typeof(StoredAttribute))))
                {
                    yield return field;
                }
            }
        }
    }

    /// <summary>The expression that copies a value of a type; none when such values are left out.</summary>
    private static Expression? Copied(Type type, Expression source, Expression map)
    {
        if (IsPlain(type))
        {
            return source;
        }
        if (type.IsSubclassOf(typeof(EngineObject)))
        {
            // A reference into the copied tree becomes its twin; one to anything outside stays
            // shared.
            return Expression.Call(map, nameof(CopyMap.Twin), [type], source);
        }
        if (type.IsArray && IsKept(type.GetElementType()!))
        {
            return Expression.Call(typeof(ComponentCopier), nameof(CopyArray), [type.GetElementType()!], source, map);
        }
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) && IsKept(type.GetGenericArguments()[0]))
        {
            return Expression.Call(typeof(ComponentCopier), nameof(CopyList), type.GetGenericArguments(), source, map);
        }
        return type.IsDefined(typeof(StoredAttribute)) ? Expression.Call(typeof(ComponentCopier), nameof(CopyObject), [type], source, map) : null;
    }

    /// <summary>
    /// Collections do not count as elements, so an int[] field is copied but a List&lt;int[]&gt; is
    /// left out.
    /// </summary>
    private static bool IsKept(Type type) => IsPlain(type) || type.IsSubclassOf(typeof(EngineObject)) || type.IsDefined(typeof(StoredAttribute));

    /// <summary>Texts, curves, and values that hold no reference: what never changes can be shared.</summary>
    private static bool IsPlain(Type type) => s_plain.GetOrAdd(type, static t =>
        t == typeof(string) || t == typeof(KeyCurve) || t.IsPrimitive || t.IsEnum || t.IsValueType && !t.IsDefined(typeof(StoredAttribute)) &&
        t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).All(field => IsPlain(field.FieldType)));

    /// <summary>
    /// A null element is no EngineObject and passes through CopyObject, which hands it back.
    /// </summary>
    private static T CopyElement<T>(T element, CopyMap map) =>
        IsPlain(typeof(T)) ? element : element is EngineObject thing ? (T)(object)map.Twin(thing)! : CopyObject(element, map);

    private static T[]? CopyArray<T>(T[]? source, CopyMap map) =>
        source is null ? null : IsPlain(typeof(T)) ? (T[])source.Clone() : Array.ConvertAll(source, element => CopyElement(element, map));

    private static List<T>? CopyList<T>(List<T>? source, CopyMap map) =>
        source is null ? null : IsPlain(typeof(T)) ? [.. source] : source.ConvertAll(element => CopyElement(element, map));

    private static T CopyObject<T>(T source, CopyMap map)
    {
        if (source is null)
        {
            return source;
        }
        // Uses the runtime class, so fields of a subclass come along; that class needs a public
        // constructor without parameters.
        var copy = Activator.CreateInstance(source.GetType())!;
        Of(source.GetType())(source, copy, map);
        return (T)copy;
    }
}
