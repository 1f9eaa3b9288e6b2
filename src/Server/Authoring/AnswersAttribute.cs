namespace Server;

/// <summary>
/// The method answers this command: <c>Answer M(Role role, CSMountUp wish)</c>. It gets the request's record of that class; a request
/// without it is refused. It may also take the whole <see cref="CSPackageBody"/> or nothing, and return nothing. With a
/// <see cref="Session"/> in place of the role it also answers accounts that have no role yet.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class AnswersAttribute(CS_CMD command) : Attribute
{
    public CS_CMD Command => command;
}
