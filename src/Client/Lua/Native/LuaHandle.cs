namespace Client;

/// <summary>
/// Keeps a function or table of the scripts. Handles fetched by name are shared and counted; give them back by <see cref="Release"/>. All others
/// may simply be dropped.
/// </summary>
public abstract class LuaHandle
{
    private readonly int _reference;
    private readonly LuaScriptMgr? _machine = LuaScriptMgr.Instance;
    private int _count = 1;
    private bool _isDisposed;

    private protected LuaHandle(int reference) => _reference = reference;

    ~LuaHandle()
    {
        if (!_isDisposed)
        {
            _machine?.FreeLater(_reference);
        }
    }

    /// <summary>The dotted name that it was fetched by.</summary>
    public string name { get; internal set; } = "";

    internal LuaScriptMgr Machine => _isDisposed || _machine is not { IsOpen: true } ? throw new LuaException($"{this} is gone") : _machine;

    public void AddRef() => _count++;

    public void Release()
    {
        if (name.Length > 0 && !_isDisposed && --_count <= 0)
        {
            _machine?.Forget(name);
            Dispose();
        }
    }

    public void Dispose()
    {
        if (!_isDisposed)
        {
            _isDisposed = true;
            GC.SuppressFinalize(this);
            _machine?.Free(_reference);
        }
    }

    public override string ToString() => name.Length > 0 ? name : GetType().Name;

    internal void Push(nint state)
    {
        _ = Machine;
        LuaApi.lua_rawgeti(state, LuaApi.Registry, _reference);
    }
}
