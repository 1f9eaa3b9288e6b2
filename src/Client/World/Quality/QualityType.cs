namespace Client;

/// <summary>What the player can set the quality of; the names are also keys of the settings.</summary>
public enum QualityType
{
    PlayerQuality,
    UIQuality,
    SceneQuality,
    ParticleQuality,
    CameraEffect,
    Num,
}
