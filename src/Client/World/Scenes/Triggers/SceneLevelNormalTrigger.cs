/*
 * Sets the level state to Level_Normal, in place of the standby from SceneMonsterStandby.
 */
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Lets the fight go on.</summary>
public sealed class SceneLevelNormalTrigger : InstantTrigger
{
    protected override void Act() => GameState.SetLevelStateType(LevelState.Level_Normal, true);
}
