namespace Client;

/// <summary>A kind of news that the game may send while it is not running.</summary>
public sealed class PushItemData(string name = "", bool isOn = false)
{
    /// <summary>What the player reads, and its tag at the push service.</summary>
    public string m_name = name;
    public bool m_isOn = isOn;
}
