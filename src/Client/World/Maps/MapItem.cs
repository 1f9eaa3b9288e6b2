namespace Client;

/// <summary>A map in a list: its key, its name and its model.</summary>
public sealed record MapItem(string m_key, string m_name, string m_fbxPath);
