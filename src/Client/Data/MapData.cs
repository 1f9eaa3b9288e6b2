namespace Client;

/// <summary>
/// A generated index of a table: each level leads from a property value to the next level, the last one to the list of the
/// keys of the rows that have these values.
/// </summary>
public sealed class MapData(Type type)
{
    public readonly Type type = type;
    public readonly OrderedDictionary<object, object> map = [];
}
