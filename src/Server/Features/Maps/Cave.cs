namespace Server;

/// <summary>The place before the cave. What goes on inside lives in scripts.</summary>
internal sealed class Cave(World world) : Feature
{
    private const int Mouth = 437520;

    [Gm("cave", "takes the hero to the mouth of the cave")]
    private void Go(Role role)
    {
        var places = world.Get<Places>();
        places.Send(role, places.Shared(role.Zone, Mouth), GuildGrounds.PlaceOf(world.Tables.Find<Restran>(Mouth).OrRefuse()));
    }
}
