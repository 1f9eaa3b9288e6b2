namespace Client;

public static partial class TarvoUITools
{
    private static int s_excuses;

    /// <summary>A node that is asked for and isn't there is logged: for developers, and on the tour.</summary>
    public static bool TellsOfMissing { get; set; }

    /// <summary>Until it is disposed, any node may be missing: for code that fills cells of many kinds.</summary>
    public static Excuse MayBeMissing()
    {
        s_excuses++;
        return default;
    }

    private static Node? Missing(Node? parent, string? name)
    {
        if (TellsOfMissing && s_excuses == 0 && IsThere(parent))
        {
            Log.WarnOnce($"No node \"{name}\" below \"{parent.Name}\" in {FindWindowTrans(parent)?.Name}.");
        }
        return null;
    }

    public readonly struct Excuse : IDisposable
    {
        public void Dispose() => s_excuses--;
    }
}
