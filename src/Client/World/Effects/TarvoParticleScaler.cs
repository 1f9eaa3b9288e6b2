namespace Client;

/// <summary>Fits the particles below it to the size at which they are shown.</summary>
public sealed class TarvoParticleScaler : Component
{
    private List<ParticleDescriber>? describers;

    public readonly record struct ParticleDescriber(ParticleSystem particle, float startSize);

    /// <summary>Counted from the sizes that they had at first.</summary>
    public void ScaleParticles(float scale)
    {
        OnStart();
        foreach (var (particle, startSize) in describers!)
        {
            particle.StartSize = startSize * scale;
        }
    }

    protected override void OnStart() =>
        describers ??= [.. Node.GetAllBelow<ParticleSystem>(withInactive: true).Select(particle => new ParticleDescriber(particle, particle.StartSize))];
}
