namespace Client;

/// <summary>A wish for the model of a mount.</summary>
public sealed record RideMountData(ResMount m_MountInfo, bool playFx, float scale);
