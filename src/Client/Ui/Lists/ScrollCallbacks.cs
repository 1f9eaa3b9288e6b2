namespace Client;

/// <summary>Fills an item of a batch.</summary>
public delegate void InitBatchCallBack(Node trans, int transIndex);

/// <summary>Fills an item with the data of an index.</summary>
public delegate void InitItemCall(Node trans, int index);

public delegate void SelectItemCall(Node trans, int index);

public delegate void UnSelectItemCall(Node trans, int index);

/// <summary>Fills an item of a kind of template.</summary>
public delegate void ItemShowCallBack(Node trans, int keyIndex, int index);

public delegate void InitMenuItemCall(Node trans, int menuIndex, int itemIndex);

public delegate void HexagonGridBuilder(Node cell, int row, int col);

public delegate void HexagonGridClick(Node cell, int row, int col);
