namespace Client;

/// <summary>
/// What scripts may ask of the client: a function for each thing, named after its system. To add one, write a public static method here or in the
/// file of its subject; scripts call it as WrapSys.Name.
/// </summary>
[ScriptLibrary]
public static partial class WrapSys;
