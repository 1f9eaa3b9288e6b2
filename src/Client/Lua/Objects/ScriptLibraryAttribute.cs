namespace Client;

/// <summary>
/// Scripts see the public static methods, properties and fields of the class as a global table of its name. The functions behind it are made
/// while the client is built.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptLibraryAttribute(string name = "") : Attribute
{
    /// <summary>The name of the table, if it is not that of the class.</summary>
    public string Name { get; } = name;
}
