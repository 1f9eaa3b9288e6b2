namespace Client;

/// <summary>Game systems that are written as scripts.</summary>
public partial class LuaRootSys
{
    public void AddLuaSystem(string name)
    {
        if (!m_luaCtrls.ContainsKey(name))
        {
            // One whose script is damaged stays unknown, so that loading can be tried again.
            CallFunction("AddLuaGameSys", name);
            m_luaCtrls[name] = new(name);
        }
    }

    /// <summary>The system of that name, or null when the scripts have none.</summary>
    public LuaSystemRoot? GetLuaSystem(string? name)
    {
        if (string.IsNullOrEmpty(name))
        {
            return null;
        }
        if (!m_luaCtrls.TryGetValue(name, out var system) && m_luaMgr?.CallLuaFunction("GameManager.GetLuaGameSys", name)?.FirstOrDefault() != null)
        {
            m_luaCtrls.Add(name, system = new(name));
        }
        return system;
    }

    public void InitLuaData()
    {
        foreach (var system in m_luaCtrls.Values)
        {
            system.InitLuaData();
        }
    }
}
