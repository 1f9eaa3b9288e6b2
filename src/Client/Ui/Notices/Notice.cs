namespace Client;

/// <summary>The notices of one type, and what their owner does when the player answers one. Callbacks get its place in the list.</summary>
[ScriptVisible]
public sealed class Notice(int type)
{
    public int type = type;
    public List<NoticeItem> itemList = [];
    public string acceptBtnStr = "";
    public string rejectBtnStr = "";
    public Action<int>? acceptCB;
    public Action<int>? rejectCB;
    public Action? clearCB;

    /// <summary>An accepted notice goes.</summary>
    public bool isRemove = true;

    public int Count => itemList.Count;
}
