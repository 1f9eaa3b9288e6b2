using System.Text;

namespace Client;

/// <summary>One builder of the <see cref="TarvoString"/> pool.</summary>
public sealed class TarvoStringStruct
{
    public readonly StringBuilder m_sb = new();
    public bool m_inUse = true;
}
