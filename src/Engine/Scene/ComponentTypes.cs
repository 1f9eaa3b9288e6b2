using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Engine;

/// <summary>Finds component classes by their bare name, as templates and scripts write them.</summary>
public static class ComponentTypes
{
    private static readonly Dictionary<string, Type> s_types = [];

    static ComponentTypes() => Register(typeof(ComponentTypes).Assembly);

    /// <summary>Makes the components of an assembly known. The first class of a name wins.</summary>
    public static void Register(Assembly assembly)
    {
        lock (s_types)
        {
            foreach (var type in assembly.GetTypes())
            {
                if (!type.IsAbstract && !type.IsGenericTypeDefinition && type.IsSubclassOf(typeof(Component)))
                {
                    s_types.TryAdd(type.Name, type);
                }
            }
        }
    }

    /// <summary>
    /// Makes ready what the first component of each class and its first copy need, so that no frame has to wait for it. From any thread.
    /// </summary>
    public static void Prepare()
    {
        Type[] types;
        lock (s_types)
        {
            types = [.. s_types.Values];
        }
        foreach (var type in types)
        {
            HookSet.Of(type);
            ComponentCopier.Of(type);
        }
    }

    public static bool TryFind(string className, [NotNullWhen(true)] out Type? type)
    {
        lock (s_types)
        {
            return s_types.TryGetValue(className, out type);
        }
    }

    /// <summary>A component's class by its name; none, and a warning, when no class has it.</summary>
    public static Type? Find(string className)
    {
        if (TryFind(className, out var type))
        {
            return type;
        }
        Log.WarnOnce($"No component class is called \"{className}\".");
        return null;
    }
}
