namespace Server;

/// <summary>
/// Objects of the class are stored, with all their fields: a state or an appointment. Fields may be added and removed later; a renamed one
/// starts anew.
/// </summary>
/// <param name="name">Under which they lie in the database. It never changes.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class StoredAttribute(string name) : Attribute
{
    public string Name => name;
}
