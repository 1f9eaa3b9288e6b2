namespace Client;

/// <summary>A label of <see cref="CommonHeadModule"/>, and what it says.</summary>
public abstract class ActorLableBase
{
    public Node? m_nameTrans;
    public string m_nameStr = "", m_nameStrNoColor = "";

    /// <summary>A townsman's trade.</summary>
    public string? m_title;
}
