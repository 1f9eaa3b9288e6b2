namespace Client;

/// <summary>Plays a sound in place of the last such one.</summary>
public sealed class PlayAudioEffectTrigger : InstantTrigger
{
    protected override void Act() => AudioSys.Instance.PlayUniqueEffect(Row.param3);
}
