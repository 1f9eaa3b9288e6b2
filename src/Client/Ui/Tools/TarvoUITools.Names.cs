namespace Client;

public static partial class TarvoUITools
{
    /// <summary>The number in a node's name like "row_12"; null when the name is not the prefix and a number.</summary>
    public static int? NumberAfter(Node? node, string prefix) =>
        node != null && node.Name.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(node.Name.AsSpan(prefix.Length), out var number) ? number : null;
}
