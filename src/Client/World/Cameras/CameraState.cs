namespace Client;

/// <summary>What the followed actor does, as far as the camera cares.</summary>
public enum CameraState
{
    RunFollow = 0,
    IdleFollow = 1,
    SkillFollow = 2,
    Free = 3,
}
