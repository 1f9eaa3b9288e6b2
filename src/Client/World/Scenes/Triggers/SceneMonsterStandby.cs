/*
 * Sets the level state to Level_MonsterStandBy; SceneLevelNormalTrigger sets it to normal again.
 */
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Makes the monsters wait.</summary>
public sealed class SceneMonsterStandby : InstantTrigger
{
    protected override void Act() => GameState.SetLevelStateType(LevelState.Level_MonsterStandBy, true);
}
