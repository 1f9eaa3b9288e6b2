namespace Client;

/// <summary>The caster or his weapons are not seen for a while.</summary>
public sealed class MeshDisappear(ResSkillMeshDisappear row, int priority) : BaseEffectInfo(row.StartTime, row.EndTime, priority)
{
    /// <summary>1 the whole figure, 2 the left weapon, 3 the right one; else both.</summary>
    public readonly int m_Scenetype = row.Type;

    public override int m_type => 9;
}
