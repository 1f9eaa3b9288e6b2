namespace Client;

/// <summary>Receives the answer to a request, or a push.</summary>
public delegate void NetMsgCallBack(SCPackage msg);

/// <summary>A request failed, or the client is not connected.</summary>
public delegate void NetMsgFailCallBack();

/// <summary>Receives the failed answer; its head tells the error number.</summary>
public delegate void NetMsgSpecialFailCallBack(SCPackage msg);

/// <summary>A step of signing in has ended.</summary>
public delegate void NetLoginedCallBack(bool bConnected, ulong UID);

public delegate void ServerListCallBack(List<tarvo_dir.SCDirServer>? servers);

/// <summary>Connects and signs in again, or follows when that has worked.</summary>
public delegate void LoginSvrDelegate();

/// <summary>Tells whether the scripts handle a command.</summary>
public delegate bool LuaCMDCheckDelegate(int cmd);

/// <summary>
/// The waiting for answers has changed: 0 nothing is awaited, 1 an answer is awaited, 2 it takes so long that the player should see it.
/// </summary>
public delegate void BlockCallBack(int preState, int curState);
