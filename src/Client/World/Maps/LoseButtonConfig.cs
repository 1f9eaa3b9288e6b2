namespace Client;

/// <summary>One way to go on after a lost fight.</summary>
public sealed class LoseButtonConfig
{
    public string title = "";
    public string footerStr = "";
    public bool isQuit;

    /// <summary>What it costs.</summary>
    public ResReviveItem? revive;

    /// <summary>How often it was used.</summary>
    public int spendTime;

    public Action? clickAction;

    /// <summary>Seconds, after which <see cref="timeoutAction"/> runs.</summary>
    public int countDown;

    public bool disableDuringCount;
    public Action? timeoutAction;
    public RevieType reviveType;
    public int totalCost;
}
