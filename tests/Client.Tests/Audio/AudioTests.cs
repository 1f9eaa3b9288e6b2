using System.Numerics;

namespace Client.Tests;

public sealed class AudioTests(ClientFixture client) : TownTests(client)
{
    private const string Cry = "Voice/Male/s_male_hited_1", Blow = "SFX/swing_light";

    private static AudioSys Audio => AudioSys.Instance;

    [Fact]
    public void A_crowd_neither_roars_nor_drowns_the_heros_own_blows()
    {
        Enter("new");
        var here = Hero!.viewComponent.position;
        for (var i = 40; i > 0; i--)
        {
            Audio.PlayEffect(Cry, here + new Vector3(i, 0, 0));
        }
        _client.Frames();
        Assert.Equal(1, Assert.Single(Playing(Cry)).Position.X - here.X, 3);

        // Others take all the room that there is. Each is a different sound, but for a little: no two are as high.
        for (var i = 0; i < 28; i++)
        {
            Audio.PlayEffect("SFX/thunder", here + new Vector3(9, 0, i));
            _client.Frames(6);
        }
        var crowd = Playing("SFX/thunder");
        Assert.InRange(crowd.Length, 20, 24);
        Assert.Equal(crowd.Length, crowd.Select(voice => voice.Pitch).Distinct().Count());
        Audio.PlayEffect(Blow, here);
        _client.Frames(4);
        var own = Assert.Single(Playing(Blow));
        Assert.Equal((1, 1), (own.Volume, own.Pitch));
        Assert.All(crowd, voice => Assert.InRange(voice.Volume, 0, 0.75f));
        Assert.Equal(crowd.Length - 1, crowd.Count(voice => voice.IsPlaying));
    }

    private static Voice[] Playing(string name) =>
        [.. Sounds.Voices.Where(voice => voice is { IsPlaying: true, IsPaused: false, Volume: > 0 } && voice.Clip.Name.Contains(name))];
}
