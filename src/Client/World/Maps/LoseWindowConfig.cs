namespace Client;

/// <summary>Why a fight was lost.</summary>
public enum LoseCause
{
    GetKilled = 0,
    TaskFailure = 1,
    TimeOut = 2,
}

/// <summary>What the window after a lost fight says and offers.</summary>
public sealed class LoseWindowConfig
{
    public string subTitle = "";

    /// <summary>The title of whoever won.</summary>
    public string touxianStr = "";

    public List<LoseButtonConfig> buttonConfigs = [];
}
