namespace Client;

/// <summary>Body, weapons and wings can be seen through.</summary>
public sealed class BuffStealth(ResBuff row) : BaseBuff(row)
{
    private const int UsualAlpha = 903247, SourceAlpha = 5, OneMinusSourceAlpha = 10;

    private float m_alph;

    public override void InitBuffDataByParams(object? param) => m_alph = param == null ? ConstantsData.GetValue(UsualAlpha)
        : float.TryParse(param.ToString(), out var alpha) ? alpha : 0;

    public override void Execute()
    {
        // A second one would take the first one's looks for the true ones.
        if (m_buffState || m_component.HasTargetTypeBuffEffect(m_effectType, this))
        {
            return;
        }
        var weapons = Subject.GetActorComponent<ActorWeaponControllerComponent>();
        Node?[] parts =
        [
            Subject.viewComponent.m_currentTrans, weapons?.CurWeaponRightTrans, weapons?.CurWeaponLeftTrans,
            Subject.GetActorComponent<ActorWingComponent>()?.CurWingTrans,
        ];
        foreach (var material in parts.SelectMany(part => part?.GetAllBelow<Renderer>(true) ?? []).SelectMany(renderer => renderer.Materials).Distinct())
        {
            Set(material, "_AlphaScale", m_alph);
            Set(material, "_SrcBlend", SourceAlpha);
            Set(material, "_DstBlend", OneMinusSourceAlpha);
        }
    }

    private void Set(Material material, string property, float value)
    {
        var before = material.GetFloat(property);
        Hold(material.Has(property) ? () => material.SetFloat(property, before) : () => material.Remove(property));
        material.SetFloat(property, value);
    }
}
