namespace Client;

/// <summary>
/// Scripts may use the public members of the class, static ones too, on objects that they were given. Without it an object is but a handle to
/// pass on, and reading it is an error. Tables, messages, collections and everything of the scene are open as they are.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class ScriptVisibleAttribute : Attribute;
