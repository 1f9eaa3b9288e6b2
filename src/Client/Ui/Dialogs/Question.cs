namespace Client;

/// <summary>
/// Something that waits for the player's answer, and the window in which he reads it. <see cref="QuestionSys"/> decides when that is, and ends it once.
/// </summary>
/// <param name="window">It shows one question at a time.</param>
/// <param name="answer">
/// Learns yes or no, or null when he has closed it unanswered, or nobody waits any more. A window that tells the server by itself needs none, and
/// closes itself.
/// </param>
public sealed class Question(TarvoWindowEnum window, Action<bool?>? answer = null)
{
    private const double SecondsToAnswer = 20;

    public readonly TarvoWindowEnum Window = window;
    public readonly Action<bool?>? Answer = answer;

    /// <summary>Tells it from the others of its window. The same once more takes the earlier one's place.</summary>
    public string Text { get; init; } = "";

    /// <summary>The state in which the window opens.</summary>
    public int State { get; init; }

    /// <summary>Makes the window's settings ready for each opening, with the seconds that are left (0 for no end), and gives its parameters.</summary>
    public Func<int, object?>? Fill { get; set; }

    /// <summary>By <see cref="Clock.RealTime"/>. It also runs out while the player can't see it.</summary>
    public double Ends { get; set; } = double.PositiveInfinity;

    /// <summary>For what nobody else ends: how long he may think from when he first sees it.</summary>
    public int Seconds { get; set; }

    public bool IsSilenceYes { get; init; }

    /// <summary>Whether somebody still waits for the answer.</summary>
    public Func<bool>? IsWanted { get; init; }

    /// <summary>It is about what the player does himself, and goes with its window, whatever closes that.</summary>
    public bool IsOwn { get; init; }

    /// <summary>It has no end, and yet can't wait until a fight or a talk is over.</summary>
    public bool IsForFights { get; init; }

    /// <summary>The game goes on round it: it stays above all that opens later, and keeps nothing back. The last one shows first.</summary>
    public bool IsSmall { get; init; }

    public bool WasSeen { get; set; }

    /// <summary>Since when the player sees it, by <see cref="Clock.RealTime"/>.</summary>
    public double ShownAt { get; set; }

    /// <summary>For how many seconds he had seen it before it closed and came back.</summary>
    public double SeenBefore { get; set; }

    /// <summary>Who lets it stand for long leaves it for later: what waits for his answer then goes on without it.</summary>
    public bool IsAnswerDue => SeenBefore + Clock.RealTime - ShownAt < SecondsToAnswer;

    /// <summary>It lies over one that the player was about to answer, and whose buttons stand where its own do.</summary>
    public bool CoversAnother { get; set; }

    /// <summary>It has only just come up: a click now was meant for what it covers.</summary>
    public bool IsFresh => !IsOwn && Clock.RealTime < ShownAt + (CoversAnother ? LateClick.SecondsToSee : QuestionSys.Pause);

    public bool HasEnd => Seconds > 0 || double.IsFinite(Ends);
}
