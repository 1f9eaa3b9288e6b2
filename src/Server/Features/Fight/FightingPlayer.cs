namespace Server;

internal sealed record FightingPlayer(Visitor Visitor) : IFighter
{
    public long Id => Visitor.Role.Id;

    public Room Room => Visitor.Room;

    public int Level => Visitor.Role.Level;

    public long Health => Server.Health.Of(Visitor);

    public bool IsUnruly => false;

    public long this[Stat stat] => Visitor.Role.Attributes[stat];

    public T Part<T>() where T : class, new() => Visitor.Part<T>();

    public void PushToAll(CS_CMD command, SCPackageBody body) => Visitor.PushToAll(command, body);

    public void SetHealth(World world, long health, long cause) => world.Get<Health>().Set(Visitor, health, cause);
}
