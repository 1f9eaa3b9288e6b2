/*
 * Gives Walk the map, start, hero and goal of the valley, and adds two people who stay where they
 * are and two who stroll.
 */
namespace Gallery.Land;

/// <summary>A hamlet in the mist, a stream with a bridge, and a shrine behind it.</summary>
public sealed class Valley : Walk
{
    private protected override string Map => "valley";

    private protected override Vector2 Start => new(0, -6);

    private protected override (string Model, string Moves, string Weapon, string Name) Hero => ("male_jingjia", "male_dadao", "dadao_02_04", "Zhao Yun");

    private protected override (string Name, Vector2 Place) Goal => ("To the shrine", new(3.5f, 24));

    private protected override void AddPeople(Cast cast, Node world)
    {
        AddPerson(cast, world, "npc_laoren", -3.5f, -2.5f, "Old Chen", 130);
        AddPerson(cast, world, "npc_weibing", 2.4f, 8.8f, "Bridge guard", 200);
        // AddPerson returns the new node, so the stroller gets its places at once, before its
        // first frame needs them. She visits them in this order and then starts over.
        AddPerson(cast, world, "npc_guniang", 4, -2, "Xiao Lan").Add<Stroller>().Places = [On(-4, -4), On(5, 5), On(0, 26), On(4, -6)];
        AddPerson(cast, world, "npc_nongfu", -5, 8, "Farmer Wu").Add<Stroller>().Places = [On(12, -4), On(-14, -2), On(2, 2)];
    }
}
