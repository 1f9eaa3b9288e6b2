namespace Server;

/// <summary>
/// The pairs of the duels. A turn goes by how many are left after it: 4 for sixteen fighters, 1 for the final. The first turn pairs the best
/// with the last, so that they meet late.
/// </summary>
internal sealed class Bracket
{
    public const int Turns = 4;

    private readonly List<Pair>[] _turns = [.. Enumerable.Range(0, Turns + 1).Select(_ => new List<Pair>())];

    public static int PairsOf(int turn) => 1 << (turn - 1);

    /// <summary>Empty while it is not drawn.</summary>
    public List<Pair> Of(int turn) => _turns[turn];

    /// <param name="turn">The first one.</param>
    /// <param name="fighters">The best first.</param>
    public void Draw(int turn, IReadOnlyList<Cup.Entrant> fighters)
    {
        var last = PairsOf(turn) * 2;
        _turns[turn] = [.. Enumerable.Range(1, PairsOf(turn))
            .Select(group => new Pair(group, fighters.ElementAtOrDefault(group - 1), fighters.ElementAtOrDefault(last - group), 0, 0))];
    }

    /// <summary>The winners of a turn meet in the next.</summary>
    public void DrawNext(int turn)
    {
        var before = _turns[turn + 1];
        _turns[turn] = [.. Enumerable.Range(1, PairsOf(turn)).Select(group =>
        {
            var other = turn == 3 ? 9 - group : group + PairsOf(turn);
            return new Pair(group, before[group - 1].Winner, before[other - 1].Winner, group, other);
        })];
    }

    /// <param name="Group">Its number in its turn, which is that of its stage.</param>
    /// <param name="One">Null for nobody, as the other.</param>
    /// <param name="From">The pair of the turn before from which he comes; 0 in the first.</param>
    internal sealed record Pair(int Group, Cup.Entrant? One, Cup.Entrant? Other, int From, int OtherFrom)
    {
        /// <summary>Who is alone has won.</summary>
        public Cup.Entrant? Winner { get; set; } = One == null || Other == null ? One ?? Other : null;

        public bool IsFought => One == null || Other == null || Winner != null;

        public Cup.Entrant[] Fighters => [.. new[] { One, Other }.OfType<Cup.Entrant>()];

        public int TeamOf(Cup.Entrant fighter) => fighter == One ? 1 : 2;
    }
}
