/*
 * Finds the settable fields and properties of a component class by a loosely spelled attribute
 * name, and reads or writes them through reflection. Find collects the members of a class when it
 * is first asked for and keeps them in one static table under a lock. The instances in it are
 * therefore shared and hold no component; the caller passes one to Get, Set or SetList. Collected
 * names and asked names go through the same Plain, which is what lets different spellings meet.
 */
using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>A public field or property of a component, as templates set it. "font-size" finds FontSize, font_size and m_fontSize.</summary>
internal sealed class TemplateMember
{
    private static readonly Dictionary<Type, Dictionary<string, TemplateMember>> s_known = [];

    private readonly MemberInfo _member;

    private TemplateMember(MemberInfo member)
    {
        _member = member;
        Type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        // Only arrays and List<> count as collections. For any other type this is null, and the
        // member takes a single value.
        ElementType = Type.IsArray ? Type.GetElementType() : Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(List<>)
            ? Type.GetGenericArguments()[0] : null;
    }

    public string Name => _member.Name;

    public Type Type { get; }

    /// <summary>The type of the elements of a list or an array.</summary>
    public Type? ElementType { get; }

    /// <summary>Its value names other nodes of the template.</summary>
    public bool IsReference => IsNode(ElementType ?? Type) || Type == typeof(AnchorEdge);

    public static TemplateMember? Find(Type type, string attribute)
    {
        lock (s_known)
        {
            if (!s_known.TryGetValue(type, out var members))
            {
                members = Collect(type);
                s_known.Add(type, members);
            }
            return members.GetValueOrDefault(Plain(attribute));
        }
    }

    public object? Get(Component component) => _member is FieldInfo field ? field.GetValue(component) : ((PropertyInfo)_member).GetValue(component);

    public void Set(Component component, object? value)
    {
        if (_member is FieldInfo field)
        {
            field.SetValue(component, value);
        }
        else
        {
            ((PropertyInfo)_member).SetValue(component, value);
        }
    }

    public void SetList(Component component, List<object> values)
    {
        if (Type.IsArray)
        {
            // ElementType can't be null in here, as the type is an array. The cast to ICollection
            // picks the CopyTo that takes an untyped Array.
            var array = Array.CreateInstance(ElementType!, values.Count);
            ((ICollection)values).CopyTo(array, 0);
            Set(component, array);
        }
        else
        {
            var list = (IList)Activator.CreateInstance(Type)!;
            values.ForEach(value => list.Add(value));
            Set(component, list);
        }
    }

    private static bool IsNode(Type type) => type == typeof(Node) || type.IsSubclassOf(typeof(Component));

    private static string Plain(string name) =>
        (name.StartsWith("m_", StringComparison.Ordinal) ? name[2..] : name).Replace("-", "").Replace("_", "").ToLowerInvariant();

    private static Dictionary<string, TemplateMember> Collect(Type type)
    {
        Dictionary<string, TemplateMember> members = [];
        foreach (var member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public))
        {
            // Read-only fields and properties without a public setter are left out, since
            // templates could not set them.
            if (member is FieldInfo { IsInitOnly: false }
                || member is PropertyInfo { SetMethod.IsPublic: true } && member.GetCustomAttribute<ObsoleteAttribute>() is null)
            {
                // When two names become equal in Plain, the first one stays, where Add would
                // throw.
                members.TryAdd(Plain(member.Name), new(member));
            }
        }
        // The short words are tried after all real members, so a class with a "sprite" member of
        // its own keeps that word for it.
        foreach ((var shorter, var name) in (ReadOnlySpan<(string, string)>)[("align", "alignment"), ("sprite", "spritename")])
        {
            if (members.TryGetValue(name, out var member))
            {
                members.TryAdd(shorter, member);
            }
        }
        return members;
    }
}
