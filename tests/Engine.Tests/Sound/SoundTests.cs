/*
 * Checks the length of clips, the life of voices and their loudness without real sound output.
 * Some tests go through the shared Sounds, others drive a single Voice with a Loudspeaker whose
 * state the test controls. Time is handed to Update in seconds, so nothing has to wait. Dispose
 * stops all voices and updates once, so that none reaches the next test.
 */
namespace EngineTests.Sound;

public sealed class SoundTests : IDisposable
{
    public void Dispose()
    {
        Sounds.StopAll();
        Sounds.Update(0);
    }

    [Fact]
    public void Clips_know_their_length_and_damaged_ones_stay_silent()
    {
        // 11025 samples at 22050 a second last 0.5 s. The cut version keeps the 44 bytes of header
        // and 11024 bytes of sound, which is 5512 samples of two bytes, or 0.25 s.
        SoundClip clip = new("tone", new float[11025], 1, 22050);
        Assert.Equal(0.5f, clip.Length, 3);
        // A file that was cut off plays what is left of it.
        Assert.Equal(0.25f, new SoundClip("cut", ".wav", clip.Data[..(44 + 11024)]).Length, 2);
        Assert.Equal(0, new SoundClip("noise", ".wav", [1, 2, 3]).Length);
        Assert.Equal(0, new SoundClip("noise", ".ogg", new byte[200]).Length);
    }

    [Fact]
    public void Sounds_end_by_the_clock_without_a_device()
    {
        SoundClip clip = new("tone", new float[22050], 1, 22050);
        List<string> ended = [];
        var slow = Sounds.Play(clip);
        // At this pitch the clip of 1 s lasts 1 / 0.4 = 2.5 s, so it ends after "next", which is
        // over at about 2 s. The loop below runs for 2.7 s.
        slow.Pitch = 0.4f;
        slow.Ended = () => ended.Add("slow");
        // The handler starts another sound while Sounds.Update is at work, so the list of voices
        // must bear being changed then.
        Sounds.Play(clip).Ended = () =>
        {
            ended.Add("plain");
            Sounds.Play(clip).Ended = () => ended.Add("next");
        };
        Voice loop = Sounds.Play(clip, loop: true), stopped = Sounds.Play(clip), paused = Sounds.Play(clip);
        stopped.Ended = () => ended.Add("stopped");
        paused.Pause();
        // Stopping by hand does not call Ended, which is why "stopped" is missing from the list
        // below.
        stopped.Stop();
        for (var i = 0; i < 27; i++)
        {
            Sounds.Update(0.1f);
        }
        Assert.Equal(["plain", "next", "slow"], ended);
        Assert.True(loop.IsPlaying && paused.IsPlaying && !stopped.IsPlaying);
        Assert.Equal([loop, paused], Sounds.Voices);
    }

    [Fact]
    public void A_sound_is_played_to_its_end_also_where_a_frame_takes_longer_than_it()
    {
        Loudspeaker device = new();
        Voice voice = new(new("tick", new float[500], 1, 10000), false, device);
        // The clip lasts 0.05 s and each update 0.2 s. By the clock alone it would be over after
        // the first one, but the voice waits as long as the device is sounding.
        bool IsGoingOn() => voice.Update(0.2f, default, Quaternion.Identity, 1);
        Assert.True(IsGoingOn() && IsGoingOn());
        device.IsSounding = false;
        Assert.False(IsGoingOn());
        Assert.True(device.IsClosed);

        // One that has died never says that it is done.
        voice = new(voice.Clip, false, new Loudspeaker());
        // The device goes on claiming to sound, so the voice gives it up by itself at the fourth
        // update, after 0.8 s.
        Assert.Equal(4, Enumerable.Range(1, 9).First(_ => !IsGoingOn()));
    }

    [Fact]
    public void A_loop_goes_on_at_another_device_but_not_while_it_is_paused()
    {
        Loudspeaker lost = new(), next = new();
        Voice voice = new(new("river", new float[500], 1, 10000), true, lost);
        bool IsGoingOn() => voice.Update(0.2f, default, Quaternion.Identity, 1);
        Assert.True(IsGoingOn() && lost.HasBegun);
        voice.Pause();
        // Losing the device closes the old channel but does not end the voice.
        voice.Connect(null);
        Assert.True(IsGoingOn() && lost.IsClosed);
        voice.Connect(next);
        // A new channel must stay untouched while the voice is paused, or the loop would be heard.
        Assert.True(IsGoingOn() && !next.HasBegun);
        voice.Pause(false);
        Assert.True(IsGoingOn() && next.HasBegun);
    }

    [Fact]
    public void What_would_be_too_loud_together_is_turned_down_for_a_moment()
    {
        SoundClip blow = new("blow", new float[2000], 1, 10000);
        Sounds.Play(blow);
        Sounds.Play(blow);
        Sounds.Update(0.02f);
        // Two blows together still fit, so nothing is turned down. With thirty more, Room falls
        // and lowers the sound.
        Assert.Equal(1, Sounds.Room);
        for (var i = 0; i < 30; i++)
        {
            Sounds.Play(blow);
        }
        Sounds.Update(0.02f);
        Assert.InRange(Sounds.Room, 0.1f, 0.4f);
        // This second is longer than the blows of 0.2 s, so Room has time to rise again.
        for (var i = 0; i < 50; i++)
        {
            Sounds.Update(0.02f);
        }
        Assert.InRange(Sounds.Room, 0.99f, 1);
    }

    /// <summary>
    /// Up to the near distance of 12 a sound has full loudness, and beyond 40 it is silent. The
    /// listener looks along +z with +x to the right, which counts as side 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 3, 1, 0)]
    [InlineData(10, 0, 0, 1, 1)]
    [InlineData(-10, 0, 0, 1, -1)]
    [InlineData(0, 0, 50, 0, 0)]
    public void Places_are_heard_by_distance_and_side(float x, float y, float z, int loudness, int side)
    {
        Voice voice = new(new("tone", new float[100], 1, 100), false, null) { SpatialBlend = 1, NearDistance = 12, FarDistance = 40 };
        (var heard, var from) = voice.Hear(new(x, y, z), Quaternion.Identity);
        Assert.Equal(loudness, heard, 3);
        // Rounding comes first because a turn by 180 degrees leaves a tiny remainder, and Sign
        // would take that for a side.
        Assert.Equal(side, Math.Sign(MathF.Round(from, 3)));
        // Who turns round hears it from the other side.
        Assert.Equal(-side, Math.Sign(MathF.Round(voice.Hear(new(x, y, z), Geometry.Rotation(0, 180, 0)).Side, 3)));
    }

    /// <summary>
    /// Claims to sound until a test says otherwise. HasBegun is set by the first Adjust, so it
    /// shows whether a voice has used the channel.
    /// </summary>
    private sealed class Loudspeaker : ISoundChannel
    {
        public bool IsSounding { get; set; } = true;

        public bool HasBegun { get; private set; }

        public bool IsClosed { get; private set; }

        public void Adjust(float volume, float pitch, float side) => HasBegun = true;

        public void Pause(bool paused)
        {
        }

        public void Close() => IsClosed = true;
    }
}
