namespace Client;

/// <summary>Who touches the source is moved with respect to a place before him.</summary>
public sealed class BuffAbsorb(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        var (source, view) = (m_fromCreature.viewComponent, Subject.viewComponent);
        var isFirm = Subject.pointType switch
        {
            PointType.PT_Monster => Data.m_shape > (int)CreatuerShape.Middle,
            PointType.PT_NPCPassDoor or PointType.PT_Broken => true,
            PointType.PT_StoneThrower or PointType.PT_Trap => Subject is NPCActor,
            _ => false,
        };
        if (!isFirm && ((view.position - source.position) with { Y = 0 }).Length() < view.radius + source.radius)
        {
            view.position -= (source.position + (source.forward * Misc(0)) - view.position) * Misc(1);
        }
    }
}
