/*
 * Keeps the label of one dropped item. Init must come first, since SetPosition and SetName do
 * nothing visible without its nodes, and Dispose ends the use of the instance.
 */
namespace Client;

/// <summary>The name of something that lies on the ground, in the colour of its quality.</summary>
public sealed class FieldDropItemName : HeadNameLabelBase, IDisposable
{
    private InstanceObject? m_inst;

    public bool Active
    {
        set => m_nameTrans?.SetActive(value);
    }

    public void Init(InstanceObject inst) => (m_inst, m_nameTrans, m_label) = (inst, inst.m_GameObject, inst.m_GameObject?.FindDeep("label"));

    public void SetPosition(Vector3 position) => m_nameTrans?.Position = position;

    public void SetName(ResItem? item)
    {
        if (item != null)
        {
            (m_nameStrNoColor, m_nameStr) = (item.name, BaseUI.GetQualityColorByQuality(item.quality, false) + item.name);
            TarvoUITools.SetLabel(m_label, HeadNameModule.ToLabelColors(m_nameStr));
        }
    }

    /// <summary>
    /// Active works through m_nameTrans, so the node is hidden before the fields are cleared.
    /// </summary>
    public void Dispose()
    {
        Active = false;
        m_inst?.Destroy();
        (m_inst, m_nameTrans, m_label) = (null, null, null);
    }
}
