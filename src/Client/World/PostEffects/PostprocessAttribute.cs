namespace Client;

/// <summary>Every effect of a chain has one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PostprocessAttribute(Type type, bool enableOnCreate) : Attribute
{
    public Type m_Type => type;

    /// <summary>It may be on from the start.</summary>
    public bool m_EnableOnCreate => enableOnCreate;
}
