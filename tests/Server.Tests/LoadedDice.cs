namespace Server.Tests;

/// <summary>Dice that roll the best, or the worst.</summary>
internal sealed class LoadedDice : Random
{
    public bool IsUnlucky { get; set; }

    public override int Next(int maxValue) => IsUnlucky ? maxValue - 1 : 0;
}
