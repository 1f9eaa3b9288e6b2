namespace Server;

/// <summary>Everybody hears of a player's luck: a thing of the finest quality that hardly one draw in twenty brings.</summary>
internal sealed class Finds(World world) : Feature
{
    /// <summary>The announcements of what was drawn from a bag, and of what was found on the way.</summary>
    public const int Drawn = 36, Found = 279;

    private const int Finest = 10, Draws = 20;

    /// <param name="drops">What the gains were drawn from.</param>
    public void Announce(Role role, int announcement, ValueDrop drops, IEnumerable<Lot> gains)
    {
        var all = drops.items.Sum(line => line.weight);
        if (!role.IsResident && gains.Select(gain => world.Tables.Find<ResItem>(gain.Id)).FirstOrDefault(IsRare) is { } item)
        {
            world.Get<Chat>().Announce(role.Zone, announcement, role.Name, item.name, $"{item.quality}");
        }

        bool IsRare(ResItem? item) => item is { quality: >= Finest }
            && drops.items.Where(line => line.id == item.ID).Sum(line => line.weight) is > 0 and var weight && weight * Draws <= all;
    }
}
