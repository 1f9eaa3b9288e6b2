namespace Client;

/// <summary>A module that a window has registered.</summary>
public sealed class ModuleInfo(ModuleType moduleType, string runsAs, bool isScript)
{
    public readonly ModuleType m_moduleType = moduleType;

    /// <summary>The class or script that runs it.</summary>
    public readonly string RunsAs = runsAs;

    public readonly bool IsScript = isScript;

    /// <summary>The node that carries it; empty for the window's own.</summary>
    public string m_nodeName = "";

    /// <summary>Its node comes from a template of its own.</summary>
    public bool m_isNeedLoadRes;

    public ModuleRoot? m_moduleRoot;
}
