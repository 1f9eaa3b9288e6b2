namespace Client;

/// <summary>
/// Scripts may use the public members of the class on objects that they were given. Without it an object is but a handle to pass on. Tables,
/// messages, collections and everything of the scene are open as they are.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ScriptVisibleAttribute : Attribute;
