using Raylib_cs;

namespace Engine;

/// <summary>Plays samples of one channel as they come, and keeps none that were heard. Call <see cref="Update"/> each frame.</summary>
public sealed class SoundStream(int rate) : IDisposable
{
    private readonly Queue<float> _waiting = [];
    private readonly float[] _piece = new float[rate / 5];
    private AudioStream? _stream;

    public void Write(ReadOnlySpan<float> samples)
    {
        if (!Raylib.IsAudioDeviceReady())
        {
            return;
        }
        foreach (var sample in samples)
        {
            _waiting.Enqueue(sample);
        }
    }

    public unsafe void Update()
    {
        if (_waiting.Count == 0 || !Raylib.IsAudioDeviceReady())
        {
            return;
        }
        if (_stream is not { } stream)
        {
            Raylib.SetAudioStreamBufferSizeDefault(_piece.Length);
            _stream = stream = Raylib.LoadAudioStream((uint)rate, 32, 1);
            Raylib.SetAudioStreamBufferSizeDefault(SoundDevice.StreamBuffer);
            Raylib.PlayAudioStream(stream);
        }
        while (_waiting.Count > 0 && Raylib.IsAudioStreamProcessed(stream))
        {
            for (var i = 0; i < _piece.Length; i++)
            {
                _piece[i] = _waiting.TryDequeue(out var sample) ? sample * Sounds.Volume : 0;
            }
            fixed (float* piece = _piece)
            {
                Raylib.UpdateAudioStream(stream, piece, _piece.Length);
            }
        }
    }

    /// <summary>Falls silent. It can be written to again.</summary>
    public void Dispose()
    {
        _waiting.Clear();
        if (_stream is { } stream && Raylib.IsAudioDeviceReady())
        {
            Raylib.UnloadAudioStream(stream);
        }
        _stream = null;
    }
}
