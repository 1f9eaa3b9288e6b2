namespace Client;

/// <summary>The kinds of things that stand in a scene.</summary>
public enum SceneObjectType
{
    None = 0,
    Player = 2,
    Pet = 4,
    Building = 6,
    Collection = 7,
    RTMonster = 9,
    OnlineFubenMonster = 10,
}
