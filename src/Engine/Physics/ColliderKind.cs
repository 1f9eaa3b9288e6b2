namespace Engine;

/// <summary>What a search wants to find: a bit for each layer, apart for what stops bodies, for walkers and for triggers.</summary>
/// <param name="Obstacles">What stops bodies.</param>
/// <param name="Walkers">Bodies that walk: solid, but they pass through each other.</param>
/// <param name="Triggers">What stops nobody.</param>
/// <param name="OnlyHeard">Only those on whose node something hears of contacts.</param>
internal readonly record struct ColliderKind(int Obstacles, int Walkers, int Triggers, bool OnlyHeard = false)
{
    public static ColliderKind Of(int layers, bool triggers) => new(layers, layers, triggers ? layers : 0);
}
