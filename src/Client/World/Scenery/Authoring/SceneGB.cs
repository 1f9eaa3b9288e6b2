using tools.MapData;

namespace Client;

/// <summary>A thing that <see cref="SceneGBRefresh"/> makes and destroys.</summary>
public sealed class SceneGB(ScenePrefab record, Node root)
{
    public string prefabPath = record.prefab;
    public float distance;
    public Node? gameObject;
    public ScenePrefab prefab = record;
    public Node parent = root;

    public void Enable()
    {
        if (gameObject != null)
        {
            // It may have been put to sleep at the edge.
            gameObject.SetActive(prefab.isActive);
        }
        else if ((gameObject = MapEditPoint.Make(prefabPath)) != null)
        {
            gameObject.Name = $"{prefab.prefab}--{prefab.sceneid}";
            SceneGrid.Place(gameObject, parent, prefab);
        }
    }

    public void Disable()
    {
        gameObject?.Destroy();
        gameObject = null;
    }

    public void LoadRes() => gameObject?.SetActive(false);

    public void UnLoadRes() => gameObject?.SetActive(false);
}
