/*
 * Gives Walk the map, start, hero and goal of the city, and peoples it with three fixed figures
 * and a crowd of strollers. Walk calls AddPeople once the map is loaded, since the people are set
 * down on its ground.
 */
namespace Gallery.Land;

/// <summary>The first city on a market day, with many people in its streets.</summary>
public sealed class Town : Walk
{
    private const int Crowd = 60;

    private static readonly string[] s_people =
        ["guanyuan", "shangren", "laoren", "guniang", "yatou", "xiaohai", "nongfu", "tiejiang", "daifu", "shusheng", "laobanniang", "weibing",
            "daoshi", "xiaojie"];

    private static readonly string[] s_families = ["Li", "Wang", "Zhang", "Liu", "Chen", "Yang", "Zhao", "Huang", "Zhou", "Wu", "Xu", "Sun"];
    private static readonly string[] s_names = ["Ping", "An", "Mei", "Shan", "He", "Yun", "Bo"];

    private protected override string Map => "zhucheng";

    private protected override Vector2 Start => new(0, -27);

    private protected override (string Model, string Moves, string Weapon, string Name) Hero =>
        ("female_xiake", "female_shuangdao", "shuangdao_02_03", "Sun Li");

    private protected override (string Name, Vector2 Place) Goal => ("To the hall", new(0, 56));

    private protected override void AddPeople(Cast cast, Node world)
    {
        AddPerson(cast, world, "npc_weibing", -3, -18.5f, "Guard", 180);
        AddPerson(cast, world, "npc_shangren", -8.6f, -9, "Merchant Qian", 120);
        AddPerson(cast, world, "npc_xiaojie", 3, -14, "Miss Su", 200);
        // The fixed seed repeats the same draws on each run. One draw more or less in the loop
        // shifts all that come after it.
        var random = new Random(8);
        for (var i = 0; i < Crowd; i++)
        {
            var person = "npc_" + s_people[i % s_people.Length];
            var at = Street(random);
            // With 12 families and 7 names, which share no factor, a pair comes back only after 84
            // people, so the 60 here all differ. Person 12 is a Li again, but Li Yun and not Li
            // Ping.
            AddPerson(cast, world, person, at.X, at.Z, s_families[i % s_families.Length] + " " + s_names[i % s_names.Length], random.Next(360))
                .Add<Stroller>().Places = [Street(random), Street(random), Street(random)];
        }
    }

    /// <summary>Somewhere on the market or in the streets that lead there.</summary>
    private static Vector3 Street(Random random)
    {
        // Both run from -1 to 1 and are scaled below to a strip 120 by 4, a strip 6 by 100, or a
        // square of 26.
        float along = (random.NextSingle() * 2) - 1, aside = (random.NextSingle() * 2) - 1;
        return random.Next(3) switch
        {
            0 => On(along * 60, aside * 2),
            1 => On(aside * 3, along * 50),
            _ => On(along * 13, aside * 13),
        };
    }
}
