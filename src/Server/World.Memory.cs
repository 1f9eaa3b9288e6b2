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
        if (_isActing)
        {
            Note(thing, FormOf(thing.GetType()));
        }
        return thing;
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = nameof(MemberwiseClone))]
    private static extern object Copy(object thing);

    private static void TakeBack((object Thing, object? Before) change)
    {
        switch (change.Before)
        {
            case null:
                ((Action)change.Thing)();
                break;
            case Array copy:
                copy.CopyTo((Array)change.Thing, 0);
                break;
            case var before:
                Array.ForEach(FormOf(before.GetType()).Fields, field => field.SetValue(change.Thing, field.GetValue(before)));
                break;
        }
    }

    private void Note(object thing, Form form)
    {
        if (form.IsFixed || thing is Array { Length: 0 } || !_kept.Add(thing))
        {
            return;
        }
        _onUndo.Add((thing, Copy(thing)));
        foreach (var field in form.Parts)
        {
            NotePart(field.GetValue(thing));
        }
        if (form.HasParts)
        {
            foreach (var part in thing is IDictionary map ? map.Values : (IEnumerable)thing)
            {
                NotePart(part);
            }
        }
    }

    private void NotePart(object? part)
    {
        if (part != null && FormOf(part.GetType()) is { IsPart: true } form)
        {
            Note(part, form);
        }
    }

    private static Form FormOf(Type type) => s_forms.GetOrAdd(type, static type =>
    {
        var fields = StateFormat.FieldsOf(type).ToArray();
        return new(
            IsPart(type), IsFixed(type), Array.FindAll(fields, field => !field.IsInitOnly), Array.FindAll(fields, field => MayChange(field.FieldType)),
            (type.GetElementType() ?? (type.IsAssignableTo(typeof(IDictionary)) ? type.GenericTypeArguments.LastOrDefault() : null)) is { } held
                && MayChange(held));
    });

    /// <summary>Messages and the tables' rows are never changed, but replaced.</summary>
    private static bool IsPart(Type type) => type.IsArray || (type.IsClass && !Array.Exists(s_whole, type.IsAssignableTo)
        && (type.Assembly == typeof(World).Assembly || type.Namespace == "System.Collections.Generic"));

    private static bool MayChange(Type type) => type.IsInterface || (IsPart(type) && !IsFixed(type));

    /// <summary>Nothing in it ever changes, as in most records.</summary>
    private static bool IsFixed(Type type) => type.IsSealed && !type.IsArray
        && StateFormat.FieldsOf(type).All(field => field.IsInitOnly && !field.FieldType.IsInterface && !IsPart(field.FieldType));

    /// <param name="Fields">Those that can change.</param>
    /// <param name="Parts">The fields whose objects can.</param>
    /// <param name="HasParts">It is an array or a dictionary of such objects.</param>
    private sealed record Form(bool IsPart, bool IsFixed, FieldInfo[] Fields, FieldInfo[] Parts, bool HasParts);
}
