using tarvo;

namespace Client;

/// <summary>Receives an answer or a push, on the main thread.</summary>
public delegate void NetMsgCallBack(SCPackage msg);

/// <summary>A request failed, was dropped or found no connection.</summary>
public delegate void NetMsgFailCallBack();

/// <summary>The same, with the answer that failed; its head holds the error number.</summary>
public delegate void NetMsgSpecialFailCallBack(SCPackage msg);
