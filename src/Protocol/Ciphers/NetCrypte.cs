using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Protocol;

/// <summary>
/// A cipher for messages and data files: the plain length, high byte first, and the bytes in CBC mode, filled up with zeros.
/// Each message starts again from the IV. Enciphering and deciphering may run at once on several threads.
/// </summary>
public sealed class NetCrypte
{
    public const int MaxPacketSize = 262144;
    public const int MinPacketSize = 2;

    private byte[]? m_dataBuffer;
    private int m_curDataLen;

    /// <summary>A cipher for packets with the current packet keys.</summary>
    public NetCrypte()
    {
        InitAes();
        setIV(CipherKeys.Current.PacketIV);
        setKey(CipherKeys.Current.PacketKey);
    }

    public SymmetricAlgorithm? cryto { get; private set; }

    public byte[] iv { get; private set; } = [];

    public byte[] key { get; private set; } = [];

    /// <summary>When false, bytes pass as they are.</summary>
    public bool isCrypte { get; set; } = true;

    /// <summary>The width of the plain length: 2 bytes for packets, 4 for files.</summary>
    public int pkgLen { get; set; } = 2;

    /// <summary>In bits. A key and an IV have a quarter as many hexadecimal digits.</summary>
    public int blockSize { get; private set; }

    /// <summary>A cipher for data files with the current file keys.</summary>
    public static NetCrypte ForFiles() => ForFiles(CipherKeys.Current.FileIV, CipherKeys.Current.FileKey);

    public static NetCrypte ForFiles(string iv, string key)
    {
        var cipher = new NetCrypte { pkgLen = 4 };
        cipher.setIV(iv);
        cipher.setKey(key);
        return cipher;
    }

    public void InitAes()
    {
        cryto = Aes.Create();
        blockSize = 128;
    }

    public void InitDes()
    {
        cryto = DES.Create();
        blockSize = 64;
    }

    public static byte[] ParseHexString(string hexString)
    {
        var bytes = new byte[(hexString.Length + 1) / 2];
        for (var i = 0; i < hexString.Length / 2; i++)
        {
            bytes[i] = Convert.ToByte(hexString.Substring(i * 2, 2), 16);
        }
        return bytes;
    }

    /// <exception cref="ArgumentOutOfRangeException">The text is too short. So does <see cref="setKey"/>.</exception>
    public void setIV(string hexString)
    {
        if (cryto != null)
        {
            iv = ParseHexString(hexString[..(blockSize / 4)]);
        }
    }

    public void setKey(string hexString)
    {
        if (cryto != null)
        {
            key = ParseHexString(hexString[..(blockSize / 4)]);
            cryto.Key = key;
        }
    }

    /// <exception cref="WireException">The bytes are more than the plain length can tell.</exception>
    public byte[] Encrypte(byte[] inData) => Encrypte(inData, inData.Length);

    /// <param name="len">The plain length to write; all of the data is enciphered whatever it says.</param>
    public byte[] Encrypte(byte[] inData, int len)
    {
        if (!isCrypte)
        {
            return inData;
        }
        var padded = cryto!.GetCiphertextLengthCbc(inData.Length, PaddingMode.Zeros);
        var result = new byte[pkgLen + padded];
        if (pkgLen == 4)
        {
            BinaryPrimitives.WriteInt32BigEndian(result, len);
        }
        else
        {
            Frame.CheckLength(result.Length);
            BinaryPrimitives.WriteUInt16BigEndian(result, Frame.CheckLength(len));
        }
        cryto.EncryptCbc(inData, iv, result.AsSpan(pkgLen), PaddingMode.Zeros);
        return result;
    }

    /// <summary>The plain bytes. A length of 0 means all of the data, or nothing when it would begin further on.</summary>
    /// <exception cref="WireException">The bytes were not made by this cipher or are cut off.</exception>
    public byte[] Decrypte(byte[] inData, int offset = 0, int length = 0)
    {
        var plain = Decrypte(inData, out var len, offset, length);
        return plain.Length == len ? plain : plain[..len];
    }

    /// <summary>The plain bytes with the zeros that fill them up; <paramref name="len"/> tells how many count.</summary>
    /// <exception cref="WireException">The bytes were not made by this cipher or are cut off.</exception>
    public byte[] Decrypte(byte[] inData, out int len, int offset = 0, int length = 0)
    {
        if (length == 0 && offset == 0)
        {
            length = inData.Length;
        }
        else if (length == 0)
        {
            len = 0;
            return [];
        }
        if (!isCrypte)
        {
            len = length;
            return length == inData.Length ? inData : inData.AsSpan(offset, length).ToArray();
        }
        if (length < pkgLen)
        {
            throw new WireException($"indata len less then {pkgLen}.{length}");
        }
        var data = inData.AsSpan(offset, length);
        var told = pkgLen == 4 ? BinaryPrimitives.ReadUInt32BigEndian(data) : BinaryPrimitives.ReadUInt16BigEndian(data);
        if (told > data.Length - pkgLen)
        {
            throw new WireException($"{told} plain bytes are announced, {data.Length - pkgLen} came");
        }
        len = (int)told;
        try
        {
            return cryto!.DecryptCbc(data[pkgLen..], iv, PaddingMode.Zeros);
        }
        catch (CryptographicException fault)
        {
            throw new WireException("the bytes can't be deciphered: " + fault.Message, fault);
        }
    }

    /// <summary>
    /// Takes one part of a long message, whose first two bytes say whether it is the last. Gives the whole message then, else null.
    /// </summary>
    /// <exception cref="WireException">The part can't be deciphered or the message is too long.</exception>
    public byte[]? DecrypteNew(byte[] inData, int offset, int length)
    {
        var part = Decrypte(inData, offset, length);
        ConnectSegmentData(part, part.Length - 2);
        if (!CheckIsEndSegmentData(part))
        {
            return null;
        }
        var whole = m_dataBuffer.AsSpan(0, m_curDataLen).ToArray();
        m_curDataLen = 0;
        return whole;
    }

    public void ConnectSegmentData(byte[] inDeData, int len)
    {
        if (len < 0 || len > MaxPacketSize - m_curDataLen)
        {
            m_curDataLen = 0;
            throw new WireException("a message in parts is cut off or too long");
        }
        m_dataBuffer ??= new byte[MaxPacketSize];
        Array.Copy(inDeData, 2, m_dataBuffer, m_curDataLen, len);
        m_curDataLen += len;
    }

    public static bool CheckIsEndSegmentData(byte[] inDeData) => inDeData is [0xFF, 0xFF, ..];

    /// <summary>Deciphers as a stream is read, with the present key and IV.</summary>
    public ICryptoTransform GetCryptoTransform()
    {
        cryto!.Padding = PaddingMode.Zeros;
        return cryto.CreateDecryptor(key, iv);
    }
}
