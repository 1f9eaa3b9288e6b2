namespace Client;

/// <summary>Calls the function that the scripts keep under a number.</summary>
public sealed class CLuaCallBack(int index)
{
    private readonly int m_luaFuncIndex = index;

    /// <summary>A callback of one of the kinds that the client's systems take.</summary>
    /// <exception cref="LuaException">Scripts can't answer this kind.</exception>
    public Delegate GetCallBack(Type type)
    {
        foreach (var form in typeof(CLuaCallBack).GetMethods())
        {
            if (form.Name == nameof(CallBack) && Delegate.CreateDelegate(type, this, form, throwOnBindFailure: false) is { } fitting)
            {
                return fitting;
            }
        }
        throw new LuaException($"a script function can't be a {type.Name}");
    }

    public void CallBack() => Run();

    public void CallBack(EEventType eventId, object? p1, object? p2) => Run([eventId, .. Given(p1, p2)]);

    public void CallBack(object? p1, object? p2) => Run(Given(p1, p2));

    public void CallBack(SCPackage reply) => Run(reply);

    public void CallBack(int errno) => Run(errno);

    public void CallBack(string text) => Run(text);

    private static object[] Given(object? p1, object? p2) => p1 == null ? [] : p2 == null ? [p1] : [p1, p2];

    private void Run(params object[] arguments) => WindowBaseLua.m_luaMgr?.CallLuaFunction("call_func", [m_luaFuncIndex, .. arguments]);
}
