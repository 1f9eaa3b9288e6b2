namespace Client;

/// <summary>
/// Marks what stands in for a system that is not built yet: it has its real signature and answers so that its caller goes on.
/// Whoever builds the system removes the mark.
/// </summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class PendingAttribute : Attribute;
