namespace Client;

/// <summary>An article of the operator: when it shows (server time in seconds since 1970), and what it says.</summary>
public sealed class ANotice
{
    public int id;
    public string title = "";
    public int timeBegin;
    public int timeEnd;
    public string context = "";

    /// <summary>Higher ranks come first.</summary>
    public int rank;

    /// <summary>1 marks a new one.</summary>
    public int status;
}
