namespace Client;

/// <summary>The hero's attributes in the character window.</summary>
[Pending]
public sealed class EquipMainAttrModule : ModuleRoot;
