/*
 * Identifies a cached template by its full path alone: equality and hash ignore kind and name, so
 * a key made from those matches one made from the same path.
 */
namespace Client;

/// <summary>Names a cached template. Two kinds that share a folder share their templates.</summary>
public readonly struct RessKey : IEquatable<RessKey>
{
    public readonly RessType m_type;
    public readonly string m_ressName;
    public readonly string m_fullPath;

    public RessKey(RessType type, string ressName)
    {
        m_type = type;
        m_ressName = ressName;
        // Worked out once here, so comparing and hashing need not build it again.
        m_fullPath = ResourceMgr.GetRessTypePath(type, ressName);
    }

    public RessKey(string fullPath)
    {
        m_type = RessType.RT_None;
        m_ressName = "";
        m_fullPath = fullPath;
    }

    public bool Equals(RessKey other) => m_fullPath == other.m_fullPath;

    public override bool Equals(object? obj) => obj is RessKey other && Equals(other);

    public override int GetHashCode() => m_fullPath.GetHashCode();
}
