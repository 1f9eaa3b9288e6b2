namespace Server;

/// <summary>A place on a map that is open to all, in metres.</summary>
/// <param name="Facing">In degrees.</param>
public readonly record struct Spot(int Map, float X, float Z, int Facing = 0)
{
    public Possition OnWire => new(new(X, 0, Z), Facing * ushort.MaxValue / 360);
}
