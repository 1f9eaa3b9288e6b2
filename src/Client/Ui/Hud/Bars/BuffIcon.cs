namespace Client;

/// <summary>A place in the row of the hero's buffs. The script that keeps the row says which buff stands in it.</summary>
[ScriptVisible]
public sealed class BuffIcon : Component
{
    private const int Debuff = 1;

    /// <summary>Its name and what it does.</summary>
    public string Description { get; private set; } = "";

    /// <param name="id">One that no table has leaves the place empty.</param>
    public void Show(int id)
    {
        var row = TableLoader.Instance.Find<ResBuff>(id);
        Node.SetActive(row != null);
        if (row != null)
        {
            Description = $"{row.detailTitle}: {row.detailText}";
            BaseUI.LoadUISprite(Node.Find("icon"), row.buffico);
            Node.Get<Widget>()!.Color = BaseUI.HexToColor(row.buffkind == Debuff ? "b02a1c" : "3f8a34");
        }
    }
}
