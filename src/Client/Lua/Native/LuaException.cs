namespace Client;

/// <summary>An error of a script, with the way to it.</summary>
public sealed class LuaException(string message) : Exception(message);
