namespace Client;

/// <summary>
/// Registers a class as a game system. Start-up systems (<paramref name="isInitNeed"/>) are created on the main thread when the
/// client starts; all others on the loader thread, so their constructors only build data of their own.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class RegisterSystemAttribute(Type type, bool isInitNeed) : Attribute
{
    public readonly Type m_Type = type;
    public readonly bool m_isInit = isInitNeed;
}
