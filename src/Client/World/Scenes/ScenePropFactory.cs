using tools.MapData;

namespace Client;

/// <summary>Makes the props of map files.</summary>
public static class ScenePropFactory
{
    /// <summary>Null for items that are no props. Doors, gates of races and what notices the hero are still to come.</summary>
    [Pending]
    public static SceneProp? GetSceneProp(ReqMapItem item) => (PointType)item.m_pointType switch
    {
        PointType.PT_RTQiecuoBattleArea or PointType.PT_RTPVPSafeArea or PointType.PT_WeaponKinggPVPArea => new SceneArea(item),
        _ => null,
    };
}
