using System.Collections.Concurrent;
using System.Reflection;

namespace Server;

/// <summary>An action that fails also takes back its changes in memory, where they were announced.</summary>
public sealed partial class World
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> s_fields = [];

    private readonly HashSet<object> _kept = new(ReferenceEqualityComparer.Instance);

    /// <summary>
    /// Call it before you change an object or a list in memory, which it gives back: if the present action is refused or fails, all is as it was,
    /// with the lists and plain objects of which it consists. States need none of this.
    /// </summary>
    public T Keep<T>(T thing) where T : class
    {
        if (!_isActing || !_kept.Add(thing))
        {
            return thing;
        }
        if (thing is Array array)
        {
            var copy = (Array)array.Clone();
            _onUndo.Add(() => copy.CopyTo(array, 0));
            KeepParts(copy as object?[] ?? []);
        }
        else
        {
            var fields = s_fields.GetOrAdd(thing.GetType(), static type => [.. StateFormat.FieldsOf(type)]);
            var values = Array.ConvertAll(fields, field => field.GetValue(thing));
            _onUndo.Add(() => Array.ForEach(fields, field => field.SetValue(thing, values[Array.IndexOf(fields, field)])));
            KeepParts(values);
        }
        return thing;
    }

    /// <summary>Roles, rooms, visitors and features are part of nothing.</summary>
    private void KeepParts(object?[] parts)
    {
        foreach (var part in parts)
        {
            if (part is Array || (part is not (null or ValueType or Delegate or Owner or Parts or Feature or World) && part.GetType() is var type
                && (type.Assembly == typeof(World).Assembly || type.Namespace == "System.Collections.Generic")))
            {
                Keep(part);
            }
        }
    }
}
