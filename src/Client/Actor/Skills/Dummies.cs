using tools.MapData;

namespace Client;

/// <summary>The console's word "dummies": straw men to try skills on, one of each size, or as many small ones as a number says.</summary>
public sealed class Dummies : IClientGMHandler
{
    public const int Small = 416001, Middle = 416002, Large = 416003, Colossus = 416004, Giant = 416005;

    private const int Most = 100, InARow = 6;

    /// <summary>Puts one before the hero, facing him. Only this client knows it.</summary>
    /// <param name="id">Any monster.</param>
    /// <param name="ahead">Metres.</param>
    /// <param name="right">Metres to his right.</param>
    public static NPCActor? Stage(int id, float ahead, float right = 0)
    {
        if (ActorManager.Instance?.GetHeroActor() is not { viewComponent: var view } hero)
        {
            return null;
        }
        var place = view.position + (view.forward * ahead) + (view.right * right);
        place = TarvoTools.FindGround(place) ?? place;
        ReqMapItem item = new()
        {
            m_id = id,
            m_pointType = (int)PointType.PT_Monster,
            m_position = new() { x = place.X, y = place.Y, z = place.Z },
            m_rotation = new() { y = view.EulerAngle.Y + 180 },
        };
        return GameStateTool.InitNewMonsterCommom(new(id, hero.attributeComponent.level), item, false, 0, CampType.RedCamp, null, false, false);
    }

    public string GetCmd() => "dummies";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        var places = parameters is [var word, ..] && int.TryParse(word, out var count)
            ? Enumerable.Range(0, Math.Clamp(count, 0, Most)).Select(i => (Small, 2.5f + (i / InARow), (i % InARow) - 2.5f))
            : [(Small, 2.5f, 0), (Middle, 3, -2.5f), (Large, 3.5f, 3), (Colossus, 7, -3), (Giant, 8, 3)];
        return new($"{places.Count(place => Stage(place.Item1, place.Item2, place.Item3) != null)} dummies stand.");
    }
}
