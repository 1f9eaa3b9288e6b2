namespace Client;

/// <summary>How much the device shows: levels by kind, and the resources that go with them.</summary>
public sealed class QualitySys : TSingleton<QualitySys>
{
    /// <summary>What the engine draws, 0 to 7.</summary>
    [Pending]
    public int EngineLevel { get; set; } = 6;

    /// <summary>The level of a kind, 0 to 2.</summary>
    [Pending]
    public int GetQualityLevelByType(QualityType qualityType) => 2;

    /// <summary>The player has been told about the levels.</summary>
    [Pending]
    public bool IsIntroduce() => true;

    /// <summary>The variant of a resource for the level in force.</summary>
    [Pending]
    public string ModifyResourcePathByQualitySet(QualityType qualityType, string? path, bool needCheck, bool isNeedNormalResource) => path ?? "";

    /// <summary>How many other players are shown as full figures.</summary>
    [Pending]
    public int ScreenShowNum { get; set; } = 40;

    /// <summary>The hero's own level, which may be better than that of others.</summary>
    [Pending]
    public int GetSelfQualityLevel() => 2;

    [Pending]
    public bool CheckSelfHighQualtiy() => true;

    /// <summary>A player's model in the variant for a level.</summary>
    [Pending]
    public string ModifyPlayerResourcePathByQualitySet(int level, string path) => path;

    /// <summary>The hero shows no better shadow than others.</summary>
    public bool m_forceShadowLow { get; set; }

    /// <summary>0 no shadows, 1 a dark spot under every figure, 2 a true shadow for the hero.</summary>
    [Pending]
    public int GetShadowCondition() => 1;

    [Pending]
    public QualityLevel GetLastQualityLevel() => QualityLevel.High;

    /// <summary>How many effects of attacks may show at once.</summary>
    public int GetMaxSkillFxNum(QualityLevel level) => ConstantsData.GetIntValue(903113 + Math.Min((int)level, (int)QualityLevel.Perfect));
}
