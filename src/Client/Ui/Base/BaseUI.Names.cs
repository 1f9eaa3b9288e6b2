using System.Globalization;

namespace Client;

public partial class BaseUI
{
    /// <summary>The number in a name like "item_3"; null if the node is not called so.</summary>
    public static int? NumberAfter(string prefix, Node? node) => node != null && node.Name.StartsWith(prefix, StringComparison.Ordinal)
        && int.TryParse(node.Name.AsSpan(prefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
}
