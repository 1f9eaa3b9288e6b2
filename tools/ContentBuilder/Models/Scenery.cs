namespace ContentBuilder;

/// <summary>Everything that can stand on a map, by name.</summary>
internal static class Scenery
{
    public static readonly (string Name, Func<Shape> Make)[] All =
        [.. Plants.All.Select(plant => (plant.Name, (Func<Shape>)(() => plant.Make(false)))), .. Buildings.All, .. Landscape.All, .. TownLife.All];

    public static Func<Shape> Find(string name) =>
        All.FirstOrDefault(thing => thing.Name == name).Make ?? throw new InvalidDataException($"there is no thing '{name}'");
}
