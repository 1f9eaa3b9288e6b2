namespace Engine;

/// <summary>A shape that rays, contacts and pointers hit.</summary>
public abstract class Collider : Component;
