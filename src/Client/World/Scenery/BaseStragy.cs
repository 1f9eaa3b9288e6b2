namespace Client;

/// <summary>Decides which things of the scenery are shown around the hero, which are hidden but kept, and which are unloaded.</summary>
public interface BaseStragy
{
    SceneDynamicNodeComponent nodeLogic { get; set; }

    void Update();

    /// <summary>Unloads what it holds, and forgets where the hero was.</summary>
    void Clear();

    /// <summary>Announces a thing, once for each cell that lists it.</summary>
    void CreateNode(Vector3 center, Vector3 size, float distance, int sceneId, int nodeX, int nodeY);
}
