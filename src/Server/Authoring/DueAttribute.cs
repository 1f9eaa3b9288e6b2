namespace Server;

/// <summary>The method keeps the appointments of a class: <c>void M(Role role, TrialEnds what)</c>, or with a <see cref="Zone"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DueAttribute : Attribute;
