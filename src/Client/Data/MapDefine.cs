namespace Client;

/// <summary>A secondary index over a table: the row properties whose values lead to a row, outermost first.</summary>
public sealed class MapDefine(string[] keys)
{
    public readonly string[] keys = keys;
}
