namespace Client;

/// <summary>What is heard where many sounds come at once: the hero and what is near him before all others. Callers need not hold back.</summary>
public sealed partial class AudioSys
{
    /// <summary>Within so many seconds the same sound again is no other one, only a louder one.</summary>
    private const float Instant = 0.06f;

    /// <summary>A sound that gives way to another one doesn't break off.</summary>
    private const float GiveWay = 0.03f;

    /// <summary>So far he strikes, and is struck: nearly all that sounds within it is about him.</summary>
    private const float Reach = 4;

    /// <summary>How much people differ in pitch.</summary>
    private const float Variety = 0.16f;

    private int _others;

    private bool IsHeard(AudioEvent sound)
    {
        var rivals = _events.FindAll(other => other.Group == sound.Group && other is { IsPassing: true, IsEnding: false });
        if (sound.IsPassing && rivals.Find(other => other.Name == sound.Name && sound.AskedAt - other.AskedAt < Instant) is { } same)
        {
            // Both are one, as loud and near as the nearer.
            if (FromHero(sound) < FromHero(same))
            {
                (same.Position, same.Volume) = (sound.Position, sound.Volume);
            }
            return false;
        }
        if (!sound.Group.HasRoom)
        {
            if (rivals.MaxBy(FromHero) is not { } farthest || FromHero(farthest) <= FromHero(sound))
            {
                return false;
            }
            farthest.Stop(GiveWay);
        }
        if (!sound.IsPassing)
        {
            return true;
        }
        if (FromHero(sound) > Reach)
        {
            sound.Volume /= MathF.Sqrt(1 + rivals.Count);
        }
        if (FromHero(sound) > 0)
        {
            // The golden section spreads any number of them evenly.
            sound.Pitch = 1 + Variety * (_others++ * 0.618f % 1 - 0.5f);
        }
        return true;
    }

    /// <summary>Metres; 0 for his own sounds and for what has no place.</summary>
    private static float FromHero(AudioEvent sound) =>
        sound.Position is { } place && ActorManager.Instance?.GetHeroActor()?.viewComponent is { } hero ? Vector3.Distance(place, hero.position) : 0;
}
