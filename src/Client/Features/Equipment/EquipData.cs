namespace Client;

/// <summary>One piece of equipment.</summary>
[Pending]
public sealed class EquipData(int id)
{
    /// <summary>The item that it is.</summary>
    public int m_ID { get; } = id;

    /// <summary>The item's row.</summary>
    public ResItem? m_tableData => TableLoader.Instance.Find<ResItem>(m_ID);
}
