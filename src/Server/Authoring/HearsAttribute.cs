namespace Server;

/// <summary>The method hears of all deeds of a class, inside the action that tells of them: <c>void M(Killed deed)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HearsAttribute : Attribute;
