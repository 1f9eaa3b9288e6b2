/*
 * Draws random series of bolts and plays them as coroutines on one lamp. The thunder methods and
 * Storm go through Flash, which gets a series from BoltDefinition and hands it to playLightning.
 * BoltDefinition in turn draws from GenerateThunder until the sum of the factors fits. The lamp
 * comes from its field, Init or OnStart; if none is found, the series still run, but light
 * nothing.
 */
namespace Client;

/// <summary>Lets a light flicker like lightning. A series of bolts is as strong as the sum of its factors.</summary>
public sealed class lightningStorm : Component
{
    /// <summary>
    /// Limits in seconds for how long a single bolt lasts.
    /// </summary>
    private const float ShortestBolt = 0.001f, LongestBolt = 0.1f;

    public float lightningInterval = 2;
    public Light? lightningBulb;
    public float defaultIntensity = 0.03f;
    public bool isRaining;
    public int averageThunderLevel = 100, bigThunderLevel = 400, godThunderLevel = 1000;
    public SoundClip?[] thunderRolls = new SoundClip?[3];

    private Node? m_target;

    public List<PlaceSound> thunderSources { get; private set; } = [];

    /// <summary>
    /// The number of bolts is drawn once, then each bolt gets its own duration and factor.
    /// </summary>
    public static List<(float Seconds, int Factor)> GenerateThunder(
        int boltMin, int boltMax, float intervalMin, float intervalMax, int intensityMin, int intensityMax) =>
        [.. Enumerable.Range(0, Dice.Shared.Range(boltMin, boltMax))
            .Select(_ => (Dice.Shared.Range(intervalMin, intervalMax), Dice.Shared.Range(intensityMin, intensityMax)))];

    /// <summary>A series whose strength lies between two levels; any series, if the levels can't be met.</summary>
    public static List<(float Seconds, int Factor)> BoltDefinition(
        int levelMin, int levelMax, int boltMin, int boltMax, float intervalMin, float intervalMax, int intensityMin, int intensityMax)
    {
        // Ends the search when the levels can't be met: the series drawn after 1000 misses is
        // returned whatever its sum.
        const int MostTries = 1000;
        for (var tries = 0; ; tries++)
        {
            var series = GenerateThunder(boltMin, boltMax, intervalMin, intervalMax, intensityMin, intensityMax);
            // Both limits are exclusive. For AverageThunder, with levels 100 and 400, factors 40,
            // 50 and 60 add up to 150 and pass, while three times 30 gives 90 and is drawn again.
            if (series.Sum(bolt => bolt.Factor) is var strength && ((strength > levelMin && strength < levelMax) || tries == MostTries))
            {
                return series;
            }
        }
    }

    public void Init(Node target)
    {
        (m_target, lightningBulb) = (target, Node.Find("lightninghBulb")?.Get<Light>());
        lightningBulb?.Intensity = defaultIntensity;
    }

    public void BigThunder() => Flash(bigThunderLevel, godThunderLevel, 5, 10, 50, 100);

    public void AverageThunder() => Flash(averageThunderLevel, bigThunderLevel, 3, 8, 30, 80);

    public void SmallThunder() => Flash(0, averageThunderLevel, 1, 5, 1, 50);

    public void StartThunder()
    {
        isRaining = true;
        StartRoutine(Storm());
    }

    public void OnLightingThunder()
    {
        m_target?.GetOrAdd<lightningStorm>();
        BigThunder();
    }

    /// <summary>
    /// The lamp's node is on only while a series plays, and off again after its last bolt.
    /// </summary>
    public IEnumerator playLightning(List<(float Seconds, int Factor)> series)
    {
        lightningBulb?.Node.SetActive(true);
        foreach (var (seconds, factor) in series)
        {
            // Factors multiply the resting strength: with 0.03, a factor of 50 gives 1.5 for the
            // length of the bolt.
            lightningBulb?.Intensity = defaultIntensity * factor;
            yield return Wait.Seconds(seconds);
            lightningBulb?.Intensity = defaultIntensity;
        }
        lightningBulb?.Node.SetActive(false);
    }

    protected override void OnStart()
    {
        // A lamp that is already set, by Init for instance, is kept.
        lightningBulb ??= Node.Find("lightninghBulb")?.Get<Light>();
        lightningBulb?.Intensity = defaultIntensity;
        thunderSources = [.. Node.Components.OfType<PlaceSound>()];
        if (isRaining)
        {
            StartThunder();
        }
    }

    private void Flash(int levelMin, int levelMax, int boltMin, int boltMax, int weakest, int strongest) =>
        StartRoutine(playLightning(BoltDefinition(levelMin, levelMax, boltMin, boltMax, ShortestBolt, LongestBolt, weakest, strongest)));

    private IEnumerator Storm()
    {
        // With the default interval of 2 the wait is between 2 and 4 seconds.
        yield return Wait.Seconds(Dice.Shared.Range(lightningInterval, 2 * lightningInterval));
        Flash(0, godThunderLevel, 1, 10, 1, 100);
    }
}
