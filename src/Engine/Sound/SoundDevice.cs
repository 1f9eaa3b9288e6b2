using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>The loudspeaker. Short sounds are kept decoded; long and repeating ones are decoded on a thread of their own while they play.</summary>
internal sealed partial class SoundDevice
{
    internal const int StreamBuffer = 8192;

    private const int StreamInterval = 40;

    /// <summary>A device takes a piece several times a second.</summary>
    private const int LongestRest = 4000 / StreamInterval;

    private static Task s_closing = Task.CompletedTask;

    private readonly Dictionary<SoundClip, Raylib_cs.Sound> _decoded = [];
    private readonly List<Stream> _streams = [];
    private readonly string[] _threads;
    private readonly Timer _pump;
    private int? _restsFor;

    private SoundDevice(string[] threads)
    {
        _threads = threads;
        _pump = new Timer(_ => Pump(), null, StreamInterval, StreamInterval);
    }

    /// <summary>
    /// It takes nothing any more: the system's sound server has ended, or the device was pulled out. One that has taken nothing yet may only be slow.
    /// </summary>
    public bool IsLost => _restsFor > LongestRest;

    public static SoundDevice? Open()
    {
        if (!s_closing.IsCompleted)
        {
            return null;
        }
        SilenceSystemLibrary();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        var others = Threads();
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            return null;
        }
        Raylib.SetAudioStreamBufferSizeDefault(StreamBuffer);
        return new SoundDevice([.. Threads().Except(others)]);
    }

    public ISoundChannel? Start(SoundClip clip, bool loop)
    {
        if (loop || clip.IsLong)
        {
            try
            {
                return Stream.Open(this, clip, loop);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                Log.WarnOnce($"The sound \"{clip.Name}\" stays silent: {fault.Message}");
                return null;
            }
        }
        if (!_decoded.TryGetValue(clip, out var sound))
        {
            var wave = clip.DecodeWave();
            sound = Raylib.LoadSoundFromWave(wave);
            Raylib.UnloadWave(wave);
            _decoded[clip] = sound;
        }
        return Raylib.IsSoundValid(sound) ? new Sample(Raylib.LoadSoundAlias(sound)) : null;
    }

    public void Close()
    {
        _pump.Dispose();
        lock (_streams)
        {
            foreach (var stream in _streams.ToArray())
            {
                stream.Close();
            }
        }
        foreach (var sound in _decoded.Values)
        {
            Raylib.UnloadSound(sound);
        }
        _decoded.Clear();
        CloseLibrary();
    }

    /// <summary>On a computer without a loudspeaker Linux would print twenty lines about it.</summary>
    internal static unsafe void SilenceSystemLibrary()
    {
        if (OperatingSystem.IsLinux())
        {
            try
            {
                _ = snd_lib_error_set_handler(&Ignore);
            }
            catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
            {
            }
        }
    }

    /// <summary>
    /// On Linux the library's thread waits for a word of the sound server, also of one that has ended, and closing waits for that thread. A signal
    /// that means nothing makes it look up.
    /// </summary>
    private void CloseLibrary()
    {
        const int KillThread = 234, Urgent = 23, Tries = 50;
        if (!OperatingSystem.IsLinux())
        {
            Raylib.CloseAudioDevice();
            return;
        }
        s_closing = Task.Run(Raylib.CloseAudioDevice);
        using var ignored = PosixSignalRegistration.Create((PosixSignal)Urgent, static signal => signal.Cancel = true);
        for (var i = 0; i < Tries && !s_closing.Wait(StreamInterval); i++)
        {
            foreach (var thread in _threads)
            {
                _ = syscall(KillThread, Environment.ProcessId, int.Parse(Path.GetFileName(thread)), Urgent);
            }
        }
    }

    private static string[] Threads() => OperatingSystem.IsLinux() ? Directory.GetDirectories("/proc/self/task") : [];

    [LibraryImport("libc")]
    private static partial nint syscall(nint number, nint process, nint thread, nint signal);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(nint file, int line, nint function, int error, nint format)
    {
    }

    [LibraryImport("libasound.so.2")]
    private static unsafe partial int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void> handler);

    private void Pump()
    {
        lock (_streams)
        {
            _restsFor += _streams.Exists(static stream => stream.IsSounding) ? 1 : 0;
            foreach (var stream in _streams)
            {
                _restsFor = stream.Refill() ? 0 : _restsFor;
            }
        }
    }

    /// <summary>The library pans from 1 (left) to 0 (right).</summary>
    private static float Pan(float side) => 0.5f - Math.Clamp(side, -1, 1) * 0.5f;

    private sealed class Sample(Raylib_cs.Sound sound) : ISoundChannel
    {
        private bool _isStarted;

        public bool IsSounding => Raylib.IsSoundPlaying(sound);

        public void Adjust(float volume, float pitch, float side)
        {
            Raylib.SetSoundVolume(sound, volume);
            Raylib.SetSoundPitch(sound, pitch);
            Raylib.SetSoundPan(sound, Pan(side));
            if (!_isStarted)
            {
                _isStarted = true;
                Raylib.PlaySound(sound);
            }
        }

        public void Pause(bool paused)
        {
            if (paused)
            {
                Raylib.PauseSound(sound);
            }
            else
            {
                Raylib.ResumeSound(sound);
            }
        }

        public void Close()
        {
            Raylib.StopSound(sound);
            Raylib.UnloadSoundAlias(sound);
        }
    }

    private sealed class Stream : ISoundChannel
    {
        private readonly SoundDevice _device;
        private readonly Music _music;
        private readonly GCHandle _data;
        private readonly string? _file;
        private bool _isStarted;

        private Stream(SoundDevice device, Music music, GCHandle data, string? file)
        {
            _device = device;
            _music = music;
            _data = data;
            _file = file;
        }

        public bool IsSounding => Raylib.IsMusicStreamPlaying(_music);

        public static unsafe Stream? Open(SoundDevice device, SoundClip clip, bool loop)
        {
            // The library reads on in this array for as long as the music plays.
            var data = GCHandle.Alloc(clip.Data, GCHandleType.Pinned);
            Span<byte> extension = stackalloc byte[16];
            extension.Clear();
            Encoding.ASCII.TryGetBytes(clip.Extension, extension[..15], out _);
            // The library ends the program when it streams this kind from memory.
            var file = clip.Extension == ".qoa" ? WriteFile(clip) : null;
            lock (device._streams)
            {
                Music music;
                fixed (byte* kind = extension)
                {
                    music = file is not null
                        ? Raylib.LoadMusicStream(file)
                        : Raylib.LoadMusicStreamFromMemory((sbyte*)kind, (byte*)data.AddrOfPinnedObject(), clip.Data.Length);
                }
                if (!Raylib.IsMusicValid(music))
                {
                    Free(data, file);
                    return null;
                }
                if (file is not null && !OperatingSystem.IsWindows())
                {
                    // It is read on all the same, and nothing is left of it where the game is killed.
                    File.Delete(file);
                    file = null;
                }
                music.Looping = loop;
                Stream stream = new(device, music, data, file);
                device._streams.Add(stream);
                return stream;
            }
        }

        /// <summary>True when the device has taken a piece since the last time.</summary>
        public bool Refill()
        {
            var isTaken = IsSounding && Raylib.IsAudioStreamProcessed(_music.Stream);
            if (_isStarted)
            {
                Raylib.UpdateMusicStream(_music);
            }
            return isTaken;
        }

        public void Adjust(float volume, float pitch, float side)
        {
            lock (_device._streams)
            {
                Raylib.SetMusicVolume(_music, volume);
                Raylib.SetMusicPitch(_music, pitch);
                Raylib.SetMusicPan(_music, Pan(side));
                if (!_isStarted)
                {
                    _isStarted = true;
                    Raylib.PlayMusicStream(_music);
                    Raylib.UpdateMusicStream(_music);
                }
            }
        }

        public void Pause(bool paused)
        {
            lock (_device._streams)
            {
                if (paused)
                {
                    Raylib.PauseMusicStream(_music);
                }
                else
                {
                    Raylib.ResumeMusicStream(_music);
                }
            }
        }

        public void Close()
        {
            lock (_device._streams)
            {
                if (_device._streams.Remove(this))
                {
                    Raylib.StopMusicStream(_music);
                    Raylib.UnloadMusicStream(_music);
                    Free(_data, _file);
                }
            }
        }

        private static string WriteFile(SoundClip clip)
        {
            var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + clip.Extension);
            File.WriteAllBytes(file, clip.Data);
            return file;
        }

        private static void Free(GCHandle data, string? file)
        {
            data.Free();
            if (file is not null)
            {
                // Another program may still hold it.
                Files.Delete(file);
            }
        }
    }
}
