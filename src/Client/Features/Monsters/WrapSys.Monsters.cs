/*
 * Finds a row for a kind of monster and sends the hero to its birthplace. A hero on the right map
 * walks at once, otherwise GoToMap gets the walk as its callback. Reaching the place switches on
 * the hero's AI.
 */
namespace Client;

/// <summary>Where monsters live, and the way to them.</summary>
public static partial class WrapSys
{
    public static ResRTMonster? RTMonsterForMonsterID(int monsterID) => RealTimeMonsterSys.RTMonsterForMonsterID(monsterID, false);

    /// <summary>Leads the hero to any monster of a kind, also on another map, and lets him fight there by himself.</summary>
    public static void GotoXiulianMonster(int monsterID)
    {
        const int NotYet = 2601049;
        // The row is picked at random, so repeated calls may lead to different places.
        if (RealTimeMonsterSys.RTMonsterForMonsterID(monsterID, true) is not { } target
            || TableLoader.Instance.Find<ResSceneMap>(target.zoneType) is not { } map)
        {
            return;
        }
        // Missing limit break data counts as stage 0, which is enough only for maps with a
        // breakState of 0 or less.
        if ((LimitBreakSys.Instance.GetLBData()?.stage ?? 0) < map.breakState)
        {
            BaseUI.ShowTips(NotYet);
        }
        else if (MapMgr.Instance.CurrentMapID == target.zoneType)
        {
            Walk();
        }
        else if (map.sceneTranID is [> 0 and var way, ..])
        {
            MapMgr.Instance.GoToMap(way, Walk);
        }

        void Walk()
        {
            BaseUI.AddNavTarget(target.monsterName);
            EventSys.Instance.AddEventNow(
                Event.DORNIK2_PlayerGotoPos,
                new SceneNavRequest(new(target.bornPos0.x, target.bornPos0.y, target.bornPos0.z), Hunt, 1.5f, SceneNavType.Manual));
        }

        static void Hunt(bool hasArrived)
        {
            // A walk that ends early must not start the fight.
            if (hasArrived)
            {
                ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ActorAIEvent(true));
            }
        }
    }
}
