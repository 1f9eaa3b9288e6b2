namespace Client;

/// <summary>A function of a script that takes nothing and gives nothing.</summary>
public delegate void BaseLuaCallBack();
