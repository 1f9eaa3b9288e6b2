namespace Client;

/// <summary>An actor's animations by name, also before its model is there.</summary>
[Pending]
public sealed class AnimationContext
{
    public void SetAnimator(AnimationController? controller, bool isChange) { }

    public void PlayDizziness(bool isPlay) { }

    public void PauseAnimation() { }

    public void ResumeAnimation() { }
}
