using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Server;

/// <summary>An action that fails also takes back its changes in memory: all those in <see cref="Parts"/>, and elsewhere those that were announced.</summary>
public sealed partial class World
{
    private static readonly ConcurrentDictionary<Type, Form> s_forms = [];

    /// <summary>Part of nothing.</summary>
    private static readonly Type[] s_whole = [typeof(World), typeof(Owner), typeof(Room), typeof(Visitor), typeof(Feature), typeof(Delegate)];

    private readonly HashSet<object> _kept = new(ReferenceEqualityComparer.Instance);

    /// <summary>The present action is the step of a room whose last one had a fault. What it does to the room stays, or the room would stand still.</summary>
    internal bool HasStumbled { get; set; }

    /// <summary>
    /// Call it before you change an object or a list in memory, which it gives back: if the present action is refused or fails, all is as it was,
    /// with the lists and plain objects of which it consists. States and parts of a room or visitor need none of this.
    /// </summary>
    public T Keep<T>(T thing) where T : class
    {
        if (!_isActing || !_kept.Add(thing))
        {
            return thing;
        }
        if (thing is Array array)
        {
            if (array.Length > 0)
            {
                var copy = (Array)array.Clone();
                _onUndo.Add(() => copy.CopyTo(array, 0));
                KeepParts(copy as object?[] ?? []);
            }
            return thing;
        }
        var (before, form) = (Copy(thing), FormOf(thing.GetType()));
        _onUndo.Add(() => Array.ForEach(form.Fields, field => field.SetValue(thing, field.GetValue(before))));
        foreach (var field in form.Parts)
        {
            KeepPart(field.GetValue(before));
        }
        if (form.HasValues)
        {
            KeepParts(((IDictionary)thing).Values);
        }
        return thing;
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = nameof(MemberwiseClone))]
    private static extern object Copy(object thing);

    private void KeepParts(IEnumerable parts)
    {
        foreach (var part in parts)
        {
            KeepPart(part);
        }
    }

    private void KeepPart(object? part)
    {
        if (part != null && FormOf(part.GetType()).IsPart)
        {
            Keep(part);
        }
    }

    private static Form FormOf(Type type) => s_forms.GetOrAdd(type, static type => new(
        IsPart(type), [.. StateFormat.FieldsOf(type)], [.. StateFormat.FieldsOf(type).Where(field => field.FieldType.IsInterface || IsPart(field.FieldType))],
        type.IsAssignableTo(typeof(IDictionary)) && type.GenericTypeArguments is [.., var value] && (value.IsInterface || IsPart(value))));

    /// <summary>Messages and the tables' rows are never changed, but replaced.</summary>
    private static bool IsPart(Type type) => type.IsArray || (type.IsClass && !Array.Exists(s_whole, type.IsAssignableTo)
        && (type.Assembly == typeof(World).Assembly || type.Namespace == "System.Collections.Generic"));

    private sealed record Form(bool IsPart, FieldInfo[] Fields, FieldInfo[] Parts, bool HasValues);
}
