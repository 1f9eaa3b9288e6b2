using System.Security.Cryptography;

namespace Engine;

/// <summary>Short sums that tell whether two files are the same; not for secrets.</summary>
public static class Hash
{
    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string Md5(ReadOnlySpan<byte> data) => Convert.ToHexStringLower(MD5.HashData(data));
}
