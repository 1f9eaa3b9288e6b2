namespace Client;

/// <summary>The artifact that fights beside the hero.</summary>
[Pending]
[RegisterSystem(typeof(ShenqiControlSys), isInitNeed: false)]
public sealed class ShenqiControlSys : TCoreSystem<ShenqiControlSys>
{
    /// <summary>The key of its attack; empty without one.</summary>
    public string GetCurFabaoAttackComboKey() => "";

    /// <summary>How high above the artifact its attacks begin.</summary>
    public float m_fabao_attack_fx_hight => 0;

    public ShenqiShowState? GetShenqiShowStateByRID(long rid) => null;

    /// <summary>The hero's own; null without one.</summary>
    public SCWarArtifactClientInfoRsp? GetHeroFabaoData() => null;

    /// <summary>Changes what floats beside a player; null for nothing.</summary>
    public void ChangeShenqi(long rid, ShenqiShowState? state) { }

    public void RefreshFabaoRefineRedPoint() { }
}
