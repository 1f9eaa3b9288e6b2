using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Listens for as long as it is open: to the system's microphone, or to a recording that stands in for it.</summary>
public sealed partial class Microphone : IDisposable
{
    private const string Library = "libasound.so.2";
    private const int Capture = 1, NonBlocking = 1, Signed16 = 2, Interleaved = 3, BufferMicroseconds = 500_000, NothingYet = -11;

    private readonly float[]? _recording;
    private readonly double _openedAt = Clock.RealTime;
    private readonly int _rate;
    private nint _device;
    private long _given;
    private bool _isOpen = true;

    private Microphone(int rate, float[]? recording, nint device)
    {
        (_rate, _recording, _device) = (rate, recording, device);
        OpenCount++;
    }

    /// <summary>Is heard, again and again, in place of the device.</summary>
    public static SoundClip? StandIn { get; set; }

    public static int OpenCount { get; private set; }

    /// <summary>Null on a machine without one.</summary>
    public static Microphone? Open(int rate)
    {
        if (StandIn != null)
        {
            return StandIn.Samples(rate) is [_, ..] samples ? new(rate, samples, 0) : null;
        }
        if (!NativeLibrary.TryLoad(Library, out _))
        {
            return null;
        }
        SoundDevice.SilenceSystemLibrary();
        if (snd_pcm_open(out var device, "default", Capture, NonBlocking) < 0)
        {
            return null;
        }
        if (snd_pcm_set_params(device, Signed16, Interleaved, 1, (uint)rate, 1, BufferMicroseconds) < 0 || snd_pcm_start(device) < 0)
        {
            _ = snd_pcm_close(device);
            return null;
        }
        return new(rate, null, device);
    }

    /// <summary>Adds what was heard since the last call, in -1..1. It never waits.</summary>
    public void Read(List<float> into)
    {
        for (var due = (long)((Clock.RealTime - _openedAt) * _rate); _isOpen && _recording != null && _given < due; _given++)
        {
            into.Add(_recording[_given % _recording.Length]);
        }
        Span<short> buffer = stackalloc short[1024];
        while (_device != 0)
        {
            var count = (int)snd_pcm_readi(_device, buffer, (nuint)buffer.Length);
            if (count < 0 && count != NothingYet && snd_pcm_recover(_device, count, 1) == 0)
            {
                _ = snd_pcm_start(_device);
            }
            if (count <= 0)
            {
                return;
            }
            foreach (var sample in buffer[..count])
            {
                into.Add(sample / 32768f);
            }
        }
    }

    public void Dispose()
    {
        if (_device != 0)
        {
            _ = snd_pcm_close(_device);
        }
        OpenCount -= _isOpen ? 1 : 0;
        (_device, _isOpen) = (0, false);
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int snd_pcm_open(out nint device, string name, int direction, int mode);

    [LibraryImport(Library)]
    private static partial int snd_pcm_set_params(nint device, int format, int access, uint channels, uint rate, int mayResample, uint microseconds);

    [LibraryImport(Library)]
    private static partial int snd_pcm_start(nint device);

    [LibraryImport(Library)]
    private static partial nint snd_pcm_readi(nint device, Span<short> buffer, nuint count);

    [LibraryImport(Library)]
    private static partial int snd_pcm_recover(nint device, int error, int silent);

    [LibraryImport(Library)]
    private static partial int snd_pcm_close(nint device);
}
