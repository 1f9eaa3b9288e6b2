namespace Server;

/// <summary>The method adds its feature's fields to an answer that many share: <c>void M(Role role, SCPackageBody answer)</c>.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class AddsToAttribute(CS_CMD command) : Attribute
{
    public CS_CMD Command => command;
}
