namespace Server;

/// <summary>Ends the present action and takes back all that it has done. The player is told the error's text.</summary>
/// <param name="words">Fill the gaps of that text.</param>
public sealed class Refusal(CS_ERRNO error = CS_ERRNO.COMMON_UNDEFINED, params string[] words) : Exception(error.ToString())
{
    /// <summary>A word may come from a request, and the answer must fit into a frame.</summary>
    private const int LongestWord = 200;

    public CS_ERRNO Error => error;

    internal Answer Answer
    {
        get
        {
            if (words.Length == 0)
            {
                return error;
            }
            var body = new SCPackageBody { errorMsg = new() };
            body.errorMsg.@params.AddRange(words.Select(word => word[..Math.Min(word.Length, LongestWord)]));
            return new(error, body);
        }
    }
}
