namespace Server;

/// <summary>The method gets a push that is sent to a resident, in an action of its own: <c>void M(Role resident, SCPackageBody push)</c>.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ResidentHearsAttribute(CS_CMD command) : Attribute
{
    public CS_CMD Command => command;
}
