namespace Server;

/// <summary>The twelve heroes who stand about the market.</summary>
internal sealed class Townsfolk : Feature, IResidents
{
    public const int Town = 112;

    public override int Order => -1;

    public IEnumerable<Resident> Brings =>
    [
        new("Liao Hua", 10, 1001, 101, new(Town, -3, -17, 20)),
        new("Xiao Lan", 15, 1002, 203, new(Town, -8.5f, -1.5f, 110)),
        new("Ma Dai", 20, 1005, 101, new(Town, -3.2f, -29, 70)),
        new("Hua Man", 25, 1003, 202, new(Town, 13, -2.6f, 250)),
        new("Jian Yong", 30, 1002, 103, new(Town, -14, -2.4f, 100)),
        new("Bao San", 35, 1004, 201, new(Town, -3, -22.5f, 60)),
        new("Zhou Cang", 40, 1001, 102, new(Town, -1.6f, -21.5f, 240)),
        new("Mi Heng", 42, 1002, 103, new(Town, 1.5f, 12, 180)) { Refuses = true },
        new("Wang Yi", 45, 1003, 201, new(Town, 3, -27, 300)),
        new("Chen Dao", 50, 1005, 102, new(Town, 1.8f, -26, 120)),
        new("Guan Suo", 60, 1001, 101, new(Town, 10.5f, -0.5f, 220)),
        new("Ma Yunlu", 60, 1005, 202, new(Town, -1.5f, -11.5f, 60)),
    ];
}
