namespace Server;

/// <summary>
/// One part of the game on the server's side. Make a class with a constructor that takes the <see cref="World"/>, and mark its methods
/// with <see cref="AnswersAttribute"/> or <see cref="AddsToAttribute"/>: it is found by itself. All runs on the world's thread. A
/// request that ends in an error or a fault changes nothing.
/// </summary>
public abstract class Feature
{
    /// <summary>Adds to what other players see of a role.</summary>
    public virtual void Show(Role role, UnitDetailInfo unit) { }

    /// <summary>A player has come with this role.</summary>
    public virtual void Enter(Role role) { }

    /// <summary>The player has gone, or lost the connection.</summary>
    public virtual void Leave(Role role) { }

    /// <summary>The player has left the area service, or lost the connection to it.</summary>
    public virtual void LeaveArea(Role role) { }
}
