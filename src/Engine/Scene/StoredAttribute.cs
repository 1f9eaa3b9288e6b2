namespace Engine;

/// <summary>
/// On a field that is not public: templates keep it and copies carry it over. On a class: its public fields are copied with the
/// component that holds it, instead of being left out.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class StoredAttribute : Attribute;
