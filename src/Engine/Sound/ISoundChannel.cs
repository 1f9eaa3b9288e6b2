namespace Engine;

/// <summary>A sound on its way to the loudspeaker.</summary>
internal interface ISoundChannel
{
    /// <summary>False when all of it was played.</summary>
    bool IsSounding { get; }

    /// <param name="volume">0 to 1 or a little above.</param>
    /// <param name="pitch">1 as recorded.</param>
    /// <param name="side">From -1 (left) to 1 (right).</param>
    void Adjust(float volume, float pitch, float side);

    void Pause(bool paused);

    void Close();
}
