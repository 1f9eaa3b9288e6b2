namespace Client.Tests;

/// <summary>The clock of client and server. It moves only with the frames of the test.</summary>
public sealed class MadeUpTime : TimeProvider
{
    /// <summary>Where each world begins: a Monday, at noon by the server's wall.</summary>
    public static readonly DateTimeOffset Start = new(2030, 1, 7, 12, 0, 0, TimeSpan.FromHours(8));

    public DateTimeOffset Now { get; set; } = Start;

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.CreateCustomTimeZone("made up", Start.Offset, null, null);

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();

    public override long GetTimestamp() => Now.UtcTicks;
}
