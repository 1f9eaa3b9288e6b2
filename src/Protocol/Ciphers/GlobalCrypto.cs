using System.Buffers.Binary;
using System.IO.Compression;

namespace Protocol;

/// <summary>
/// The cipher of the data files that ship beside the game or that it writes. Whoever sets other keys sets them for all later
/// callers; a call that runs goes on with those that it began with.
/// </summary>
public static class GlobalCrypto
{
    /// <summary>More than this is no program file of ours.</summary>
    private const uint MaxInflated = 256 << 20;

    private static volatile NetCrypte? m_netCrypte;

    private static NetCrypte Cipher => m_netCrypte ??= NetCrypte.ForFiles();

    public static void InitCry(string iv, string key) => m_netCrypte = NetCrypte.ForFiles(iv, key);

    public static byte[] Encrypte(byte[] inByte) => Cipher.Encrypte(inByte);

    public static byte[] Encrypte(byte[] inByte, int len) => Cipher.Encrypte(inByte, len);

    /// <exception cref="WireException">The bytes were not enciphered with the present keys. So do all that decipher.</exception>
    public static byte[] Decrypte(byte[] b) => Cipher.Decrypte(b);

    public static byte[] Decrypte(byte[] b, int inoffset, int inlength) => Cipher.Decrypte(b, inoffset, inlength);

    /// <summary>The plain bytes with zeros behind them; <paramref name="len"/> tells how many count.</summary>
    public static byte[] Decrypte(byte[] b, out int len) => Cipher.Decrypte(b, out len);

    /// <param name="ilen">How many bytes of the input to take; 0 means all.</param>
    /// <exception cref="InvalidDataException">The bytes are no zlib stream.</exception>
    public static byte[] Decompress(byte[] input, int ilen = 0)
    {
        var length = ilen == 0 ? input.Length : ilen;
        using var inflated = new MemoryStream(length * 5);
        using var stream = new ZLibStream(new MemoryStream(input, 0, length), CompressionMode.Decompress);
        stream.CopyTo(inflated);
        return inflated.ToArray();
    }

    /// <summary>Reads a file that was packed and then enciphered: two lengths and the ciphertext.</summary>
    /// <param name="normalCrypte">With the keys of program files in place of the data files' keys.</param>
    /// <exception cref="WireException">The file is damaged or was made with other keys.</exception>
    public static byte[]? LoadDLL(Stream? stream, bool normalCrypte)
    {
        if (stream == null)
        {
            return null;
        }
        var cipher = normalCrypte ? NetCrypte.ForFiles(CipherKeys.Current.PatchIV, CipherKeys.Current.PatchKey) : Cipher;
        try
        {
            var lengths = new byte[8];
            stream.ReadExactly(lengths);
            var inflatedLength = BinaryPrimitives.ReadUInt32BigEndian(lengths);
            var packedLength = BinaryPrimitives.ReadUInt32BigEndian(lengths.AsSpan(4));
            if (inflatedLength > MaxInflated || packedLength > inflatedLength)
            {
                throw new WireException($"a packed file claims {packedLength} and {inflatedLength} bytes");
            }
            using var plain = new System.Security.Cryptography.CryptoStream(
                stream, cipher.GetCryptoTransform(), System.Security.Cryptography.CryptoStreamMode.Read, leaveOpen: true);
            var packed = new byte[packedLength];
            plain.ReadExactly(packed);
            using var inflate = new ZLibStream(new MemoryStream(packed), CompressionMode.Decompress);
            var result = new byte[inflatedLength];
            inflate.ReadExactly(result);
            // Reading past the end also checks the sum that stands there.
            if (inflate.ReadByte() != -1)
            {
                throw new WireException($"a packed file holds more than its {inflatedLength} bytes");
            }
            return result;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or System.Security.Cryptography.CryptographicException)
        {
            throw new WireException("a packed file can't be read: " + fault.Message, fault);
        }
    }
}
