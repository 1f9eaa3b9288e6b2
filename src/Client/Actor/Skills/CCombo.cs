namespace Client;

/// <summary>One step of a combo: which button leads to which skill.</summary>
[Pending]
public sealed class CCombo
{
    /// <summary>The button that casts it.</summary>
    public string m_triggerKey { get; init; } = "";

    public CSkill? m_skill { get; init; }

    /// <summary>It grows stronger while its button is held.</summary>
    [Pending]
    public bool IsCurChargeSkill() => false;
}
