namespace Server;

/// <summary>What a request gets: a body, or an error number, or in rare cases both. Return either where an answer is asked for.</summary>
public readonly record struct Answer(CS_ERRNO Error, SCPackageBody? Body)
{
    /// <summary>Says that the request is done, and that there is nothing to tell.</summary>
    public static Answer Done => new(CS_ERRNO.COMMON_SUCCESS, null);

    public static implicit operator Answer(SCPackageBody body) => new(CS_ERRNO.COMMON_SUCCESS, body);

    public static implicit operator Answer(CS_ERRNO error) => new(error, null);
}
