/*
 * Names the qualities by which SceneNodeData.GetDistance picks a group's distance.
 */
namespace Client;

public enum LODQuality
{
    High,
    Mid,
    Low,
}
