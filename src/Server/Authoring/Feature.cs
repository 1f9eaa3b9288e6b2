namespace Server;

/// <summary>
/// One part of the game on the server's side. It is found by itself; its constructor may take the <see cref="World"/>. All runs on the
/// world's thread, and an action that is refused or fails changes nothing. See README.md.
/// </summary>
public abstract class Feature
{
    /// <summary>Features are called by rising order, then by name.</summary>
    public virtual int Order => 0;

    /// <summary>The server has started, or the zone has got its first hero.</summary>
    public virtual void Start(Zone zone) { }

    /// <summary>Gives a hero who was just made what all begin with.</summary>
    public virtual void Create(Role role) { }

    /// <summary>Gives a staged hero, who has the level already, this feature's share.</summary>
    public virtual void Stage(Role role, StagedHero hero) { }

    /// <summary>A player has come with this role, also after a lost connection.</summary>
    public virtual void Enter(Role role) { }

    /// <summary>The player has gone, or lost the connection.</summary>
    public virtual void Leave(Role role) { }

    /// <summary>Something goes on in which the role has a place, and its player can go back there. It lives in memory: the server waits for him.</summary>
    public virtual bool Awaits(Role role) => false;

    /// <summary>The player has left the area service, or lost the connection to it.</summary>
    public virtual void LeaveArea(Role role) { }

    /// <summary>Adds to what other players see of a role.</summary>
    public virtual void Show(Role role, UnitDetailInfo unit) { }

    /// <summary>Adds what this feature gives to the role's attributes and power. It only reads.</summary>
    public virtual void Sum(Role role, Attributes sum) { }

    /// <summary>A room has come to be. Fill <see cref="Parts.Part{T}"/> with what the feature keeps there.</summary>
    public virtual void Opened(Room room) { }

    /// <summary><see cref="Room.StepTime"/> has passed in a room where somebody is.</summary>
    public virtual void Step(Room room) { }

    public virtual void Closed(Room room) { }

    /// <summary>Five in the morning. Days on which the server was off are made up for, one by one.</summary>
    public virtual void NewDay(Zone zone) { }

    /// <summary>Five in the morning of a Monday, after the zone's new day.</summary>
    public virtual void NewWeek(Zone zone) { }

    /// <summary>The role's first moment in a day: when it is made, when it enters, or at five. Once, however long it was away.</summary>
    public virtual void NewDay(Role role) { }

    /// <summary>The role's first moment in a week, after its new day. Once, however long it was away.</summary>
    public virtual void NewWeek(Role role) { }
}
