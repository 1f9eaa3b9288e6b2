namespace Client;

/// <summary>
/// Lets a script call a method of an object by its name with functions among the arguments. The scripts keep those functions under numbers until
/// they are cleared.
/// </summary>
[ScriptVisible, ScriptLibrary]
public sealed class CLuaCallBackMgr
{
    private readonly List<int> m_callBackList = [];

    public static CLuaCallBackMgr New() => new();

    /// <summary>Calls the method, if the object or class has one of that name that scripts may use.</summary>
    public void AddCallBack(object target, string functionName, LuaTable paramArray)
    {
        var arguments = new object?[paramArray.Length];
        for (var i = 0; i < arguments.Length; i++)
        {
            arguments[i] = paramArray[i + 1];
        }
        ScriptMembers.TryCall(target, functionName, arguments, (argument, type) => argument is LuaFunction function ? Register(function, type) : argument);
    }

    public void ClearCallBack()
    {
        m_callBackList.ForEach(index => WindowBaseLua.m_luaMgr?.CallLuaFunction("unregister_func", index));
        m_callBackList.Clear();
    }

    private Delegate Register(LuaFunction function, Type type)
    {
        var index = WindowBaseLua.m_luaMgr?.CallLuaFunction("register_func", function)?.FirstOrDefault() is double number
            ? (int)number
            : throw new LuaException("register_func gave no number");
        m_callBackList.Add(index);
        return new CLuaCallBack(index).GetCallBack(type);
    }
}
