/*
 * Numbers children as if those switched off or leaving weren't there, so that At and IndexOf agree
 * on places.
 */
namespace Client;

/// <summary>Counts only the children that are switched on.</summary>
internal static class ActiveChildren
{
    public static int Count(Node node) => node.Children.Count(IsActive);

    public static Node? At(Node node, int index) => node.Children.Where(IsActive).ElementAtOrDefault(index);

    /// <summary>
    /// Counts active siblings before the child; without a parent it gives 0.
    /// </summary>
    public static int IndexOf(Node child) => child.Parent?.Children.TakeWhile(other => other != child).Count(IsActive) ?? 0;

    private static bool IsActive(Node node) => node.OwnActive && !node.IsLeaving;
}
