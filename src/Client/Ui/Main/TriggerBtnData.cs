namespace Client;

/// <summary>A button that runs a function of a script.</summary>
[ScriptVisible]
public sealed class TriggerBtnData(string m_btnName, string m_luaFileName, string m_luaFunctionName)
{
    public string m_btnName = m_btnName;
    public string m_luaFileName = m_luaFileName;
    public string m_luaFunctionName = m_luaFunctionName;
}
