using tarvo;

namespace Protocol;

/// <summary>
/// Makes the enciphered messages that stand in frames, and reads them: packages of the game protocol (a packed head with the
/// body behind it) and messages of the directory protocol (one record). Both ends use it, from any thread.
/// </summary>
public static class PackageCodec
{
    public static byte[] Pack(CSPackage package, NetCrypte cipher)
    {
        var buffer = new byte[CprotoDLL.MaxHeadSize];
        var head = new CProto_CSPackageHead(package.head!);
        var size = CprotoDLL.tarvo_proto_head_cs_pack(ref head, buffer);
        var body = package.body?.data;
        if (package.body != null && body == null)
        {
            body = Wire.Encode(package.body);
            package.body.m_isUnused = true;
        }
        return Encipher(buffer, size, body, cipher);
    }

    public static byte[] Pack(SCPackage package, NetCrypte cipher)
    {
        var buffer = new byte[CprotoDLL.MaxHeadSize];
        var head = new CProto_SCPackageHead(package.head!);
        var size = CprotoDLL.tarvo_proto_head_sc_pack(ref head, buffer);
        return Encipher(buffer, size, package.body is { } body ? body.data ?? Wire.Encode(body) : null, cipher);
    }

    /// <summary>Reads a request. The server's half of <see cref="Pack(CSPackage, NetCrypte)"/>.</summary>
    /// <param name="keepsBody">The body stays as it came, so that a damaged one can still be answered.</param>
    /// <exception cref="WireException">The bytes are no request.</exception>
    public static CSPackage UnPackRequest(byte[] data, int offset, int length, NetCrypte cipher, bool keepsBody = false)
    {
        var plain = cipher.Decrypte(data, offset, length);
        var head = new CProto_CSPackageHead();
        var size = (int)CprotoDLL.tarvo_proto_head_cs_unpack(ref head, plain, (uint)plain.Length);
        return new()
        {
            head = head.ToCSPackageHead(),
            body = size >= plain.Length ? null : keepsBody ? new() { data = plain[size..] } : Wire.Decode<CSPackageBody>(plain.AsMemory(size)),
        };
    }

    /// <summary>Reads an answer or push.</summary>
    /// <param name="isForScripts">Which ones scripts read, too: the body as it came is kept for them. Null where there are no scripts.</param>
    /// <exception cref="WireException">The bytes are no answer.</exception>
    public static SCPackage UnPackAnswer(byte[] data, int offset, int length, NetCrypte cipher, Func<SCPackageHead, bool>? isForScripts = null)
    {
        var plain = cipher.Decrypte(data, offset, length);
        var head = new CProto_SCPackageHead();
        var size = (int)CprotoDLL.tarvo_proto_head_sc_unpack(ref head, plain, (uint)plain.Length);
        var package = new SCPackage { head = head.ToSCPackageHead() };
        if (isForScripts?.Invoke(package.head) == true)
        {
            // Scripts take a single byte for no body.
            package.body = plain.Length - size > 1 ? ReadForScripts(plain[size..]) : null;
        }
        else if (size < plain.Length)
        {
            package.body = Wire.Decode<SCPackageBody>(plain.AsMemory(size));
        }
        return package;
    }

    /// <summary>The client's own listeners get the fields, unless only the scripts know the message.</summary>
    private static SCPackageBody ReadForScripts(byte[] data)
    {
        SCPackageBody body;
        try
        {
            body = Wire.Decode<SCPackageBody>(data);
        }
        catch (WireException)
        {
            body = new();
        }
        body.data = data;
        return body;
    }

    public static byte[] Pack(WireRecord message, NetCrypte cipher) => cipher.Encrypte(Wire.Encode(message));

    /// <exception cref="WireException">The bytes are no such message.</exception>
    public static T UnPack<T>(byte[] data, int offset, int length, NetCrypte cipher) where T : WireRecord, new() =>
        Wire.Decode<T>(cipher.Decrypte(data, offset, length));

    private static byte[] Encipher(byte[] head, uint headSize, byte[]? body, NetCrypte cipher)
    {
        var plain = new byte[headSize + (body?.Length ?? 0)];
        Array.Copy(head, plain, headSize);
        body?.CopyTo(plain, headSize);
        return cipher.Encrypte(plain);
    }
}
