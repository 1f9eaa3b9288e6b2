namespace Client;

/// <summary>The body grows or shrinks.</summary>
public sealed class BuffModifyModel(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (!m_buffState && Misc(1) > 0 && Subject.viewComponent.m_currentTrans is { } model)
        {
            model.LocalScale *= Misc(1);
            Hold(() => model.LocalScale /= Misc(1));
        }
    }
}
