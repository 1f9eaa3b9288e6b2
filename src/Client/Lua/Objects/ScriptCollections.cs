/*
 * Lets scripts look into the client's dictionaries, ordered maps, tables and lists. TryRead finds
 * one entry and settles whether a text key means an entry or a member, while Count and Entries
 * give the size and a copied list of the whole.
 */
namespace Client;

/// <summary>How scripts read the client's lists, which count from 0, and its maps.</summary>
internal static class ScriptCollections
{
    /// <summary>False when the object is no collection, or the key is the name of a member.</summary>
    public static bool TryRead(object target, object? key, out object? value)
    {
        value = null;
        switch (target is IOrderedMap ordered ? ordered.Map : target)
        {
            // An entry wins over a member: if a map with text keys holds "Count", that entry is
            // read and not the property.
            case IDictionary map when key is not string || (KeyType(map) == typeof(string) && map.Contains(key)):
                // Script numbers arrive as double, so 5.0 must become the int 5 before an
                // int-keyed map can find it.
                value = ScriptMembers.Fit(key, KeyType(map)) is { } fitting ? map[fitting] : null;
                return true;
            case IDictionary map:
                // A text that is neither entry nor member reads as null instead of failing.
                return KeyType(map) == typeof(string) && !ScriptMembers.Has(target.GetType(), (string)key);
            case Table table when key is not string:
                value = table.Find(key);
                return true;
            case IList list when key is double index:
                // A fraction is cut, so 1.7 reads item 1; outside the list there is null.
                value = index >= 0 && index < list.Count ? list[(int)index] : null;
                return true;
            default:
                return false;
        }
    }

    public static int Count(object? target) => target switch
    {
        ICollection many => many.Count,
        IOrderedMap ordered => ordered.Map.Count,
        Table table => table.Count,
        _ => 0,
    };

    /// <summary>What the collection holds now, in its own order.</summary>
    public static List<(object Key, object? Value)> Entries(object target) => target switch
    {
        IOrderedMap ordered => [.. ordered.OrderedKeys.Cast<object>().Select(key => (key, ordered.Map[key]))],
        IDictionary map => [.. map.Keys.Cast<object>().Select(key => (key, map[key]))],
        Table table => [.. table.Select(row => (row.Key, (object?)row.Value))],
        IEnumerable many => [.. many.Cast<object?>().Select((item, i) => ((object)i, item))],
        _ => throw new LuaException($"{target.GetType().Name} is no list or map"),
    };

    /// <summary>
    /// A map whose class isn't generic counts as keyed by object, so a text key is left to its
    /// members.
    /// </summary>
    private static Type KeyType(IDictionary map) => map.GetType() is { IsGenericType: true } type ? type.GetGenericArguments()[0] : typeof(object);
}
