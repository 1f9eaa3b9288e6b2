namespace Client;

/// <summary>A label in the scene: the nodes that are written to, and what they show.</summary>
public abstract class HeadNameLabelBase
{
    /// <summary>The root of the label.</summary>
    public Node? m_nameTrans;

    /// <summary>What carries the name.</summary>
    public Node? m_label;

    /// <summary>The name, with its colour.</summary>
    public string m_nameStr = "";

    /// <summary>The name alone.</summary>
    public string m_nameStrNoColor = "";

    /// <summary>A title that belongs to the place, not to the person.</summary>
    public string? m_title;

    /// <summary>Turns it to the camera, as large as at any other distance.</summary>
    public void SetNameLableScale(Node? camera)
    {
        if (!EngineObject.IsGone(m_nameTrans) && !EngineObject.IsGone(camera))
        {
            HeadObjectSys.Instance.FaceCamera(m_nameTrans!, camera!);
        }
    }
}
