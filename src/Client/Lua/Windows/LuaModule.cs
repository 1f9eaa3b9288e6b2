/*
 * Passes the life of a window module on to a script object. CreateModule makes that object from
 * the name in RunsAs and calls its first hook; InitModule, Click and OnDisabled forward what
 * happens next, and Destroy lets go of it. Without an object the hooks are skipped and clicks are
 * refused.
 */
namespace Client;

/// <summary>A part of a window that a script runs as an object of its own.</summary>
[ScriptVisible]
public sealed class LuaModule : ModuleRoot
{
    private LuaObj? m_luaModule;

    /// <summary>Lets the script hand its functions to methods of the client.</summary>
    public CLuaCallBackMgr m_luaCallBackMgr { get; } = new();

    public string m_luaFileName { get; private set; } = "";

    public LuaObj? GetLuaObj() => m_luaModule;

    public LuaTable? GetLuaObjForLua() => m_luaModule?.GetLua();

    public override void Click(Node obj) => m_luaModule?.CallFunction("BaseHandleWidgetClick", obj);

    public override void Destroy()
    {
        // With the machine gone the hook can't run, but the reference is dropped and the base
        // cleans up all the same.
        if (LuaScriptMgr.Instance != null)
        {
            m_luaModule?.CallFunction("BaseDestroyModule");
        }
        m_luaModule = null;
        base.Destroy();
    }

    protected override bool MayClick(Node obj) => m_luaModule != null;

    protected override void CreateModule()
    {
        if (m_moduleInfo is not { RunsAs: { Length: > 0 } luaFile })
        {
            return;
        }
        // Any result but a table leaves m_luaModule null, though m_luaFileName is set below.
        if (LuaRootSys.Instance.CreateLuaObject("LuaWindow.Module." + luaFile, Node) is LuaTable table)
        {
            m_luaModule = new(table, luaFile);
        }
        m_luaModule?.CallFunction("BaseCreateModule");
        m_luaFileName = luaFile;
    }

    protected override void InitModule(bool isOpen, int state) => m_luaModule?.CallFunction("BaseInitModule", isOpen, state);

    protected override void OnDisabled()
    {
        if (LuaScriptMgr.Instance != null)
        {
            m_luaModule?.CallFunction("OnDisable");
        }
    }
}
