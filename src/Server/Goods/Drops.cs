namespace Server;

/// <summary>Rolls the tables of drops.</summary>
public static class Drops
{
    /// <summary>Draws one of the choices, each as likely as its weight.</summary>
    /// <exception cref="InvalidOperationException">None has any weight.</exception>
    public static T Pick<T>(this Random dice, IReadOnlyCollection<T> choices, Func<T, int> weight)
    {
        var roll = dice.Next(choices.Sum(weight));
        return choices.First(choice => (roll -= weight(choice)) < 0);
    }

    /// <summary>One line of a row, by weight, so many times.</summary>
    public static List<Lot> Draw(this Random dice, ValueDrop row, int times = 1) =>
        [.. Enumerable.Range(0, times).Select(_ => dice.Pick(row.items, line => line.weight)).Select(line => new Lot(line.id, line.num))];
}
