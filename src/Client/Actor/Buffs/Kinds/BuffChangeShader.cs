namespace Client;

/// <summary>A rim of red, yellow, blue or white light.</summary>
public sealed class BuffChangeShader(ResBuff row) : BaseBuff(row)
{
    public override void Execute() =>
        HoldState(isOn => Subject.viewComponent.ApplyRimColor(isOn ? m_resBuff.shaderType : (Data as MonsterData)?.m_specialmaterial ?? 0));
}
