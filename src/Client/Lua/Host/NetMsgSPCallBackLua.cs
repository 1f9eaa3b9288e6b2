namespace Client;

/// <summary>Told the number of an error.</summary>
public delegate void NetMsgSPCallBackLua(int errno);
