using System.Diagnostics.CodeAnalysis;

namespace Client;

public static partial class TarvoTools
{
    private static readonly Queue<Node> m_recursiveQueue = [];

    /// <summary>Null, or destroyed by the engine.</summary>
    public static bool ObjectIsNULL([NotNullWhen(false)] object? o) => EngineObject.IsGone(o);

    public static Component? GetOrAddComponent(Node? obj, Type type) => ObjectIsNULL(obj) ? null : obj.Get(type) ?? obj.Add(type);

    public static T? GetOrAddComponent<T>(Node? obj)
        where T : Component, new() =>
        ObjectIsNULL(obj) ? null : obj.GetOrAdd<T>();

    public static T? DisableComponent<T>(Node? obj)
        where T : Component
    {
        var component = ObjectIsNULL(obj) ? null : obj.Get<T>();
        if (component != null)
        {
            component.Enabled = false;
        }
        return component;
    }

    public static void SetActive(Node? obj, bool state)
    {
        if (!ObjectIsNULL(obj))
        {
            obj.SetActive(state);
        }
    }

    public static void SetLayer(Node? obj, int layer, bool setChildren)
    {
        if (!ObjectIsNULL(obj))
        {
            obj.SetLayer(layer, setChildren);
        }
    }

    public static void SetLayerRecursive(Node? n, int layer) => SetLayer(n, layer, true);
}
