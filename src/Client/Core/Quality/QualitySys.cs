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
}
