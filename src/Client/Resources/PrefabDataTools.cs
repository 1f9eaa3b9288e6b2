namespace Client;

/// <summary>Adapts interface templates to a language by stored data.</summary>
public static class PrefabDataTools
{
    /// <summary>Holds prepared copies of templates; none until the first one is made.</summary>
    public static Node? m_UITemp;

    /// <summary>The template with the data of the current language applied, or itself when there are none.</summary>
    [Pending]
    public static EngineObject? ApplyPrefabDataForResource(string name, EngineObject? template, bool childNeedClone) => template;
}
