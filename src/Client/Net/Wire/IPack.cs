namespace Client;

/// <summary>One message on its way: what it is and how it becomes the bytes of a frame, or comes out of them.</summary>
public interface IPack
{
    /// <summary>What the server says first on a new connection; 0 when it accepts the login token.</summary>
    int ErrorID { get; set; }

    /// <summary>A received message is present.</summary>
    bool HasData { get; }

    /// <exception cref="WireException">The bytes are no such message.</exception>
    void UnPack(byte[] data, int offset, int length);

    /// <exception cref="WireException">The message is too long for a frame.</exception>
    byte[] PackMsg();
}
