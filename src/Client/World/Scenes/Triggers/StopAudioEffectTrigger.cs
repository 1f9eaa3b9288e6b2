namespace Client;

/// <summary>Stops the sound that a trigger has begun.</summary>
public sealed class StopAudioEffectTrigger : InstantTrigger
{
    protected override void Act() => AudioSys.Instance.StopUniqueEffect();
}
