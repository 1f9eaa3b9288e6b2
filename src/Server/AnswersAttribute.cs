namespace Server;

/// <summary>
/// The method answers this command: <c>Answer M(Role role, CSPackageBody request)</c>. With a <see cref="Session"/> in place of the role
/// it also answers accounts that have no role yet.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class AnswersAttribute(CS_CMD command) : Attribute
{
    public CS_CMD Command => command;
}
