namespace Client;

/// <summary>Hunts on an open map, and goes back to where it began.</summary>
public sealed class RTPlayerAIAgent() : GuardAIAgent(
    ConstantsData.GetValue(EnumConstants.PlayerAI_PotrolDistance), ConstantsData.GetValue(EnumConstants.PlayerAI_ChaseDistance), false)
{
    public static readonly AITree Tree = MakeTree(Stand);

    public override void HandleMoveToPos() => MoveToDesPos(m_target?.viewComponent.position ?? m_potrolOrigin);
}
