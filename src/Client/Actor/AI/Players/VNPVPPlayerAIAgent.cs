/*
 * Guards and hunts with ranges from the constants, and chooses where to walk: to the target, else
 * to the map's row of coordinates, else back to m_potrolOrigin. On the Jingzhou map an override
 * behaviour, if set, makes the choice instead, and when its place doesn't count, no move is
 * ordered.
 */
namespace Client;

/// <summary>Fights other players by itself, in the edition that allows it.</summary>
public sealed class VNPVPPlayerAIAgent() : GuardAIAgent(Range(3001000), Range(3001001), true)
{
    public static readonly AITree Tree = MakeTree(null);

    private IOverrideableAIAgentBehaviour? m_overrideBehaviour;

    public void SetOverrideBehaviour(IOverrideableAIAgentBehaviour? behaviour) => m_overrideBehaviour = behaviour;

    public override void HandleMoveToPos()
    {
        if (m_overrideBehaviour == null || MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_Jingzhou)
        {
            MoveToDesPos(m_target?.viewComponent.position
                ?? (TableLoader.Instance.Find<ResRespvpcoordinate>(MapMgr.Instance.CurrentMapID) is { } row ? new(row.pos1X, row.pos1Y, row.pos1Z)
                    : m_potrolOrigin));
        }
        else if (m_overrideBehaviour.GetDesPos_ForOverride_HandleMoveToPos(out var counts) is var place && counts)
        {
            MoveToDesPos(place);
        }
    }

    /// <summary>
    /// A constant of 0 or less gives 20, while 35 stays 35.
    /// </summary>
    private static float Range(int constant) => ConstantsData.GetValue(constant) is > 0 and var range ? range : 20;
}
