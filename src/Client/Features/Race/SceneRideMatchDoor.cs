using tools.MapData;

namespace Client;

/// <summary>A gate of a race.</summary>
[Pending]
public static class SceneRideMatchDoor
{
    public static SceneProp? Create(ReqMapItem item) => null;
}
