namespace Client;

/// <summary>What an agent is about, roughly.</summary>
public enum AI_State
{
    AS_StandBy,
    AS_MoveToPosition,
    AS_AttackHero,
    AS_Escape,
    AS_IsChating,
    AS_FollowHero,
    AS_Disapper,
    AS_RandomAnimal,
    AS_VictoryAction,
    AS_Patrol,
}
