/*
 * Chooses the prop class for a map item by its point type; ScenePropComponent skips the items that
 * yield null.
 */
using tools.MapData;

namespace Client;

/// <summary>Makes the props of map files.</summary>
public static class ScenePropFactory
{
    /// <summary>Null for items that are no props.</summary>
    public static SceneProp? GetSceneProp(ReqMapItem item) => (PointType)item.m_pointType switch
    {
        PointType.PT_Door => new SceneDoor(item),
        PointType.SceneTriggerCollider => new SceneCollider(item),
        PointType.PT_RTQiecuoBattleArea or PointType.PT_RTPVPSafeArea or PointType.PT_WeaponKinggPVPArea => new SceneArea(item),
        PointType.PT_RideMatch_Door => RaceGate(item),
        _ => null,
    };

    private static SceneRideMatchDoor RaceGate(ReqMapItem item)
    {
        SceneRideMatchDoor gate = new(item);
        // Race logic must know its gates by item id, so making one also registers it; without a
        // running module the gate is still returned.
        RideMatchSys.Instance.LogicModuleInstance?.AddRideMatchDoor(item.m_id, gate);
        return gate;
    }
}
