using System.Text;

namespace Engine;

/// <summary>A file that is used as it is: text, or bytes of the client's own.</summary>
public sealed class TextAsset(string name, byte[] bytes) : EngineObject
{
    public string Name { get; } = name;

    public byte[] Bytes { get; } = bytes;

    public string Text => Encoding.UTF8.GetString(Bytes);
}
