namespace Client;

public partial class BaseUI
{
    /// <summary>The number behind the beginning of a name; -1 when the name is another one.</summary>
    private protected static int NumberAfter(string prefix, Node? node) =>
        node != null && node.Name.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(node.Name.AsSpan(prefix.Length), out var number) ? number : -1;
}
