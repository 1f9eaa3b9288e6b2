namespace Server;

/// <summary>
/// The method is a command for developers: <c>string M(Role role, int id, int count = 1)</c>. The typed words fill its parameters, and a
/// last string takes the rest of the line. What it returns, if anything, is shown.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GmAttribute(string name, string help) : Attribute
{
    public string Name => name;

    public string Help => help;
}
